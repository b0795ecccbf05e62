import type { User } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** Opens the page of an account's owner: a venue, a brewery or a person. */
export function openAccount(stack: PageStack, user: User): void {
  const { account_type, venue_details, brewery_details } = user;
  if (account_type === 'venue' && venue_details) void stack.push('VenuePage', { venue: { venue_id: venue_details.venue_id } });
  else if (account_type === 'brewery' && brewery_details)
    void stack.push('BreweryPage', { brewery: { brewery_id: brewery_details.brewery_id } });
  else void stack.push('ProfilePage', { username: user.user_name });
}
