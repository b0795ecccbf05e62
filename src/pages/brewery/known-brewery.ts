import type { BreweryDetails, Id } from '../../core/records';

/** What the page is opened with: lists pass a brewery, links and push notifications only its id. */
export type KnownBrewery = Partial<Omit<BreweryDetails, 'brewery_id'>> & { brewery_id: Id | string };
