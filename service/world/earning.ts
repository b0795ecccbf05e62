import { badgeFacts, type Rule } from './badges';
import type { Checkin, EarnedBadge } from './types';
import type { World } from './world';

/** The badges that a check-in brings its author. */
export function earn(world: World, latest: Checkin): EarnedBadge[] {
  const { by, at } = latest;
  const all = world.tastings(by);
  const earned = badgeFacts
    .filter(badge => !by.badges.some(one => one.badge_id === badge.badge_id))
    .filter(badge => {
      const counted = badge.venue ? all.filter(one => one.venue?.name === badge.venue) : all;
      return counted.includes(latest) && progress(badge.rule, counted) >= badge.rule.of;
    })
    .map(({ badge_id }) => ({ user_badge_id: world.nextId(), badge_id, at }));
  by.badges.unshift(...earned);
  return earned;
}

export function progress(rule: Rule, checkins: Checkin[]): number {
  if ('family' in rule) return distinct(checkins.filter(one => one.beer.style.family === rule.family).map(one => one.beer));
  if ('from' in rule) return checkins.filter(one => within(new Date(one.at).getHours(), rule)).length;
  switch (rule.count) {
    case 'checkins':
      return checkins.length;
    case 'beers':
      return distinct(checkins.map(one => one.beer));
    case 'styles':
      return distinct(checkins.map(one => one.beer.style));
    case 'venues':
      return distinct(checkins.flatMap(one => one.venue ?? []));
    case 'countries':
      return distinct(checkins.map(one => one.beer.brewery.country));
  }
}

const distinct = (values: unknown[]) => new Set(values).size;
const within = (hour: number, { from, to }: { from: number; to: number }) =>
  from < to ? hour >= from && hour < to : hour >= from || hour < to;
