import type { Beer, BeerItem, ServingType } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Day, Flag, Id, Items, SqlDate, Url } from './common';
import type { Venue } from './venue';

/** An entry of the user's lists that holds the beer just checked in. */
export interface ListRemoveOption {
  list_item_id: Id;
  list_name: string;
  quantity: number;
  quantity_to_remove: number;
}

export interface CustomList {
  /** 0 is the wish list. */
  list_id: Id;
  list_name: string;
  list_description: string | null;
  /** In this order: private, public, friends only. */
  is_public: 0 | 1 | 2;
  is_wish_list: Flag;
  is_owner: Flag;
  owner: { first_name: string; is_private: Flag; user_name?: string };
  /** Entries can have details, such as quantity and notes. */
  edit_item_view: Flag;
  /** Checking in the beer offers to remove it from the list. */
  is_remove_checkin: Flag;
  total_item_count: number;
  created_at: DateText;
  updated_at: DateText;
  /** Pictures of its entries. */
  list_image: Items<{ beer_label: Url }>;
  /** This and the other switches down to `is_photos` tell which details the entries have. */
  is_quantity: Flag;
  is_serving_style: Flag;
  is_purchase_price: Flag;
  is_purchase_location: Flag;
  is_purchase_date: Flag;
  is_bottled_date: Flag;
  is_best_by_date: Flag;
  is_notes: Flag;
  is_photos: Flag;
  /** Only when the request names an item. */
  is_in_list?: boolean;
}

/** What the list form edits. */
export interface ListSettings extends Pick<CustomList, 'list_name' | 'is_public'> {
  /** Missing until the list has been created. */
  list_id?: Id;
  list_description?: string | null;
  edit_item_view: Flag | boolean;
  is_remove_checkin?: Flag | boolean;
}

/** A beer on the wish list, which keeps no details. `UserService.wishlist` adds the item's id and type. */
export interface WishListEntry extends BeerItem {
  item_id: Id;
  item_type: 'beer';
  created_at: DateText;
}

export interface CustomListItem {
  list_item_id: Id;
  /** A `bid`, `brewery_id` or `venue_id`, as the type says. */
  item_id: Id;
  item_type: 'beer' | 'brewery' | 'venue';
  beer?: Beer;
  /** Of a beer's entry, too: the brewery stands beside the beer. */
  brewery?: Brewery;
  venue?: Venue;
  /** The title of a brewery's entry. */
  brewery_name?: string;
  /** The title of a venue's entry. */
  venue_name?: string;
  created_at: DateText;
  /** Has at least `list_id`, `edit_item_view`, and the switches from `is_quantity` to `is_photos`. */
  list_meta: CustomList;
  quantity: number;
  container: ServingType | 0;
  notes: string | null;
  /** "0.00" when there is none. */
  purchase_price: string;
  purchase_location: Venue | null;
  purchase_date: SqlDate;
  bottled_date: SqlDate;
  best_by_date: SqlDate;
  /** "0000-00-00" when it is not set. */
  purchase_date_iso: Day;
  /** "0000-00-00" when it is not set. */
  bottled_date_iso: Day;
  /** "0000-00-00" when it is not set. */
  best_by_date_iso: Day;
  /** In display size. */
  photo: Url | null;
  /** In full size. */
  photo_raw: Url | null;
  /** When the list is sorted by a detail: its label. */
  custom_sort_field?: string;
  /** 'date' or another kind. */
  custom_sort_type?: string;
  /** The detail's value. */
  custom_sort_value?: string;
}

/** All details of an entry. The server clears what is missing. */
export interface ListItemDetails {
  quantity: number;
  /** A `container_id`; 0 for none. */
  container: Id;
  /** 0 for none. */
  purchase_price: string | 0;
  /** A Foursquare id; 0 for none. */
  purchase_location_id: string | 0;
  notes?: string | null;
  purchase_date?: Day | null;
  bottled_date?: Day | null;
  best_by_date?: Day | null;
}
