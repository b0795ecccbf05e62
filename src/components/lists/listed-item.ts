import type { CustomListItem } from '../../core/records';
import type { Choice } from '../../navigation/overlays';
import type { PageStack } from '../../navigation/page-stack';

/** What a list holds: a beer, a brewery or a venue. */
type ListedItem = Pick<CustomListItem, 'item_type'> & Partial<CustomListItem>;

const VIEW = { beer: 'View Beer', brewery: 'View Brewery', venue: 'View Venue' };

/** Opens the page of what is listed. */
export function viewListed(stack: Pick<PageStack, 'push'>, { beer, brewery, item_type, venue }: ListedItem): void {
  if (item_type === 'beer' && beer) void stack.push('BeerPage', { beer });
  else if (item_type === 'venue' && venue) void stack.push('VenuePage', { venue });
  else if (item_type === 'brewery' && brewery) void stack.push('BreweryPage', { brewery });
}

/** The title of an item's action sheet. */
export function titleOfListed({ beer, brewery, brewery_name, item_type, venue, venue_name }: ListedItem): string {
  const title = { beer: beer?.beer_name, brewery: brewery_name ?? brewery?.brewery_name, venue: venue_name ?? venue?.venue_name };
  return title[item_type] ?? '';
}

/** The choices that an item's action sheet begins with. */
export function choicesOfListed({ item_type }: ListedItem, actions: Record<'checkin' | 'view', () => unknown>): Choice<() => unknown>[] {
  const view = { text: VIEW[item_type], value: actions.view };
  return item_type === 'beer' ? [{ text: 'Check-in', value: actions.checkin }, view] : [view];
}
