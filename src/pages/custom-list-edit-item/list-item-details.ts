import type { Beer, Brewery, CustomList, CustomListItem, Day, ListItemDetails, SqlDate, Venue } from '../../core/records';

export const NO_PRICE = '0.00';
const NO_DAY: Day = '0000-00-00';
const NO_DATE: SqlDate = '0000-00-00 00:00:00';

export type DateField = 'purchase_date' | 'bottled_date' | 'best_by_date';

/** What may go on a list: a row of another list, or only its id and kind. */
export type ListCandidate = Pick<CustomListItem, 'item_id' | 'item_type'> & Partial<CustomListItem>;

/** The calendar day of a date of the item; empty when there is none. */
export function dayOf(item: CustomListItem, field: DateField): Day | '' {
  const day = item[`${field}_iso`];
  return !day || day === NO_DAY ? '' : day;
}

export function setDay(item: CustomListItem, field: DateField, day: Day | ''): void {
  item[`${field}_iso`] = day || NO_DAY;
  item[field] = day ? `${day} 00:00:00` : NO_DATE;
}

/** An item that is not on the list yet. Of the details that it has on another list it takes over the notes. */
export function newItem(candidate: ListCandidate, list: CustomList, subject: Beer | Brewery | Venue): CustomListItem {
  const item = {
    ...candidate,
    [candidate.item_type]: subject,
    list_meta: list,
    quantity: 1,
    container: 0,
    purchase_location: null,
    purchase_price: NO_PRICE,
    photo: null,
    photo_raw: null,
  } as CustomListItem;
  for (const field of ['purchase_date', 'bottled_date', 'best_by_date'] as const) setDay(item, field, '');
  return item;
}

export function detailsOf(item: CustomListItem): ListItemDetails {
  const { container, notes, purchase_location, purchase_price, quantity } = item;
  return {
    notes,
    quantity,
    // A reply may carry only the id.
    container: container && (typeof container === 'object' ? container.container_id : container),
    purchase_price: purchase_price === NO_PRICE ? 0 : purchase_price,
    purchase_date: dayOf(item, 'purchase_date') || null,
    purchase_location_id: purchase_location?.foursquare?.foursquare_id || 0,
    bottled_date: dayOf(item, 'bottled_date') || null,
    best_by_date: dayOf(item, 'best_by_date') || null,
  };
}
