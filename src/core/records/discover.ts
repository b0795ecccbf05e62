import type { Beer } from './beer';
import type { Brewery } from './brewery';
import type { Id, Url } from './common';
import type { Venue } from './venue';

export interface DiscoverTile {
  discover_id: Id;
  item_title: string;
  item_description: string;
  images: { icon: { url: Url } };
  /** Whether `target_url` opens as a web page or is loaded as a list. */
  view_type: 'external' | 'list';
  /** Of a list: a path of this API, or an address. */
  target_url: string;
  template_type?: 'beers' | 'venues';
}

/** A search result that the user opened. Its kind is capitalised, unlike that of list entries. */
export type RecentItem =
  | { item_type: 'Beer'; meta: { beer: Beer; brewery: Brewery } }
  | { item_type: 'Brewery'; meta: Brewery }
  | { item_type: 'Venue'; meta: Venue };
