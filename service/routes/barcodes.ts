/*
 * Looks up the beers tied to a scanned code, records a proposed tie, and offers a text search for
 * the beer to propose. A proposal goes through world.proposeBarcode, and lookups read
 * world.barcodes, where confirmed and proposed beers are kept apart.
 */
import { ApiError } from '../api-error';
import { items } from '../format';
import type { Router } from '../router';
import { findHits, indexes } from '../search-index';
import type { Beer } from '../world/types';
import { unknownBeer } from './beers';

const MOST_RESULTS = 25;

/** Product codes and their beers, and the search that ties a new code to a beer. */
export function barcodeRoutes({ world, get, post }: Router): void {
  get('/beer/checkbarcodemultiple', request => {
    const known = world.barcodes.get(request.text('upc'));
    // The default covers a code that nobody has entered: both lists come back empty instead of
    // failing.
    const entries = (beers: Iterable<Beer> = []) => items([...beers].map(beer => request.records.beerItem(beer)));
    return { ...entries(known?.confirmed), unverified: entries(known?.proposed) };
  });

  post('/beer/proposenewbarcode', request => {
    const beer = request.find(world.beers, unknownBeer, request.text('bid'));
    const barcode = request.text('barcode');
    if (!barcode) throw new ApiError('Which barcode is it?');
    world.proposeBarcode(barcode, beer);
    return {};
  });

  get('/search/beer', request => {
    // The cut comes before the lookup below, so at most 25 hits are turned into beer records.
    const found = findHits(indexes.beer(world, request.records), request.text('q'), false).slice(0, MOST_RESULTS);
    return { beers: items(found.map(hit => request.records.beerItem(request.find(world.beers, unknownBeer, Number(hit['bid']))))) };
  });
}
