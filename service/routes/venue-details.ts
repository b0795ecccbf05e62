/*
 * Serves a venue's page: its record in short or full form, its check-ins, photos and suggested
 * beers, and a post that notes the caller's suggestion to verify it. The routes resolve the id
 * against world.venues, with one shared message for an unknown place. Lists of check-ins pass
 * through seenAt, which joins the venue's role in a check-in with what the caller may see, whereas
 * the totals in the full record count check-ins by anyone.
 */
import type { Badge, VenueDetails } from '../../src/core/records';
import type { ApiRequest } from '../api-request';
import { badgeRecord, badgeStatus } from '../badge-records';
import { checkinPage, firstCheckins, firstPhotos, photoPage } from '../checkin-pages';
import { items, slug } from '../format';
import { menuSummary } from '../menu-records';
import type { Router } from '../router';
import { levelOf } from '../world/badge-rules';
import { badgeFacts } from '../world/badges';
import { day, dayOf } from '../world/time';
import type { Checkin, Venue } from '../world/types';
import { features, isFestival, venueFacts } from '../world/venue-facts';
import type { World } from '../world/world';

const unknown = 'We do not know this place.';

/** What a venue's page asks for. */
export function venueDetailRoutes({ world, get, post }: Router): void {
  get('/venue/info/:id', request => {
    const venue = request.find(world.venues, unknown);
    // The compact form is the base record alone and so avoids the scans of check-ins and events in
    // details.
    return { venue: request.flag('compact') ? request.records.venue(venue) : details(request, world, venue) };
  });

  get('/venue/checkins/:id', request => {
    const venue = request.find(world.venues, unknown);
    const page = checkinPage(request, world, seenAt(request, venue, 'venue'));
    // In venue_page mode one answer carries both lists: beers had here stay at the top level, and
    // beers bought here are added as retail_checkins.
    if (request.text('mode') !== 'venue_page') return page;
    return { ...page, retail_checkins: checkinPage(request, world, seenAt(request, venue, 'boughtAt')).checkins };
  });

  get('/venue/retailcheckins/:id', request =>
    checkinPage(request, world, seenAt(request, request.find(world.venues, unknown), 'boughtAt')),
  );

  get('/venue/photos/:id', request => photoPage(request, world, seenAt(request, request.find(world.venues, unknown), 'venue')));

  get('/venue/suggested_beers/:id', request => {
    const venue = request.find(world.venues, unknown);
    const hadHere = world.checkins.filter(seenAt(request, venue, 'venue'));
    // Taps are spread first, so they stay ahead of beers known only from check-ins, and the Set
    // keeps each beer once. Taps A and B with check-ins of B and C give A, B, C.
    const beers = new Set([...venue.taps, ...hadHere].map(({ beer }) => beer));
    return { beers: items(request.page([...beers], 25).map(beer => request.records.beerItem(beer))) };
  });

  post('/helpers/suggest_verified_venue/:id', request => {
    // Suggesting the same venue twice changes nothing, since this is a set of ids. The full record
    // reads it back as is_suggested.
    request.caller.suggestedVenues.add(request.find(world.venues, unknown).venue_id);
    return {};
  });
}

/** The check-ins that the caller may see of beers had at the venue, or bought there. */
const seenAt = (request: ApiRequest, venue: Venue, role: 'venue' | 'boughtAt') => (checkin: Checkin) =>
  checkin[role] === venue && request.canSee(checkin.by, request.text('type'));

function details(request: ApiRequest, world: World, venue: Venue): VenueDetails {
  const { records, caller } = request;
  const { venue_id } = venue;
  const facts = venueFacts(venue);
  // Not filtered by what the caller may see, so the totals can exceed what the lists below show.
  // Beers only bought here are not counted.
  const all = world.checkins.filter(checkin => checkin.venue === venue);
  const user_count = all.filter(checkin => checkin.by === caller).length;
  // Takes the first matching event in the order of world.events, whatever its dates. For other
  // venues, or without such an event, festival_dates is undefined.
  const festival = isFestival(venue) ? [...world.events.values()].find(event => event.venue === venue) : undefined;
  // Order matters here: the keys below the first spread override the base record, and those of
  // menuSummary override the ones above it. A verified venue lists every known feature with option
  // 1 or 0, while an unverified one lists none. The monthly count covers the last 30 days up to
  // now, not a calendar month. Local badges are matched by the venue's name, not its id, so
  // renaming a venue detaches them.
  return {
    ...records.venue(venue),
    venue_slug: slug(venue.name),
    contact: facts.contact,
    public_venue: !venue.home,
    can_suggest_venue: !venue.verified && !venue.closed && !venue.home,
    is_suggested: caller.suggestedVenues.has(venue_id),
    subscribe_status: records.venueAlerts(venue),
    business_type: slug(venue.category).replaceAll('-', '_'),
    attributes: {
      meta: { venue_telephone: facts.telephone, venue_description: facts.text },
      items: (venue.verified ? features : []).map(name => ({
        option: facts.features.includes(name) ? 1 : 0,
        key_name: slug(name).replaceAll('-', '_'),
        clean_name: name,
      })),
      payments: items(facts.payments.map(payment_name => ({ payment_name }))),
    },
    hours: items(facts.hours),
    festival_dates: festival && { start_date: dayOf(festival.start), end_date: dayOf(festival.end) },
    stats: {
      total_count: all.length,
      total_user_count: new Set(all.map(checkin => checkin.by)).size,
      monthly_count: all.filter(checkin => checkin.at > Date.now() - 30 * day).length,
      user_count,
    },
    local_badges: items(localBadges(request, world, venue)),
    ...menuSummary(records, venue),
    events: items(world.upcomingEvents().flatMap(event => (event.venue === venue ? records.event(event) : []))),
    brewery_locations: items(venue.brewery ? [records.brewery(venue.brewery)] : []),
    media: items(firstPhotos(request, world, seenAt(request, venue, 'venue'))),
    checkins: firstCheckins(request, world, seenAt(request, venue, 'venue'), `/venue/checkins/${venue_id}`),
    retail_checkins: firstCheckins(request, world, seenAt(request, venue, 'boughtAt'), `/venue/retailcheckins/${venue_id}`),
  };
}

/** The venue's badges that the caller has yet to earn, with the progress so far. */
export const localBadges = ({ records, caller }: ApiRequest, world: World, venue: Venue): Badge[] =>
  badgeFacts
    .filter(badge => badge.venue === venue.name && !levelOf(caller, badge))
    .map(badge => ({ ...badgeRecord(records, badge), badge_status: badgeStatus(world, badge, caller) }));
