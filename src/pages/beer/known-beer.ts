import { Beer, BeerDetails, Id } from '../../core/records';

/** A beer from a list, or with its details once they have loaded. */
export type ShownBeer = Beer & Partial<Omit<BeerDetails, keyof Beer>>;

/** What the page is opened with: lists pass a beer, links and push notifications only its id. */
export type KnownBeer = Partial<Omit<ShownBeer, 'bid'>> & { bid: Id | string };

export const canBeShown = (beer: KnownBeer): beer is ShownBeer => !!beer.beer_name;
