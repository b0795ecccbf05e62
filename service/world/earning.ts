import { badgeFacts, type BadgeFacts } from './badges';
import type { Beer, Checkin, EarnedBadge, Person } from './types';
import type { World } from './world';

/** The badges that a check-in brings its author. */
export function earn(world: World, latest: Checkin): EarnedBadge[] {
  const { by, at } = latest;
  const earned = due(world.tastings(by), latest, by).map(({ badge_id }) => ({ user_badge_id: world.nextBadgeId(), badge_id, at }));
  by.badges.unshift(...earned);
  return earned;
}

/** The badges that a check-in of this beer would bring, wherever it is drunk. */
export function within(world: World, by: Person, beer: Beer): BadgeFacts[] {
  const next = { by, beer, at: Date.now() } as Checkin;
  return due([next, ...world.tastings(by)], next, by);
}

function due(all: Checkin[], latest: Checkin, by: Person): BadgeFacts[] {
  return badgeFacts
    .filter(badge => !by.badges.some(one => one.badge_id === badge.badge_id))
    .filter(badge => {
      const counted = badge.venue ? all.filter(one => one.venue?.name === badge.venue) : all;
      return counted.includes(latest) && progress(badge.rule, counted) >= badge.rule.of;
    });
}

/** Counts what a rule names: check-ins, different things in them, beers of one taste, or check-ins between two hours. */
function progress({ what }: BadgeFacts['rule'], checkins: Checkin[]): number {
  const distinct = (of: (checkin: Checkin) => unknown) => new Set(checkins.flatMap(one => of(one) ?? [])).size;
  const [from, to] = what.split('-').map(Number);
  switch (what) {
    case 'checkins':
      return checkins.length;
    case 'beers':
      return distinct(one => one.beer);
    case 'styles':
      return distinct(one => one.beer.style);
    case 'venues':
      return distinct(one => one.venue);
    case 'countries':
      return distinct(one => one.beer.brewery.country);
  }
  if (to >= 0) return checkins.filter(one => between(new Date(one.at).getHours(), from, to)).length;
  return distinct(one => (one.beer.style.family === what ? one.beer : null));
}

const between = (hour: number, from: number, to: number) => (from < to ? hour >= from && hour < to : hour >= from || hour < to);
