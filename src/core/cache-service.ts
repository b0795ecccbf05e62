import { Injectable, inject } from '@angular/core';
import { EventBus } from '../navigation/events';
import { Checkin, Items } from './records';

interface CacheEntry {
  data: unknown;
  ttlSeconds: number;
  /** In seconds since 1970; 0 never expires. */
  ttlUnix: number;
}

const PREFIX = '_qv_cachestorage/_qv_cache/';
const now = (): number => Math.round(Date.now() / 1000);

/** Short-lived copies of what the server sent. */
@Injectable({ providedIn: 'root' })
export class CacheService {
  readonly FRIENDS_CHECKINS_KEY = 'friendsCheckins';
  readonly NEARBY_VENUES_KEY = 'checkinNearbyVenues';
  readonly CURRENT_LOCATION_KEY = 'currenLocation';

  constructor() {
    inject(EventBus).subscribe('checkin:update', checkin => void this.updateFriendsFeed(checkin));
  }

  /** Answers null when there is nothing, or nothing any more. */
  async get<T>(key: string): Promise<T | null> {
    const entry = read(localStorage.getItem(PREFIX + key));
    if (entry && (entry.ttlUnix === 0 || now() <= entry.ttlUnix)) return entry.data as T;
    localStorage.removeItem(PREFIX + key);
    return null;
  }

  async set<T>(key: string, data: T, ttlSeconds = 0): Promise<T> {
    const entry: CacheEntry = { data, ttlSeconds, ttlUnix: ttlSeconds && now() + ttlSeconds };
    let text: string;
    try {
      text = JSON.stringify(entry, withoutToken);
    } catch (error) {
      console.error(`Error: Could not cache data for key: ${key}`);
      throw error;
    }
    localStorage.setItem(PREFIX + key, text);
    return data;
  }

  async remove(key: string): Promise<void> {
    localStorage.removeItem(PREFIX + key);
  }

  /** The feed that shows first at the next start knows what has changed since. */
  private async updateFriendsFeed(update: Partial<Checkin>): Promise<void> {
    const feed = await this.get<Items<Checkin>>(this.FRIENDS_CHECKINS_KEY);
    const checkin = feed?.items.find(item => item.checkin_id === update.checkin_id);
    if (!checkin) return;
    merge(checkin, update);
    await this.set(this.FRIENDS_CHECKINS_KEY, feed);
  }
}

function read(text: string | null): CacheEntry | undefined {
  try {
    return text ? (JSON.parse(text) as CacheEntry) : undefined;
  } catch {
    return undefined;
  }
}

/** The address of a list's next page can carry the access token, which stays out of the cache. */
function withoutToken(name: string, value: unknown): unknown {
  return name === 'nextPageUrl' && typeof value === 'string'
    ? value.replace(/([?&])access_token=[^&]*&?/, '$1').replace(/[?&]$/, '')
    : value;
}

/** Merges records and lists member by member; everything else is replaced. */
function merge(into: object, from: object): void {
  const target = into as Record<string, unknown>;
  for (const [name, value] of Object.entries(from)) {
    const old = target[name];
    if (isObject(value) && isObject(old) && Array.isArray(value) === Array.isArray(old)) merge(old, value);
    else if (value !== undefined) target[name] = value;
  }
}

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;
