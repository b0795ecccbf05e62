import type { BeerStyle } from './beer';

export interface ApiEnvelope<R> {
  meta: { error_detail?: string; outage?: unknown };
  /** With any reply to a signed-in user. */
  notifications?: { unread_count: UnreadCount };
  response: R;
}

export interface UnreadCount {
  /** The open friend requests. */
  friends: number;
  comments: number;
  news: number;
  toasts: number;
  others: number;
  venues: number;
}

export type Id = number;
export type Url = string;
export type Flag = 0 | 1;
/** RFC 2822 with offset. A whole day is written as midnight +0000 and means that calendar day everywhere. */
export type DateText = string;
/** "2018-01-13" */
export type Day = string;
/** "2018-01-13 00:00:00"; "0000-00-00 00:00:00" is unset. */
export type SqlDate = string;
/** "17:30:00", local time of the venue. */
export type Clock = string;
export type Unit = 'm' | 'km';

export interface Items<T> {
  items: T[];
  count?: number;
}

export interface Pagination {
  next_url?: Url;
}

export interface SortOption {
  /** The label. */
  sort_name: string;
  /** The value to send as `sort`. */
  sort_key: string;
}

/** The choices for list filters. Each is present only when the request had the flag that it names. */
export interface FilterLists {
  /** `styles=true` */
  styles?: Items<BeerStyle & { total_count?: number }>;
  /** `breweries=true` */
  breweries?: Items<{ brewery_id: Id; brewery_name: string; total_count: number }>;
  /** `countries=true` */
  countries?: Items<Country & { total_count?: number }>;
  /** `containers=true` */
  containers?: Items<{ container_id: Id; container_name: string; total_count: number }>;
  /** Any of the flags. */
  sorting_options?: SortOption[];
}

export interface Country {
  country_id: Id;
  country_name: string;
}

/** Note "lon", not "lng". */
export interface Place {
  lat: number;
  lon: number;
}
