/*
 * Turns entries of the world's inbox into the rows and records that a client reads. Opening the
 * inbox is also a write, because it moves the caller's read time. Entries are grouped first, and
 * each group becomes one row in notification, which has request.records render the people, the
 * beer and the brewery. promotionSummary serves both an inbox row and the page of a single
 * promotion, so the two share the same basic fields.
 */
import type { NewsItem, Notification, VenueUpdate } from '../../src/core/records';
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { groupBy } from '../collections';
import { dateText, items } from '../format';
import type { Records } from '../records';
import type { Router } from '../router';
import { inboxEntries, unreadCount, venueUpdates, type InboxEntry } from '../world/inbox';
import { unlockedPromotions } from '../world/promotions';
import type { Promotion } from '../world/types';

const maxRows = 50;
const maxNamesInRow = 5;

/** Notifications, news, updates of followed venues, and unlocked promotions. */
export function inboxRoutes({ world, get }: Router): void {
  get('/notifications', request => {
    const { caller, records } = request;
    // The count is taken before the read time moves to now, so the request keeps the number from
    // before this visit. Swapping the two lines would count against the new read time.
    request.unreadCount = unreadCount(world, caller);
    caller.inboxReadAt = world.now();
    // All toasts of a check-in share a row, and so do its comments.
    const rows = groupBy(inboxEntries(world, caller), entry =>
      ['toast', 'comment'].includes(entry.type) ? `${entry.type} ${entry.checkin.checkin_id}` : entry,
    );
    // The limit applies after grouping, so it counts rows and not entries: 60 toasts of one
    // check-in use up one row of the 50. An entry of another type is its own key and therefore
    // stays alone in its row.
    return {
      notifications: items(rows.slice(0, maxRows).map(([, entries]) => notification(request, entries))),
      news: items(
        world.news.map((item): NewsItem => ({
          news_title: item.title,
          news_text: item.text,
          news_image_link: records.address(item.picture),
          news_link: item.link,
          created_at: dateText(item.at),
        })),
      ),
    };
  });

  get('/notifications/subscriptions', ({ caller, records }) =>
    items(
      venueUpdates(world, caller).map((update): VenueUpdate => ({
        venue: records.venue(update.venue),
        created_at: dateText(update.at),
        objects:
          'beers' in update
            ? { type: 'beer', count: update.beers.length, items: update.beers.map(beer => records.beerItem(beer)) }
            : { type: 'events', count: update.events.length, items: update.events.map(event => ({ event: records.event(event) })) },
      })),
    ),
  );

  get('/promotions/view/:id', request => {
    // The search covers only what the caller has unlocked, so an existing promotion that is still
    // locked ends in the same error as an unknown or non-numeric id.
    const unlocked = unlockedPromotions(world, request.caller).find(({ promotion }) => promotion.promo_id === Number(request.param()));
    if (!unlocked) throw new ApiError('You have not unlocked this promotion.');
    const { promotion, checkin } = unlocked;
    return {
      ...promotionSummary(request.records, promotion),
      promo_legal: promotion.legal,
      promo_link: promotion.link?.url ?? '',
      promo_link_text: promotion.link?.text ?? '',
      promo_earned_date: dateText(checkin.at),
      promo_active: promotion.end > Date.now(),
    };
  });
}

/** One row of the inbox, from its entries, newest first. */
function notification({ caller, records }: ApiRequest, entries: InboxEntry[]): Notification {
  // A group holds at least one entry, and the first one lends the row its type, time, check-in and
  // promotion.
  const [{ type, at, checkin, promotion }] = entries;
  // Somebody who commented twice is counted once, and an entry without a person adds nobody. With
  // 7 different people the row names 5 and still reports a count of 7.
  const people = [...new Set(entries.flatMap(entry => entry.by?.uid ?? []))];
  return {
    notification_type: type,
    users: records.users(people.slice(0, maxNamesInRow)),
    count: people.length,
    checkin_id: checkin.checkin_id,
    checkin_owner: checkin.by === caller,
    created_at: dateText(at),
    meta: promotion
      ? promotionSummary(records, promotion)
      : { beer: records.beer(checkin.beer), brewery: records.brewery(checkin.beer.brewery) },
  };
}

const promotionSummary = (records: Records, promotion: Promotion) => ({
  promo_id: promotion.promo_id,
  promo_name: promotion.name,
  promo_image: { image: records.address(promotion.picture), size: { width: 200, height: 200 } },
  promo_description: promotion.description,
});
