import type { Brewery, BreweryType, Items, MapVenue } from '../../src/core/records';
import type { ApiRequest } from '../api-request';
import { groupBy } from '../collections';
import { items } from '../format';
import type { Router } from '../router';
import { breweryTypeId } from '../seed/breweries';
import { categoryCounts, categoryId } from '../venue-categories';
import type { Point } from '../world/geo';
import { day } from '../world/time';
import { publicVenues } from './nearby';
import { localBadges } from './venue-details';

/** What stands on the maps. The choices of a filter are counted in the whole area, so that filtering does not take any away. */
export function mapPlaceRoutes({ world, get }: Router): void {
  get('/venue/map', request => {
    const inArea = within(request, publicVenues(world));
    const matching = inArea.filter(({ item }) => request.allows('sub_category_id', categoryId(item.category)));
    // The nearest ones would all stand in a heap in the middle, so the most visited are chosen.
    const visits = new Map(groupBy(world.checkins, checkin => checkin.venue).map(([venue, group]) => [venue, group.length]));
    const mostVisited = [...matching].sort(({ item: a }, { item: b }) => (visits.get(b) ?? 0) - (visits.get(a) ?? 0));
    const venues = request
      .page(mostVisited, 15)
      .sort((a, b) => a.distance - b.distance)
      .map(({ item, distance }): MapVenue => ({
        venue: request.records.venue(item),
        distance,
        local_badges: items(localBadges(request, world, item)),
      }));
    return { venues: items(venues), categories: request.flag('categories') ? categoryCounts(inArea.map(({ item }) => item)) : undefined };
  });

  get('/venue/breweries', (request): { breweries: Items<Brewery>; brewery_types?: Items<BreweryType> } => {
    const open = [...world.breweries.values()].filter(brewery => !brewery.closed);
    const inArea = within(request, open).map(({ item }) => item);
    const matching = inArea.filter(brewery => request.allows('brewery_type_id', breweryTypeId(brewery.type)));
    const types = groupBy(inArea, brewery => brewery.type || undefined)
      .sort(([a], [b]) => a.localeCompare(b))
      .map(([name, group]) => ({ brewery_type_id: breweryTypeId(name), brewery_type_name_plain: name, total_count: group.length }));
    return {
      breweries: items(request.page(matching, 15).map(brewery => request.records.brewery(brewery))),
      brewery_types: request.flag('brewery_types') ? items(types) : undefined,
    };
  });

  get('/user/map', request => {
    const since = Date.now() - (request.number('age') ?? 90) * day;
    const recent = world.checkinsOf(request.caller).filter(checkin => checkin.at >= since);
    return { checkins: items(groupBy(recent, checkin => checkin.venue).map(([venue]) => ({ venue: request.records.venue(venue) }))) };
  });
}

/** A map that has not been given a position stands at 0, 0, where there is nothing. */
const within = <T extends { at: Point }>(request: ApiRequest, places: T[]) =>
  request.position ? request.near(places, place => place.at) : [];
