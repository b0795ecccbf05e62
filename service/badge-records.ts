/*
 * Turns the fixed facts of a badge and one person's check-ins into the badge records that the app
 * receives. `badgeRecord` makes the common part, which the pack and detail records spread first
 * and then partly override. Progress and the list of what counted both come from `countedBy`, so
 * they follow the same rules. Nothing is stored here: each call works out its result from the
 * world and the person as they are then.
 */
import type { Badge, BadgeDetails, BadgeStatusItem, NewBadge } from '../src/core/records';
import { dateText, items } from './format';
import type { Records } from './records';
import { counted, isCore, levelOf } from './world/badge-rules';
import { badgeFacts, type BadgeFacts, type BadgePack } from './world/badges';
import { countryId } from './world/countries';
import type { Tally } from './world/tally';
import { day } from './world/time';
import type { Beer, Checkin, EarnedBadge, Person, Venue } from './world/types';
import type { World } from './world/world';

/**
 * The position sets the `category_id`, counted from 1: "beer" is 1 and "local_badges" is 4.
 * Reordering would change the ids.
 */
const categories = ['beer', 'venue', 'special', 'local_badges'];
/**
 * Words for the `#` in a badge's text, in steps of five. Level 2 of a badge that takes 5 per level
 * gives 10 / 5 - 1 = 1, "Ten". A text with `#` therefore needs a level times `rule.of` that is a
 * multiple of five, up to 50.
 */
const numbers = ['Five', 'Ten', 'Fifteen', 'Twenty', 'Twenty-five', 'Thirty', 'Thirty-five', 'Forty', 'Forty-five', 'Fifty'];

export const factsOf = (id: number): BadgeFacts | undefined => badgeFacts.find(badge => badge.badge_id === id);

/** A badge as lists carry it. One that is not earned has a faded picture; `badge_image` shows what it will look like. */
export function badgeRecord(records: Records, facts: BadgeFacts, earned?: EarnedBadge): NewBadge {
  const picture = records.address(`/pictures/badges/${facts.badge_id}`);
  const shown = earned ? picture : `${picture}-locked`;
  // A badge with a single level stays at 0 even when earned, so its level list is empty. An
  // unearned badge with several levels is also at 0, but its name and text describe level 1.
  const level = facts.levels > 1 ? (earned?.level ?? 0) : 0;
  return {
    badge_id: facts.badge_id,
    user_badge_id: earned?.user_badge_id ?? 0,
    badge_name: facts.levels > 1 ? `${facts.name} (Level ${level || 1})` : facts.name,
    badge_description: facts.text.replace('#', numbers[((level || 1) * facts.rule.of) / 5 - 1]),
    is_sponsored: facts.isSponsored,
    media: { badge_image_sm: shown, badge_image_md: shown, badge_image_lg: shown },
    badge_image: { sm: picture, lg: picture },
    badge_active_status: facts.retired ? 0 : 1,
    has_badge: !!earned,
    ...(earned && { earned_at: dateText(earned.at), created_at: dateText(earned.at) }),
    level_status: level,
    level_top_status: level > 0 && level === facts.levels,
    levels: { count: level, items: Array.from({ length: level }, (_, index) => ({ level: index + 1 })) },
    is_local_badge: !!facts.venue,
    ...(facts.venue && { venue_name: facts.venue }),
  };
}

/**
 * The pack borrows the record of its first badge, unearned, so the pack must have at least one
 * badge. Its own name has to follow the spread to replace the badge's. A badge counts as completed
 * from its first level on.
 */
export function packRecord(records: Records, pack: BadgePack, person: Person): Badge {
  const badges = badgeFacts.filter(badge => badge.pack === pack);
  return {
    ...badgeRecord(records, badges[0]),
    badge_name: pack.name,
    badge_pack: pack.pack_id,
    badge_pack_name: pack.name,
    badge_pack_progress: { completed: badges.filter(badge => levelOf(person, badge)).length, total: badges.length },
  };
}

