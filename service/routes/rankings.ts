/*
 * Ranks beers and breweries by rating, or beers by how many people lately had them. The global
 * routes start from the whole world, while the local ones first pass through `request.near`.
 * Ranking comes before cutting to the list size throughout, so a short list holds the top of the
 * full order. What counts as recent, as public and as a distinct user comes from the nearby
 * routes.
 */
import type { TrendingBeer } from '../../src/core/records';
import type { ApiRequest } from '../api-request';
import { beerFilterLists, matchesBeerFilters } from '../beer-filters';
import { catalogueOrders } from '../beer-orders';
import { groupBy } from '../collections';
import { dateText, items } from '../format';
import type { Router } from '../router';
import { countryId } from '../world/countries';
import type { Brewery } from '../world/types';
import type { World } from '../world/world';
import { countUsers, isPublic, recentCheckins } from './nearby';

const listSize = 50;
/**
 * Shared by the top list and by the rating order of the nearby trend, so both rank beers alike.
 */
const bestFirst = catalogueOrders['highest_rated'].compare;

/** The best rated and the most popular beers and breweries, everywhere and around a position. */
export function rankingRoutes({ world, get }: Router): void {
  get('/beer/top_rated', request => {
    // Unrated beers are out from the start. The filter choices below are built from this list and
    // not from the matching one, so choosing one filter does not empty the others.
    const rated = [...world.beers.values()].filter(beer => beer.ratings.count);
    const matching = rated.filter(beer => matchesBeerFilters(request, { beer }) && !(request.flag('in_production') && beer.retired));
    const shown = matching.sort(bestFirst).slice(0, listSize);
    const choices = beerFilterLists(
      request,
      rated.map(beer => ({ beer })),
      [],
    );
    return { beers: items(shown.map(beer => request.records.beerItem(beer))), ...choices };
  });

  get('/beer/trending', request => {
    if (!request.flag('global')) return items(trendingNearby(request, world));
    // Orders by distinct people: a beer that one person had ten times ranks below one that two
    // people had once each.
    const popular = groupBy(recentCheckins(world), one => one.beer).sort(([, a], [, b]) => countUsers(b) - countUsers(a));
    return items(popular.slice(0, 25).map(([beer]) => request.records.beerItem(beer)));
  });

  get('/brewery/top_rated', request => {
    const rated = bestBreweries(request, world.breweries.values());
    // The country filter runs before the cut, so a chosen country can fill the whole list.
    const shown = rated.filter(({ country_name }) => request.allows('country_id', countryId(country_name))).slice(0, listSize);
    // Taken from the unfiltered ranking, so the other countries stay on offer after one was
    // chosen.
    const countries = [...new Set(rated.map(one => one.country_name))].sort();
    return {
      breweries: items(shown.map(one => ({ brewery: { ...one, rating_score: one.rating.rating_score, rating_count: one.rating.count } }))),
      ...(request.flag('countries') && {
        countries: items(countries.map(country_name => ({ country_name, country_id: countryId(country_name) }))),
      }),
    };
  });

  get('/brewery/top_rated_local', request => {
    const around = request.near(world.breweries.values(), brewery => brewery.at).map(({ item }) => item);
    // Closed breweries are left out here, unlike in the global ranking.
    const open = around.filter(brewery => !brewery.closed);
    return { breweries: items(bestBreweries(request, open).slice(0, request.limit(15))) };
  });
}

/** Those that have ratings, the best first. */
const bestBreweries = ({ records }: ApiRequest, breweries: Iterable<Brewery>) =>
  [...breweries]
    .map(brewery => records.brewery(brewery))
    .flatMap(({ rating, ...brewery }) => (rating?.count ? { ...brewery, rating } : []))
    .sort((a, b) => b.rating.rating_score - a.rating.rating_score);

/** The beers that people lately had at public venues, each with the venue of its latest check-in. */
function trendingNearby(request: ApiRequest, world: World): TrendingBeer[] {
  // Copying `venue` into a new object tells the type checker that it is set, so the steps below
  // need no test for check-ins without a venue.
  const visits = recentCheckins(world).flatMap(one => (one.venue && isPublic(one.venue) ? { ...one, venue: one.venue } : []));
  // Each check-in gets a distance of its own, so the latest one brings the distance of its venue
  // along.
  const near = request.near(visits, one => one.venue.at).filter(({ item }) => request.allows('type_id', item.beer.style.type_id));
  const byBeer = groupBy(near, ({ item }) => item.beer).map(([beer, group]) => ({
    beer,
    users: countUsers(group.map(({ item }) => item)),
    latest: group.reduce((a, b) => (b.item.at > a.item.at ? b : a)),
  }));
  type Found = (typeof byBeer)[number];
  // Any other value of `sort`, or none, orders by the number of people.
  const order =
    request.text('sort') === 'rating' ? (a: Found, b: Found) => bestFirst(a.beer, b.beer) : (a: Found, b: Found) => b.users - a.users;
  return byBeer
    .sort(order)
    .slice(0, 25)
    .map(({ beer, users, latest }) => ({
      ...request.records.beerItem(beer),
      distinct_users: users,
      recent_created_at: dateText(latest.item.at),
      venue: request.records.venue(latest.item.venue),
      distance: latest.distance,
    }));
}
