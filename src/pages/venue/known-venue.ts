import { Id, Venue, VenueDetails } from '../../core/records';

/** A venue from a list, or with its details once they have loaded. */
export type ShownVenue = Venue & Partial<Omit<VenueDetails, keyof Venue>>;

/** What the page is opened with: lists pass a venue, links and push notifications only its id. */
export type KnownVenue = Partial<Omit<ShownVenue, 'venue_id'>> & { venue_id: Id | string };

export const canBeShown = (venue: KnownVenue): venue is ShownVenue => !!venue.venue_name;