/** One person's progress towards a badge or its next level. There is none on a badge that is complete. */
export function badgeStatus(world: World, facts: BadgeFacts, person: Person): BadgeDetails['badge_status'] {
  // The level decides both whether there is progress to show and how many rows are already used
  // up.
  const level = levelOf(person, facts);
  if (facts.isUntracked || facts.retired || level === facts.levels) return undefined;
  const required = facts.rule.of;
  // Counts rows, not check-ins, and takes off those that the earned levels used. With 5 per level,
  // level 1 and 12 rows leave 7: `actual_count` is 7, while `current` stops at 5 and the
  // percentage at 100. The lower bound matters when fewer rows count than the earned levels took.
  const actual_count = Math.max(0, countedBy(world, facts, person).length - level * required);
  const current = Math.min(actual_count, required);
  // The `~` marks where "more " belongs once a level is earned. Before that the hint is empty
  // here, and `badgeDetails` gives the plain one.
  const badge_hint = level ? facts.hint.replace('~', 'more ') : '';
  return { status: 'trackable', current, required, percentage: (100 * current) / required, actual_count, badge_hint };
}

/** The whole badge: the one that `person` earned, or how far they are. */
export function badgeDetails(records: Records, world: World, facts: BadgeFacts, person: Person, earned?: EarnedBadge): BadgeDetails {
  const unlockedBy = earned?.checkin;
  // `facts.made` is an age in days, counted back from the start of the world and rounded down to
  // midnight UTC. An unearned badge shows this date as `created_at`; an earned one shows its
  // earning time there and moves this date to `badge_created_at`.
  const made = dateText(Math.floor((world.started - facts.made * day) / day) * day);
  // Everyone with at least one level. The list is cut down to friends below, by the relationship
  // in each user record.
  const owners = records.users([...world.people.values()].filter(one => levelOf(one, facts)).map(one => one.uid));
  return {
    ...badgeRecord(records, facts, earned),
    badge_hint: facts.hint.replace('~', ''),
    category_id: categories.indexOf(facts.segment) + 1,
    created_at: earned ? dateText(earned.at) : made,
    ...(earned && { badge_created_at: made }),
    retro_status: person.settings.retro_status === 1,
    retro_status_badge: earned?.isRetro ?? false,
    badge_status: badgeStatus(world, facts, person),
    badge_update_status: { is_updated: !!facts.notice, message: facts.notice ?? '', url: 'https://skerrymouth.example/badges' },
    user: records.user(person),
    friends: items(owners.filter(({ user }) => user.relationship === 'friends')),
    ...(unlockedBy && { beer: records.beer(unlockedBy.beer), brewery: records.brewery(unlockedBy.beer.brewery) }),
    ...(unlockedBy?.venue && { venue: records.venue(unlockedBy.venue) }),
    ...whereToEarn(records, world, facts),
    ...activity(records, world, facts, person, earned),
  };
}

/** The places and beers of a badge that names one place or brewery. */
function whereToEarn(records: Records, world: World, { venue, isSponsored, rule }: BadgeFacts): Partial<BadgeDetails> {
  // Without a venue in the facts no name matches, and the list is empty. Beers need a sponsored
  // badge whose rule reads "by" and the exact brewery name, so renaming a brewery in one place
  // only would empty their list.
  const venues = [...world.venues.values()].filter(one => one.name === venue);
  const beers = [...world.beers.values()].filter(one => isSponsored && !one.retired && rule.what === `by ${one.brewery.name}`);
  return {
    qualifying_venues: items(venues.map(one => ({ venue: records.venue(one) }))),
    qualifying_beers: items(beers.map(one => ({ beer: { ...records.beer(one), brewery: records.brewery(one.brewery) } }))),
  };
}

/**
 * The last argument lets check-ins from before the badge count, which takes both a core badge and
 * the person's own setting.
 */
