/*
 * Builds a brewery's page and the lists behind it: beers, collaborations, check-ins and photos.
 * Beer lists start from beersWhere, which puts the popular ones first, and leave through beerPage,
 * which cuts and shapes them. Check-ins and photos share the filter made by seenOf, so the page
 * and the longer lists apply the same visibility rule. The figures in details combine the
 * check-ins held here with ratings known only as a total.
 */
import type { BeerItem, BreweryDetails } from '../../src/core/records';
import type { ApiRequest } from '../api-request';
import { beerFilterLists, matchesBeerFilters } from '../beer-filters';
import { catalogueOrders } from '../beer-orders';
import { checkinPage, firstCheckins, firstPhotos, photoPage } from '../checkin-pages';
import { items, slug } from '../format';
import type { Router } from '../router';
import { sortOptions, sorted } from '../sort-orders';
import type { Beer, Brewery, Checkin, Venue } from '../world/types';
import type { World } from '../world/world';
import { publicVenues } from './nearby';

const pageSize = 15;
const nearbyShown = 3;

/** What a brewery's pages ask for. */
export function breweryDetailRoutes({ world, get }: Router): void {
  const named = (request: ApiRequest) => request.find(world.breweries, 'We do not know this brewery.');

  get('/brewery/info/:id', request => {
    const brewery = named(request);
    return { brewery: request.flag('compact') ? request.records.brewery(brewery) : details(request, world, brewery) };
  });

  get('/brewery/beer_list/:id', request => {
    const all = beersOf(world, named(request));
    // Variants, vintages and most retired beers are left out unless the caller asks for
    // everything.
    const offered = request.flag('showAllBeers') ? all : all.filter(isRegular);
    const matching = offered.filter(beer => matchesBeerFilters(request, { beer }));
    // The filter choices come from all the beers, including those that the regular list leaves
    // out, while the total counts what passed the filters.
    return {
      total_count_filtered: matching.length,
      beers: beerPage(request, sorted(matching, catalogueOrders, request.text('sort'))),
      ...beerFilterLists(
        request,
        all.map(beer => ({ beer })),
        sortOptions(catalogueOrders),
      ),
    };
  });

  get('/brewery/collaborations/:id', request => ({ beers: beerPage(request, collaborationsOf(world, named(request))) }));
  get('/brewery/checkins/:id', request => checkinPage(request, world, seenOf(request, named(request))));
  get('/brewery/photos/:id', request => photoPage(request, world, seenOf(request, named(request))));
}

/** The most popular first. */
const beersWhere = (world: World, matches: (beer: Beer) => boolean) =>
  sorted([...world.beers.values()].filter(matches), catalogueOrders, '');
const beersOf = (world: World, brewery: Brewery) => beersWhere(world, beer => beer.brewery === brewery);
/**
 * These beers belong to another brewery and name this one as partner, so they do not overlap with
 * beersOf unless a beer names its own brewery as partner.
 */
const collaborationsOf = (world: World, brewery: Brewery) => beersWhere(world, beer => beer.partner === brewery);

/** A closed brewery is still known by the beers that it made. */
const isRegular = (beer: Beer) => !beer.variantOf && !beer.vintageOf && (!beer.retired || !!beer.brewery.closed);

/** The check-ins of the brewery's beers that the caller may see. */
const seenOf = (request: ApiRequest, brewery: Brewery) => (checkin: Checkin) =>
  checkin.beer.brewery === brewery && request.canSee(checkin.by, request.text('type'));

const beerPage = (request: ApiRequest, beers: Beer[]) =>
  items(
    request.page(beers, pageSize).map((beer): BeerItem => {
      const item = request.records.beerItem(beer);
      // The caller's own count is repeated under a second name for these lists.
      return { ...item, total_user_count: item.your_count };
    }),
  );

