import { groupBy } from './collections';
import { items } from './format';
import { hash } from './world/random';
import type { Venue } from './world/types';

/** Categories are stored by name only; the hash gives each a stable id. */
export const categoryId = hash;

/** The choices of a category filter, with the number of venues behind each. */
export const categoryCounts = (venues: Venue[]) =>
  items(
    groupBy(venues, venue => venue.category)
      .sort(([a], [b]) => a.localeCompare(b))
      .map(([name, group]) => ({
        sub_category: { sub_category_id: categoryId(name), sub_category_name: name },
        total_count: group.length,
      })),
  );