const countedBy = (world: World, facts: BadgeFacts, person: Person) =>
  counted(world, facts, world.checkinsOf(person), isCore(facts) && person.settings.retro_status === 1);

/** What has counted, newest first: as a list of beers, places or names, or as a group of styles, countries, streets or days. */
function activity(
  records: Records,
  world: World,
  facts: BadgeFacts,
  person: Person,
  earned?: EarnedBadge,
): Partial<BadgeDetails> & Pick<BadgeDetails, 'badge_status_list'> {
  // Once the top level is reached, rows that began after the award are left out, so the list keeps
  // to what led to it. While levels remain, later rows stay in, as they count towards the next.
  const isComplete = earned && levelOf(person, facts) === facts.levels;
  const rows = countedBy(world, facts, person)
    .filter(row => !isComplete || row.firstAt <= earned.at)
    .sort((a, b) => b.firstAt - a.firstAt);
  // A rule without an entry in `groups` gives a plain list. One with an entry leaves that list
  // empty and puts its rows into a single special group.
  const group = groups[facts.rule.what];
  if (!group) return { badge_status_list: items(rows.map(row => statusItem(records, row))) };
  const [name, group_type, about] = group;
  return {
    badge_status_list: items([]),
    special_status_list: items([
      {
        name,
        group_type,
        items: rows.map(row => ({
          first_created_at: dateText(row.firstAt),
          created_at: dateText(row.lastAt),
          total_count: row.count,
          ...about(row.subject as never, records, world),
        })),
      },
    ]),
  };
}

type Group = NonNullable<BadgeDetails['special_status_list']>['items'][number];
/**
 * The subject is `never` so that functions with different subject types fit one table. The
 * compiler thus cannot check that a rule's rows suit its function.
 */
type About = (subject: never, records: Records, world: World) => Pick<Group['items'][number], 'item_id' | 'item_name' | 'venue'>;

/**
 * Keyed by `rule.what`; the rows of that rule must carry the subject its function expects.
 * Weekdays count from Sunday as 0: 1 February 2026 is a Sunday, so 3 gives Wednesday.
 */
const groups: Record<string, [name: string, type: string, about: About] | undefined> = {
  styles: ['Style', 'style_count', ({ type_id, type_name }: Beer['style']) => ({ item_id: type_id, item_name: type_name })],
  countries: ['Country', 'brewery_country', (name: string) => ({ item_id: countryId(name), item_name: name })],
  streets: [
    'Street',
    'traveller',
    (street: string, records, world) => {
      // Any venue on the street will do, so the first check-in that matches supplies it. Comparing
      // the end lets "12 Mill Lane" match "Mill Lane".
      const venue = world.checkins.find(one => one.venue?.street.endsWith(street))?.venue;
      return { item_name: street, venue: venue && records.venue(venue) };
    },
  ],
  weekdays: [
    'Weekday',
    'weekday',
    (weekday: number) => ({ item_name: new Date(2026, 1, 1 + weekday).toLocaleDateString('en', { weekday: 'long' }) }),
  ],
};

/**
 * Tells the kind of subject by its shape: a number is a serving, `venue_id` marks a venue,
 * `checkin_id` a check-in, and the rest are beers. The number has to be caught first, or it would
 * be taken for a beer.
 */
function statusItem(records: Records, { subject, count, firstAt }: Tally<unknown>): BadgeStatusItem {
  const created_at = dateText(firstAt);
  // `flat` accepts one serving or a list of them, and the first gives the name.
  if (typeof subject === 'number') return { item_name: [records.serving(subject)].flat()[0].container_name, first_created_at: created_at };
  if ((subject as Venue).venue_id) return { venue: records.venue(subject as Venue), total_count: count, created_at };
  // A check-in is shown as its beer, so one beer can fill several rows.
  const beer = (subject as Checkin).checkin_id ? (subject as Checkin).beer : (subject as Beer);
  return { beer: records.beer(beer), brewery: records.brewery(beer.brewery), created_at };
}
