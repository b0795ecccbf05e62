/*
 * Serves a person's badges by segment, packs, badges still open at nearby venues, the details of
 * one badge and the setting for retroactive badges. Lists start from the fixed badgeFacts and are
 * joined with what the person holds; `entries` does this for a segment and folds each pack into
 * one entry. An entry's time serves the sorting and is left behind when its record is sent.
 */
import type { Badge, BadgeSegment } from '../../src/core/records';
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { badgeDetails, badgeRecord, factsOf, packRecord } from '../badge-records';
import { items } from '../format';
import type { Router } from '../router';
import { sortOptions, sorted, type SortOrders } from '../sort-orders';
import { heldBadges, levelOf } from '../world/badge-rules';
import { badgeFacts, type BadgePack } from '../world/badges';
import type { Person } from '../world/types';

/** A badge or a pack in a list. `at` is when it or the newest of its badges was earned, 0 for never. */
interface Entry {
  record: Badge;
  at: number;
}

/**
 * In `unlocked`, a time of 0 comes last by itself; in `unlocked_asc`, Infinity puts it last. Two
 * entries never earned give Infinity - Infinity, which is NaN, and `|| 0` turns that into a tie.
 * Equal levels are ordered newest first.
 */
const orders: SortOrders<Entry> = {
  unlocked: { label: 'Recently Unlocked', compare: (a, b) => b.at - a.at },
  unlocked_asc: { label: 'First Unlocked', compare: (a, b) => (a.at || Infinity) - (b.at || Infinity) || 0 },
  name: { label: 'Name (A-Z)', compare: (a, b) => a.record.badge_name.localeCompare(b.record.badge_name) },
  level: { label: 'Highest Level', compare: (a, b) => b.record.level_status - a.record.level_status || b.at - a.at },
};

const pageSize = 50;

