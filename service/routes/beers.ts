/*
 * Serves a beer's own page, its check-ins and flavours, the hints shown before rating it, the
 * alert switch and the recommendations. The full page is the short record plus what details adds,
 * and a compact request skips that work. Check-ins are filtered by what the caller may see
 * wherever their content is shown, while the overall counts also take in the hidden ones. Nearby
 * venues appear only when the request carries a position.
 */
import type { BeerDetails } from '../../src/core/records';
import type { ApiRequest } from '../api-request';
import { checkinPage, firstCheckins, firstPhotos } from '../checkin-pages';
import { items } from '../format';
import type { Router } from '../router';
import { badgesInReach } from '../world/badge-rules';
import { distance } from '../world/geo';
import type { Beer } from '../world/types';
import type { World } from '../world/world';

export const unknownBeer = 'This Beer ID is invalid.';

export function beerRoutes({ world, get, post }: Router): void {
  get('/beer/info/:id', request => {
    const beer = request.find(world.beers, unknownBeer);
    const short = { ...request.records.beer(beer), brewery: request.records.brewery(beer.brewery) };
    return { beer: request.text('compact') === 'true' ? short : { ...short, ...details(request, world, beer) } };
  });

  get('/beer/checkins/:id', request => {
    const beer = request.find(world.beers, unknownBeer);
    const type = request.text('type');
    return checkinPage(request, world, one => one.beer === beer && request.canSee(one.by, type));
  });

  get('/beer/flavor_profile/:id', request => {
    const beer = request.find(world.beers, unknownBeer);
    return items(commonFlavours(world, beer).map(id => request.records.flavour(id)));
  });

  get('/beer/userrating/:id', request => {
    const beer = request.find(world.beers, unknownBeer);
    // Just the first badge in reach is used: it decides both the warning text and the picture.
    const [badge] = badgesInReach(world, request.caller, beer);
    return {
      rating_score: request.records.beer(beer).auth_rating,
      subscribe_status: { is_subscribed: request.caller.beerAlerts.has(beer.bid) },
      warning_text: badge ? 'This beer qualifies for a new badge!' : '',
      show_warning: badge ? request.records.address(`/pictures/badges/${badge.badge_id}`) : '',
      checkin_comment_text: '',
    };
  });

  post('/beer/subscribe/:id', request => {
    const { bid } = request.find(world.beers, unknownBeer);
    const { beerAlerts } = request.caller;
    // One route switches both ways: delete returns false when there was no alert, and only then is
    // one added. The answer reads the set again, so it reports the new state.
    if (!beerAlerts.delete(bid)) beerAlerts.add(bid);
    return { subscribe: { is_subscribed: beerAlerts.has(bid) } };
  });

  get('/beer/recommend', request => {
    const had = new Set(world.checkinsOf(request.caller).map(one => one.beer));
    // A friend who checked the beer in several times is named once, thanks to the Set.
    const friends = (beer: Beer) =>
      new Set(world.checkins.filter(one => one.beer === beer && request.caller.friends.has(one.by.uid)).map(one => one.by.uid));
    // The check on the count also keeps the sort from dividing by zero. Paging happens within
    // these 40 best, so the list ends there.
    const good = [...world.beers.values()]
      .filter(beer => !beer.retired && beer.ratings.count && !had.has(beer))
      .sort((a, b) => b.ratings.sum / b.ratings.count - a.ratings.sum / a.ratings.count)
      .slice(0, 40);
    return {
      beers: items(
        request.page(good, 10).map(beer => ({ ...request.records.beerItem(beer), friends: items(request.records.users(friends(beer))) })),
      ),
    };
  });
}

