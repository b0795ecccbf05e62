/*
 * Checks how an item's details turn into what is sent to the server, and what a new item keeps
 * from its record on another list. Both tests start from the same record, which has to stay
 * unchanged, so the first one edits a copy.
 */
import type { CustomList, CustomListItem, ServingType, Venue } from '../../core/records';
import { dayOf, detailsOf, newItem, setDay } from './list-item-details';

const nothing = {
  quantity: 1,
  container: 0,
  purchase_price: 0,
  purchase_location_id: 0,
  purchase_date: null,
  bottled_date: null,
  best_by_date: null,
};
/**
 * The bottled date is the zero date and best_by_date is missing altogether; dayOf reads either as
 * no date.
 */
const held = {
  list_item_id: 7,
  item_id: 42,
  item_type: 'beer',
  notes: 'Behind the skis.',
  quantity: 3,
  container: { container_id: 2, container_name: 'Bottle' } as ServingType,
  purchase_price: '8.50',
  purchase_location: { foursquare: { foursquare_id: 'fsq-9' } } as Venue,
  purchase_date: '2026-12-21 00:00:00',
  purchase_date_iso: '2026-12-21',
  bottled_date: '0000-00-00 00:00:00',
  bottled_date_iso: '0000-00-00',
  photo: 'photo.jpg',
} as CustomListItem;

it('sends all that is known of an item, and leaves out what was cleared', () => {
  const item = { ...held };
  const all = { ...nothing, notes: 'Behind the skis.', quantity: 3, container: 2, purchase_price: '8.50', purchase_location_id: 'fsq-9' };
  expect(detailsOf(item)).toEqual({ ...all, purchase_date: '2026-12-21' });
  setDay(item, 'purchase_date', '');
  setDay(item, 'best_by_date', '2031-02-28');
  expect(detailsOf(item)).toEqual({ ...all, best_by_date: '2031-02-28' });
  expect(dayOf(held, 'purchase_date')).toBe('2026-12-21');
  // A container that is a bare id goes out as it is.
  expect(detailsOf({ ...held, container: 2 as 0 }).container).toBe(2);
});

it('takes only the notes along to another list', () => {
  const item = newItem(held, { list_id: 5 } as CustomList, { bid: 42, beer_name: 'Frost on the Anvil' } as never);
  expect(detailsOf(item)).toEqual({ ...nothing, notes: 'Behind the skis.' });
  expect(item).toMatchObject({ beer: { bid: 42 }, list_meta: { list_id: 5 }, photo: null });
  // newItem builds a new object, so clearing the photo there leaves it here.
  expect(held.photo).toBe('photo.jpg');
});
