/*
 * Turns the featured lists into tiles, remembers which tiles a caller hid, and serves the beers
 * and venues behind one list. A tile carries its list's id, so the hidden set, the picture address
 * and the target route all use the same key.
 */
import type { DiscoverTile } from '../../src/core/records';
import { items } from '../format';
import { featured } from '../world/featured';
import type { Router } from '../router';
import { isPublic } from './nearby';

/** The tiles of the search tab and the lists behind them. */
export function discoverRoutes({ world, get, post }: Router): void {
  get('/helpers/cms', request => {
    const tiles = featured.map((list): DiscoverTile => ({
      discover_id: list.id,
      item_title: list.title,
      item_description: list.text,
      images: { icon: { url: request.records.address(`/pictures/tiles/${list.id}`) } },
      view_type: 'list',
      target_url: `/featured/${list.id}`,
      template_type: list.venues ? 'venues' : 'beers',
    }));
    // `tiles` is mapped one to one from `featured`, so an index means the same list in both;
    // filtering or sorting either one earlier would mix them up. Hidden ids affect sponsored tiles
    // only.
    const sponsored = tiles.filter((tile, index) => featured[index].sponsored && !request.caller.hiddenTiles.has(tile.discover_id));
    return { sponsored: items(sponsored), regular: items(tiles.filter((_, index) => !featured[index].sponsored)) };
  });
  post('/helpers/hideTile', request => {
    request.caller.hiddenTiles.add(request.number('discover_id') ?? 0);
    return {};
  });
  get('/featured/:id', request => {
    const list = request.find(new Map(featured.map(one => [one.id, one])), 'This list is no longer here.');
    const beers = [...world.beers.values()].filter(beer => !beer.retired && list.beers?.(beer));
    const venues = [...world.venues.values()].filter(venue => isPublic(venue) && list.venues?.(venue));
    const entries = [
      ...beers.map(beer => request.records.beerItem(beer)),
      ...venues.map(venue => ({ venue: request.records.venue(venue) })),
    ];
    // Beers stand before venues, so the cut takes venues first: 20 beers and 10 venues give 20
    // beers and 5 venues.
    return { title: list.title, items: entries.slice(0, 25) };
  });
}