/** Flavours that people have named for the beer, the most frequent first. */
function commonFlavours(world: World, beer: Beer): number[] {
  // The check-ins of every beer of the same style count, so a beer that nobody has described yet
  // can still show flavours.
  const named = world.checkins.filter(one => one.beer.style === beer.style).flatMap(one => one.flavours);
  const count = (id: number) => named.filter(one => one === id).length;
  // If 3, 5, 3, 9, 5, 3 were named, the result is 3, 5, 9. Equal counts keep the order in which
  // they were first named, because the sort is stable.
  return [...new Set(named)].sort((a, b) => count(b) - count(a)).slice(0, 8);
}

function details(request: ApiRequest, world: World, beer: Beer): Partial<BeerDetails> {
  const { caller, records, position } = request;
  // This list feeds the highlights, photos, check-ins and friends' ratings below, so a check-in
  // hidden from the caller stays out of all of them.
  const about = world.checkins.filter(one => one.beer === beer && request.canSee(one.by));
  // A rating of 0 means that none was given, so it must not pull down the friends' average.
  const friends = about.filter(one => caller.friends.has(one.by.uid) && one.rating);
  const same = [...world.beers.values()].filter(one => one !== beer && one.style.family === beer.style.family && !one.retired);
  // A beer that is both a vintage and a variant is shown under its vintage parent. The key chosen
  // below follows the same precedence.
  const parent = beer.vintageOf ?? beer.variantOf;
  // The total adds just the unrated check-ins, since ratings.count already holds the rated ones:
  // 200 ratings and 3 unrated check-ins make 203. With 4 visible check-ins the monthly figure is 4
  // + 200 / 40 = 9. Similar beers start at an offset taken from the id, so that beers of one
  // family do not all show the same eight: beer 17 starts at index 3.
  return {
    beer_label_hd: records.beer(beer).beer_label,
    beer_description: beer.text,
    show_style_guide: true,
    subscribe_status: { is_subscribed: caller.beerAlerts.has(beer.bid) },
    stats: {
      total_count: beer.ratings.count + world.checkins.filter(one => one.beer === beer && !one.rating).length,
      monthly_count: about.length + Math.round(beer.ratings.count / 40),
      user_count: about.filter(one => one.by === caller).length,
    },
    friends_ratings: {
      rating_count: friends.length,
      rating_score: friends.length ? friends.reduce((sum, one) => sum + one.rating, 0) / friends.length : 0,
    },
    ...(parent ? { [beer.vintageOf ? 'vintage_parent' : 'variant_parent']: { beer: records.beer(parent) } } : {}),
    collaborations_with: items(beer.partner ? [{ brewery: records.brewery(beer.partner) }] : []),
    flavor_profile: items(commonFlavours(world, beer).map(id => records.flavour(id))),
    sponsored_badge_status: items(
      badgesInReach(world, caller, beer).map(badge => {
        const url = records.address(`/pictures/badges/${badge.badge_id}`);
        return { badge_image: { sm: url }, link: url };
      }),
    ),
    highlights: items(
      about
        .filter(one => one.text && one.by !== caller)
        .slice(0, 3)
        .map(one => records.checkin(one)),
    ),
    media: items(firstPhotos(request, world, one => about.includes(one))),
    similar: items(same.slice(beer.bid % 7, (beer.bid % 7) + 8).map(one => records.beerItem(one))),
    ...(position ? { nearby: nearby(request, world, beer) } : {}),
    checkins: firstCheckins(request, world, one => about.includes(one), `/beer/checkins/${beer.bid}`),
  };
}

function nearby(request: ApiRequest, world: World, beer: Beer): BeerDetails['nearby'] {
  const { position, unit, records } = request;
  // The radius is measured in the caller's unit, as are the distances, and both go back with the
  // list. A venue exactly on the radius is included.
  const radius = request.number('radius') ?? 25;
  const found = [...world.venues.values()]
    .filter(venue => venue.taps.some(tap => tap.beer === beer))
    .map(venue => ({ venue: records.venue(venue), distance: position ? distance(position, venue.at, unit) : 0 }))
    .filter(one => one.distance <= radius)
    .sort((a, b) => a.distance - b.distance);
  return { ...items(found), radius, dist_pref: unit };
}