function details(request: ApiRequest, world: World, brewery: Brewery) {
  const { records, caller } = request;
  // The location is split off because this page names its coordinates differently: lat and lng
  // become brewery_lat and brewery_lng, and the rest of the address stays as it is.
  const { location, ...short } = records.brewery(brewery);
  const { lat, lng, ...address } = location!;
  const beers = beersOf(world, brewery);
  // Fetched once and used twice, for the brewery's own locations and for the places nearby that
  // pour its beers.
  const venues = publicVenues(world);
  const own = venues.filter(venue => venue.brewery === brewery);
  const checkins = world.checkins.filter(one => one.beer.brewery === brewery);
  // The brewery's rating count includes the rated check-ins held here. Taking them off leaves the
  // outside ones, so that the stats below do not count anyone's rating twice.
  const outsideRatings = (short.rating?.count ?? 0) - checkins.filter(one => one.rating).length;
  const { account } = brewery;
  // With 100 ratings and 10 check-ins, 8 of them rated, 92 ratings are from outside. The total is
  // 92 + 10 = 102, and if 4 people made the check-ins, the unique count is 31 + 4 = 35. Without an
  // account, claimed_status is undefined.
  return {
    ...short,
    location: { ...address, brewery_lat: lat, brewery_lng: lng },
    brewery_label_hd: short.brewery_label,
    brewery_description: brewery.text,
    brewery_in_production: brewery.closed ? 1 : 0,
    beer_count: beers.length,
    contact: contactOf(brewery),
    stats: {
      total_count: outsideRatings + checkins.length,
      // People outside this small world are taken to have rated three of its beers each.
      unique_count: Math.ceil(outsideRatings / 3) + new Set(checkins.map(one => one.by)).size,
      user_count: checkins.filter(one => one.by === caller).length,
    },
    claimed_status: account && {
      is_claimed: true,
      follow_status: account.likes.has(caller.uid),
      uid: account.uid,
      follower_count: account.otherLikes + account.likes.size,
    },
    owners: items(brewery.owner ? [records.brewery(brewery.owner)] : []),
    beer_list: {
      ...beerPage(request, beers.filter(isRegular)),
      collaborations: { beers: beerPage(request, collaborationsOf(world, brewery)) },
    },
    locations: items(own.map(venue => ({ venue: records.venue(venue) }))),
    nearby: request.position && nearby(request, venues, brewery),
    media: items(firstPhotos(request, world, seenOf(request, brewery))),
    checkins: firstCheckins(request, world, seenOf(request, brewery), `/brewery/checkins/${brewery.brewery_id}`),
  };
}

function contactOf({ name, account, type }: Brewery): BreweryDetails['contact'] {
  // A brewery without an account has no known contacts. The fields are still sent, as empty texts,
  // so the shape stays the same.
  if (!account) return { url: '', twitter: '', facebook: '', instagram: '', foursquare: '' };
  // The handle drops the dashes that the web address keeps: a slug of two-rivers gives tworivers.
  const handle = slug(name).replaceAll('-', '');
  return {
    url: `https://${slug(name)}.example`,
    twitter: `@${handle}`,
    facebook: `https://social.example/${handle}`,
    instagram: handle,
    foursquare: type === 'Brew Pub' ? String(account.uid) : '',
  };
}

function nearby(request: ApiRequest, venues: Venue[], brewery: Brewery): BreweryDetails['nearby'] {
  const radius = 25;
  // One tap with a beer of this brewery is enough, whoever runs the venue.
  const pouring = venues.filter(venue => venue.taps.some(tap => tap.beer.brewery === brewery));
  // The radius narrows the search first, then the three nearest are kept, so fewer than three may
  // come back.
  const nearest = request.near(pouring, venue => venue.at, radius).slice(0, nearbyShown);
  return {
    ...items(nearest.map(({ item, distance }) => ({ venue: request.records.venue(item), distance }))),
    radius,
    dist_pref: request.unit,
  };
}
