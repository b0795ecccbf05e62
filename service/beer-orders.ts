import type { SortOrders } from './sort-orders';
import type { Beer } from './world/types';

const mean = ({ ratings }: Beer) => (ratings.count ? ratings.sum / ratings.count : 0);

/** The orders of a list of beers that says nothing about a person's check-ins. */
export const catalogueOrders: SortOrders<Beer> = {
  most_popular: { label: 'Most Popular', compare: (a, b) => b.ratings.count - a.ratings.count },
  highest_rated: { label: 'Highest Rated', compare: (a, b) => mean(b) - mean(a) },
  name: { label: 'Name (A-Z)', compare: (a, b) => a.name.localeCompare(b.name) },
  highest_abv: { label: 'Highest ABV', compare: (a, b) => b.abv - a.abv },
  lowest_abv: { label: 'Lowest ABV', compare: (a, b) => a.abv - b.abv },
};
