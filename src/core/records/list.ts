import type { Beer, BeerItem, ServingType } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Day, Flag, Id, Items, SqlDate, Url } from './common';
import type { Venue } from './venue';

export interface ListRemoveOption {
  // an entry of the user's lists that holds the beer just checked in
  list_item_id: Id;
  list_name: string;
  quantity: number;
  quantity_to_remove: number;
}

export interface CustomList {
  list_id: Id; // 0 = the wish list
  list_name: string;
  list_description: string | null;
  is_public: 0 | 1 | 2; // private, public, friends only
  is_wish_list: Flag;
  is_owner: Flag;
  owner: { first_name: string; is_private: Flag; user_name?: string };
  edit_item_view: Flag; // entries can have details, such as quantity and notes
  is_remove_checkin: Flag; // checking in the beer offers to remove it from the list
  total_item_count: number;
  created_at: DateText;
  updated_at: DateText;
  list_image: Items<{ beer_label: Url }>; // pictures of its entries
  is_quantity: Flag;
  is_serving_style: Flag;
  is_purchase_price: Flag;
  is_purchase_location: Flag;
  is_purchase_date: Flag;
  is_bottled_date: Flag;
  is_best_by_date: Flag;
  is_notes: Flag;
  is_photos: Flag; // this and the eight flags above: which details entries have
  is_in_list?: boolean; // only when the request names an item
}

/** What the list form edits. */
export interface ListSettings extends Pick<CustomList, 'list_name' | 'is_public'> {
  list_id?: Id; // missing until the list has been created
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
  item_id: Id;
  item_type: 'beer' | 'brewery' | 'venue'; // item_id: bid, brewery_id or venue_id
  beer?: Beer;
  brewery?: Brewery;
  venue?: Venue; // a beer entry has its brewery beside the beer
  brewery_name?: string;
  venue_name?: string; // brewery_name and venue_name are the titles of such entries
  created_at: DateText;
  list_meta: CustomList; // at least list_id, edit_item_view and the nine is_... switches
  quantity: number;
  container: ServingType | 0;
  notes: string | null;
  purchase_price: string; // "0.00" = none
  purchase_location: Venue | null;
  purchase_date: SqlDate;
  bottled_date: SqlDate;
  best_by_date: SqlDate;
  purchase_date_iso: Day;
  bottled_date_iso: Day;
  best_by_date_iso: Day; // "0000-00-00" = unset
  photo: Url | null; // display size
  photo_raw: Url | null; // full size
  custom_sort_field?: string; // when the list is sorted by a detail: its label
  custom_sort_type?: string; // 'date' or another kind
  custom_sort_value?: string; // the detail's value
}

/** All details of an entry. The server clears what is missing. */
export interface ListItemDetails {
  quantity: number;
  container: Id; // 0 = none
  purchase_price: string | 0; // 0 = none
  purchase_location_id: string | 0; // Foursquare id, 0 = none
  notes?: string | null;
  purchase_date?: Day | null;
  bottled_date?: Day | null;
  best_by_date?: Day | null;
}
