/*
 * Chooses what to show after a check-in and returns one card or none. The cases are tried in order
 * of precedence: the venue, then badges to be earned elsewhere, then a tip. The last two also
 * depend on the remainder of `before`, so they turn up at intervals.
 */
import type { Promotion } from '../src/core/records';
import type { ApiRequest } from './api-request';
import { items } from './format';
import { badgeFacts } from './world/badges';
import { distance } from './world/geo';
import type { Checkin } from './world/types';
import type { World } from './world/world';

/** The cards that follow a check-in: a place worth following, a badge to earn next door, or now and then a tip. */
export function promotionsOf(request: ApiRequest, world: World, { venue, by }: Checkin, before: number): Promotion[] {
  // The facts are spread last, so they replace the empty defaults.
  const card = (facts: Partial<Promotion>): Promotion =>
    ({
      promo_name: '',
      promo_image: { image: '', size: { width: 300, height: 300 } },
      promo_description: '',
      promo_description_raw: '',
      promo_legal: '',
      promo_link: '',
      promo_link_text: '',
      promo_type: 'general',
      promo_type_enhanced: '',
      ...facts,
    }) as Promotion;
  const picture = (image: string) => ({ image: request.records.address(image), size: { width: 300, height: 300 } });

  // Exactly one check-in at this venue is required, so the new one must already be in the world
  // when this runs; otherwise a first visit would count 0 and get no card.
  if (venue?.verified && !by.venueAlerts.has(venue.venue_id) && world.checkinsOf(by).filter(one => one.venue === venue).length === 1) {
    const festival = venue.category === 'Festival';
    return [
      card({
        promo_name: venue.name,
        promo_type: 'verified_venue',
        promo_type_enhanced: festival ? 'verified_venue_festival' : 'new_verified_venue',
        promo_image: { ...picture(''), image: request.records.venue(venue).venue_icon?.lg ?? '' },
        promo_description: 'Be the first to hear what goes on tap here.',
        venue: {
          ...request.records.venue(venue),
          venue_location_clean: `${venue.street}, Skerrymouth`,
          subscribe_status: { is_subscribed: false },
        },
      }),
    ];
  }
  // Keeps badges that are tied to a venue other than the present one and that the person has not
  // earned. Venues are matched by name.
  const badges = badgeFacts.filter(
    badge => badge.venue && badge.venue !== venue?.name && !by.badges.some(one => one.badge_id === badge.badge_id),
  );
  // A badge without a known place or record yields an empty array and so vanishes. A check-in
  // without a venue yields nothing at all, as there is no point to measure the distance from.
  const nearby = badges.flatMap(badge => {
    const place = [...world.venues.values()].find(one => one.name === badge.venue);
    const record = request.records.badge(badge.badge_id);
    if (!place || !record || !venue) return [];
    return [
      {
        ...record,
        distance: distance(venue.at, place.at, request.unit),
        venue: { ...request.records.venue(place), clean_address: place.street },
      },
    ];
  });
  // Holds for 2, 6, 10 and so on. The three badges shown are the first in the order of
  // `badgeFacts`, not the closest.
  if (nearby.length && before % 4 === 2) {
    return [
      card({
        promo_name: 'Nearby Local Badges',
        promo_type_enhanced: 'local_badges',
        promo_description_raw: 'One more beer around the corner, and it is yours.',
        local_badges: items(nearby.slice(0, 3)),
      }),
    ];
  }
  // Holds for 4, 14, 24. At 14 the condition above holds too, so the tip appears there only if no
  // badge is nearby.
  if (before % 10 !== 4) return [];
  return [
    card({
      promo_name: 'Did you know?',
      promo_type_enhanced: 'did_you_know',
      promo_image: picture('/pictures/badges/1'),
      promo_description: 'Rate with quarters: 3.75 says more than a shrug.',
    }),
  ];
}
