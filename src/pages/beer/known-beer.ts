import { Beer, Id } from '../../core/records';

/** Lists know a good part of a beer; links and pushes its id alone. */
export type KnownBeer = Partial<Beer> & { bid: Id };