export function badgeRoutes({ world, get, post }: Router): void {
  get('/user/badges/:name?', request => {
    const person = request.visiblePerson;
    const retro_status = person.settings.retro_status === 1;
    const full = request.text('method') === 'full';
    if (full) {
      // Object.hasOwn refuses names that objects inherit, such as toString. A missing or unknown
      // sort means newest first.
      const key = Object.hasOwn(orders, request.text('sort')) ? request.text('sort') : 'unlocked';
      const all = sorted(entries(request, person, (request.text('segment') || 'beer') as BadgeSegment), orders, key);
      return {
        badges: items(request.page(all, pageSize).map(entry => entry.record)),
        retro_status,
        sorting_options: sortOptions(orders),
        sort_name: orders[key].label,
        sort_key: key,
      };
    }
    // The short form gives the totals of each segment and its newest entries, 3 by default.
    const segments = ['beer', 'venue', 'special', 'local_badges'] as const;
    return {
      retro_status,
      stats: Object.fromEntries(segments.map(segment => [segment, counts(person, segment)])),
      ...Object.fromEntries(
        segments.map(segment => {
          const newest = sorted(entries(request, person, segment), orders, 'unlocked').slice(0, request.limit(3));
          return [segment, items(newest.map(entry => entry.record))];
        }),
      ),
    };
  });

  get('/user/badgespack/:name?', request => {
    const person = request.visiblePerson;
    // Packs have no table here: a pack's badges are those whose facts name its pack_id, and
    // finding none means that the pack is unknown.
    const badges = badgeFacts.filter(badge => badge.pack?.pack_id === request.number('pack_id'));
    if (!badges.length) throw new ApiError('We do not know this badge pack.');
    const held = heldBadges(person);
    return {
      pack_name: badges[0].pack?.name,
      ...items(
        badges.map(badge =>
          badgeRecord(
            request.records,
            badge,
            held.find(one => one.badge_id === badge.badge_id),
          ),
        ),
      ),
    };
  });

  get('/user/localbadges/:name?', request => {
    const earned = entries(request, request.visiblePerson, 'local_badges');
    return items(request.page(earned, 25).map(entry => entry.record));
  });

  get('/venue/localbadges', request => {
    const { caller, records } = request;
    // Keeps the badges tied to a venue in which the caller has no level yet. Facts refer to a
    // venue by name, so a badge appears once for each venue of that name.
    const open = badgeFacts.filter(badge => badge.venue && !levelOf(caller, badge));
    const placed = open.flatMap(badge =>
      [...world.venues.values()].filter(venue => venue.name === badge.venue).map(venue => ({ badge, venue })),
    );
    return items(
      request
        .near(placed, ({ venue }) => venue.at)
        .map(({ item: { badge, venue }, distance }) => ({ ...badgeRecord(records, badge), distance, venue: records.venue(venue) })),
    );
  });

  get('/badges/status/:id', request => {
    const facts = factsOf(Number(request.param()));
    if (!facts) throw new ApiError('We do not know this badge.');
    const { caller, records } = request;
    const earned = heldBadges(caller).find(one => one.badge_id === facts.badge_id);
    return { badge: badgeDetails(records, world, facts, caller, earned) };
  });

  // The id is that of one person's earned badge, not of the badge itself, so the badges of all
  // people are searched. Whether the caller may see the person is checked before any details are
  // built.
  const earnedBadge = (request: ApiRequest) => {
    const id = Number(request.param());
    for (const person of world.people.values()) {
      const earned = person.badges.find(one => one.user_badge_id === id);
      const facts = earned && factsOf(earned.badge_id);
      if (!facts) continue;
      if (!request.canSee(person)) throw new ApiError('You cannot see the activity of this user.');
      return badgeDetails(request.records, world, facts, person, earned);
    }
    throw new ApiError('This badge is no longer here.');
  };
  get('/badges/view/:id', request => {
    const badge = earnedBadge(request);
    // Only the first 50 statuses go along. item_list pages through the full list with the same
    // page size.
    return { badge: { ...badge, badge_status_list: items(badge.badge_status_list.items.slice(0, pageSize)) } };
  });
  get('/badges/item_list/:id', request => items(request.page(earnedBadge(request).badge_status_list.items, pageSize)));

  post('/account/retroactive_badges', request => {
    request.caller.settings.retro_status = request.flag('is_retro') ? 1 : 0;
    return {};
  });
}

const counts = (person: Person, segment: BadgeSegment) => {
  // Counts single badges, also those inside packs, so a total can exceed the number of entries
  // listed.
  const all = badgeFacts.filter(badge => badge.segment === segment);
  return { total_user_count: all.filter(badge => levelOf(person, badge)).length, total_count: all.length };
};

/** The badges and packs of a segment: those that the person has, and those that can still be earned. Local badges are listed once earned. */
function entries({ records }: ApiRequest, person: Person, segment: BadgeSegment): Entry[] {
  const held = heldBadges(person);
  const packs = new Map<BadgePack, Entry>();
  return badgeFacts
    .filter(badge => badge.segment === segment)
    .flatMap(badge => {
      const earned = held.find(one => one.badge_id === badge.badge_id);
      const at = earned?.at ?? 0;
      // Outside a pack, an earned badge is always listed. An unearned one is listed only if it is
      // neither tied to a venue nor retired.
      if (!badge.pack) return earned || (!badge.venue && !badge.retired) ? [{ record: badgeRecord(records, badge, earned), at }] : [];
      const pack = packs.get(badge.pack);
      // A pack stands where its first badge was. Its later badges add no entry and only raise the
      // time in the object already returned: times 0, 5 and 3 leave 5. Sorting therefore has to
      // wait until flatMap has finished.
      if (pack) {
        pack.at = Math.max(pack.at, at);
        return [];
      }
      const entry = { record: packRecord(records, badge.pack, person), at };
      packs.set(badge.pack, entry);
      return [entry];
    });
}
