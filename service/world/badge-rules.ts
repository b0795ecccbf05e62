import { badgeFacts, type BadgeFacts } from './badges';
import type { Beer, Checkin, Person } from './types';

/** The new badges that `latest` earns. `all` holds every check-in of its author, `latest` included. */
export function badgesDue(all: Checkin[], latest: Checkin): BadgeFacts[] {
  return badgeFacts
    .filter(badge => !latest.by.badges.some(one => one.badge_id === badge.badge_id))
    .filter(badge => {
      const counted = badge.venue ? all.filter(one => one.venue?.name === badge.venue) : all;
      return counted.includes(latest) && progress(badge.rule, counted) >= badge.rule.of;
    });
}

/** The badges that a check-in of this beer would earn now, at any venue. */
export function badgesInReach(by: Person, earlier: Checkin[], beer: Beer): BadgeFacts[] {
  const next = { by, beer, at: Date.now() } as Checkin;
  return badgesDue([next, ...earlier], next);
}

/** Counts what a rule names: check-ins, distinct beers, styles, venues or countries, beers of one style family, or check-ins between two hours. */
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
