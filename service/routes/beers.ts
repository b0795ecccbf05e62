import type { Beer as BeerRecord } from '../../src/core/records';
import type { Api } from '../api';
import type { Ask } from '../ask';
import { items } from '../wire';
import { within } from '../world/earning';
import { distance } from '../world/places';
import type { Beer } from '../world/types';
import type { World } from '../world/world';
import { firstCheckins, firstPhotos, pickCheckins } from './feeds';

const unknown = 'This Beer ID is invalid.';

export function beers({ world, get, post }: Api): void {
  get('/beer/info/:id', ask => {
    const beer = ask.find(world.beers, unknown);
    const short = { ...ask.show.beer(beer), brewery: ask.show.brewery(beer.brewery) };
    return { beer: ask.text('compact') === 'true' ? short : { ...short, ...more(ask, world, beer) } };
  });

  get('/beer/checkins/:id', ask => {
    const beer = ask.find(world.beers, unknown);
    const type = ask.text('type');
    return pickCheckins(ask, world, one => one.beer === beer && ask.includes(one.by, type));
  });

  get('/beer/flavor_profile/:id', ask => {
    const beer = ask.find(world.beers, unknown);
    return items(often(world, beer).map(id => ask.show.flavour(id)));
  });

  get('/beer/userrating/:id', ask => {
    const beer = ask.find(world.beers, unknown);
    const [badge] = within(world, ask.caller, beer);
    return {
      rating_score: ask.show.beer(beer).auth_rating,
      subscribe_status: { is_subscribed: ask.caller.beerAlerts.has(beer.bid) },
      warning_text: badge ? 'This beer qualifies for a new badge!' : '',
      show_warning: badge ? ask.show.address(`/pictures/badges/${badge.badge_id}`) : '',
      checkin_comment_text: '',
    };
  });

  post('/beer/subscribe/:id', ask => {
    const { bid } = ask.find(world.beers, unknown);
    const { beerAlerts } = ask.caller;
    if (!beerAlerts.delete(bid)) beerAlerts.add(bid);
    return { subscribe: { is_subscribed: beerAlerts.has(bid) } };
  });

  get('/beer/recommend', ask => {
    const had = new Set(world.tastings(ask.caller).map(one => one.beer));
    const friends = (beer: Beer) =>
      new Set(world.checkins.filter(one => one.beer === beer && ask.caller.friends.has(one.by.uid)).map(one => one.by.uid));
    const good = [...world.beers.values()]
      .filter(beer => !beer.retired && !had.has(beer) && !ask.caller.ignoredBeers.has(beer.bid))
      .sort((a, b) => b.ratings.sum / b.ratings.count - a.ratings.sum / a.ratings.count)
      .slice(0, 40);
    return {
      beers: items(ask.slice(good, 10).map(beer => ({ ...ask.show.beerItem(beer), friends: items(ask.show.users(friends(beer))) }))),
    };
  });
  post('/beer/ignore_recommendation/:id', ask => {
    ask.caller.ignoredBeers.add(ask.find(world.beers, unknown).bid);
    return {};
  });

  get('/brewery/checkins/:id', ask => {
    const brewery = ask.find(world.breweries, 'We do not know this brewery.');
    return pickCheckins(ask, world, one => one.beer.brewery === brewery && ask.includes(one.by, ask.text('type')));
  });
}

/** Flavours that people have named for the beer, the most frequent first. */
function often(world: World, beer: Beer): number[] {
  const named = world.checkins.filter(one => one.beer.style === beer.style).flatMap(one => one.flavours);
  const count = (id: number) => named.filter(one => one === id).length;
  return [...new Set(named)].sort((a, b) => count(b) - count(a)).slice(0, 8);
}

function more(ask: Ask, world: World, beer: Beer): Partial<BeerRecord> {
  const { caller, show, position } = ask;
  const about = world.checkins.filter(one => one.beer === beer && ask.includes(one.by));
  const friends = about.filter(one => caller.friends.has(one.by.uid) && one.rating);
  const same = [...world.beers.values()].filter(one => one !== beer && one.style.family === beer.style.family && !one.retired);
  const parent = beer.vintageOf ?? beer.variantOf;
  return {
    beer_label_hd: show.beer(beer).beer_label,
    beer_description: beer.text,
    show_style_guide: true,
    subscribe_status: { is_subscribed: caller.beerAlerts.has(beer.bid) },
    stats: {
      total_count: beer.ratings.count + about.length,
      monthly_count: about.length + Math.round(beer.ratings.count / 40),
      user_count: about.filter(one => one.by === caller).length,
    },
    friends_ratings: {
      rating_count: friends.length,
      rating_score: friends.length ? friends.reduce((sum, one) => sum + one.rating, 0) / friends.length : 0,
    },
    ...(parent ? { [beer.vintageOf ? 'vintage_parent' : 'variant_parent']: { beer: show.beer(parent) } } : {}),
    collaborations_with: items([]),
    flavor_profile: items(often(world, beer).map(id => show.flavour(id))),
    sponsored_badge_status: items(
      within(world, caller, beer).map(badge => {
        const url = show.address(`/pictures/badges/${badge.badge_id}`);
        return { badge_image: { sm: url }, link: url };
      }),
    ),
    highlights: items(
      about
        .filter(one => one.text && one.by !== caller)
        .slice(0, 3)
        .map(one => show.checkin(one)),
    ),
    media: items(firstPhotos(ask, world, one => about.includes(one))),
    similar: items(same.slice(beer.bid % 7, (beer.bid % 7) + 8).map(one => show.beerItem(one))),
    ...(position ? { nearby: nearby(ask, world, beer) } : {}),
    checkins: firstCheckins(ask, world, one => about.includes(one), `/beer/checkins/${beer.bid}`),
  };
}

function nearby(ask: Ask, world: World, beer: Beer): BeerRecord['nearby'] {
  const { position, unit, show } = ask;
  const radius = ask.number('radius') ?? 25;
  const found = [...world.venues.values()]
    .filter(venue => venue.taps.some(tap => tap.beer === beer))
    .map(venue => ({ venue: show.venue(venue), distance: position ? distance(position, venue.at, unit) : 0 }))
    .filter(one => one.distance <= radius)
    .sort((a, b) => a.distance - b.distance);
  return { ...items(found), radius, dist_pref: unit };
}
