import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { Preferences } from '../../platform/preferences';
import { report } from '../api/report';
import { Checkin, Items } from '../records';
import { merged } from '../records/merge';

interface Entry {
  data: unknown;
  ttlSeconds: number;
  /** When the data expires, in Unix seconds; 0 for never. */
  ttlUnix: number;
}

const now = (): number => Math.round(Date.now() / 1000);

/** A cache of server responses. It survives restarts. */
@Injectable({ providedIn: 'root' })
export class CacheService {
  readonly FRIENDS_CHECKINS_KEY = 'friendsCheckins';
  readonly NEARBY_VENUES_KEY = 'checkinNearbyVenues';
  readonly CURRENT_LOCATION_KEY = 'currenLocation';

  private readonly store = inject(Preferences).cache;

  constructor() {
    inject(EventBus).subscribe('checkin:update', checkin => void this.updateFriendsFeed(checkin).catch(report));
  }

  /** Returns null when the entry is missing, expired or unreadable. */
  async get<T>(key: string): Promise<T | null> {
    const entry = await this.store.get<Entry>(key).catch(() => null);
    if (entry && (entry.ttlUnix === 0 || now() <= entry.ttlUnix)) return entry.data as T;
    await this.store.remove(key).catch(() => undefined);
    return null;
  }

  async set<T>(key: string, data: T, ttlSeconds = 0): Promise<T> {
    const entry: Entry = { data: withoutToken(data), ttlSeconds, ttlUnix: ttlSeconds && now() + ttlSeconds };
    try {
      await this.store.set(key, entry);
    } catch (error) {
      console.error(`Error: Could not cache data for key: ${key}`);
      throw error;
    }
    return data;
  }

  remove(key: string): Promise<void> {
    return this.store.remove(key);
  }

  /** Removes what belongs to the signed-in user: the friends' feed, and the nearby venues, which include the user's recent ones. */
  async forgetUser(): Promise<void> {
    await Promise.all([this.remove(this.FRIENDS_CHECKINS_KEY), this.remove(this.NEARBY_VENUES_KEY)]);
  }

  /** Keeps the cached copy of the feed in step with an edited check-in. No page reads that copy: the feed starts from the server. */
  private async updateFriendsFeed(update: Partial<Checkin>): Promise<void> {
    const feed = await this.get<Items<Checkin>>(this.FRIENDS_CHECKINS_KEY);
    const checkin = feed?.items.find(item => item.checkin_id === update.checkin_id);
    if (!checkin) return;
    Object.assign(checkin, merged(checkin, update));
    await this.set(this.FRIENDS_CHECKINS_KEY, feed);
  }
}

/** A list's next-page URL may contain the access token, which must only be stored in the secure store. */
function withoutToken(data: unknown): unknown {
  const next = (data as { nextPageUrl?: unknown } | null)?.nextPageUrl;
  if (typeof next !== 'string') return data;
  return { ...(data as object), nextPageUrl: next.replace(/([?&])access_token=[^&]*(&|$)/, (_, before, after) => after && before) };
}
