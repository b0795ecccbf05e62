import { badgeFacts, type BadgeFacts } from './badges';
import { tally, type Tally } from './tally';
import { day } from './time';
import type { Beer, Checkin, EarnedBadge, Person } from './types';
import type { World } from './world';

/** What a badge counts: check-ins that have the same subject count once, those without a subject do not count. */
type Measure = (checkin: Checkin) => string | number | object | undefined;

const measures: Record<string, Measure | undefined> = {
  checkins: checkin => checkin,
  beers: ({ beer }) => beer,
  styles: ({ beer }) => beer.style,
  countries: ({ beer }) => beer.brewery.country,
  venues: ({ venue }) => venue,
  streets: ({ venue }) => venue?.street.replace(/^\d+ /, ''),
  weekdays: ({ at }) => new Date(at).getDay(),
  servings: ({ container }) => container || undefined,
  light: ({ beer }) => (beer.abv <= 4.5 ? beer : undefined),
};

/** Apart from the names above: "by" a brewery, "from" a country, "at" kinds of places, "22-4" for hours, or a style family. */
function measure(what: string): Measure {
  const [, word, wanted] = /^(by|from|at) (.+)$/.exec(what) ?? [];
  if (word === 'by') return ({ beer }) => (beer.brewery.name === wanted ? beer : undefined);
  if (word === 'from') return ({ beer }) => (beer.brewery.country === wanted ? beer : undefined);
  if (word === 'at') return ({ venue }) => (venue && wanted.split(',').includes(venue.category) ? venue : undefined);
  const [from, to] = what.split('-').map(Number);
  if (to >= 0) return checkin => (between(new Date(checkin.at).getHours(), from, to) ? checkin : undefined);
  return ({ beer }) => (beer.style.family === what ? beer : undefined);
}

const between = (hour: number, from: number, to: number) => (from < to ? hour >= from && hour < to : hour >= from || hour < to);

/** Only these are earned with check-ins from before the badge existed, if the user wants that. */
export const isCore = ({ segment }: BadgeFacts) => segment === 'beer' || segment === 'venue';

/** Each rule's measure is worked out once: a new world asks for them many thousand times. */
const measureOf = (what: string): Measure => (measures[what] ??= measure(what));

/** Whether a check-in counts towards the badge. */
function counts({ started }: World, badge: BadgeFacts, checkin: Checkin, isRetro: boolean): boolean {
  const { at, venue } = checkin;
  if (badge.venue && venue?.name !== badge.venue) return false;
  if (at < started - badge.made * day && !(isRetro && isCore(badge))) return false;
  if (badge.retired && at >= started - badge.retired * day) return false;
  return measureOf(badge.rule.what)(checkin) !== undefined;
}

/** What the check-ins add up to, towards this badge. */
export const counted = (world: World, badge: BadgeFacts, checkins: Checkin[], isRetro: boolean): Tally<unknown>[] =>
  tally(
    checkins.filter(one => counts(world, badge, one, isRetro)),
    measureOf(badge.rule.what),
  );

/** The level that the person has reached; 1 on a badge without levels, 0 when it is not earned. */
export const levelOf = (person: Person, { badge_id }: BadgeFacts) =>
  Math.max(0, ...person.badges.filter(one => one.badge_id === badge_id).map(one => one.level));

/** Each badge of a person once, with the highest level, newest first. */
export const heldBadges = ({ badges }: Person): EarnedBadge[] =>
  badges.filter((one, index) => badges.findIndex(other => other.badge_id === one.badge_id) === index);

export interface DueBadge {
  badge: BadgeFacts;
  level: number;
  /** Without older check-ins it would not be due. */
  isRetro: boolean;
}

/** The new badges that `latest` earns. `all` holds every check-in of its author, `latest` included. */
export function badgesDue(world: World, all: Checkin[], latest: Checkin): DueBadge[] {
  const wantsRetro = latest.by.settings.retro_status === 1;
  return badgeFacts.flatMap(badge => {
    const held = levelOf(latest.by, badge);
    if (held >= badge.levels || !counts(world, badge, latest, false)) return [];
    const reached = (isRetro: boolean) => Math.min(badge.levels, Math.floor(counted(world, badge, all, isRetro).length / badge.rule.of));
    const level = reached(wantsRetro);
    return level > held ? [{ badge, level, isRetro: reached(false) < level }] : [];
  });
}

/** The badges that a check-in of this beer would earn now, at any venue. */
export function badgesInReach(world: World, by: Person, beer: Beer): BadgeFacts[] {
  const next = { by, beer, at: Date.now() } as Checkin;
  return badgesDue(world, [next, ...world.checkinsOf(by)], next).map(({ badge }) => badge);
}
