import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import {
  Checkin,
  CheckinBlock,
  CheckinListReply,
  Id,
  Items,
  Pagination,
  Photo,
  PhotoListReply,
  SubscribeStatus,
  UserEntry,
} from '../records';
import { checkinDefaults, withDefaults } from '../records/defaults';
import { withBreweries } from '../records/models';
import { PagedList } from './paged-list';

/** The records of one response, plus what it says about the whole list. */
interface Page {
  items: unknown[];
}
export type ListOf<P extends Page> = PagedList<P['items'][number]> & Omit<P, 'items'>;

export interface OffsetRule {
  /** A page with fewer records is the last one. */
  pageSize?: number;
  /** `pageSize` holds only for the first page. The server chooses how long the later ones are, and ends them with an empty one. */
  onlyFirst?: boolean;
  /** Query flags to leave out for later pages, such as those that request the filters' choices. */
  drop?: readonly string[];
}

interface Alerting {
  subscribe_status: SubscribeStatus;
}

export type CheckinPagedList = PagedList<Checkin>;
export type PhotoPagedList = PagedList<Photo>;
export type UserPagedList = PagedList<UserEntry>;

type UsersReply<E> = { friends?: Items<E>; users?: Items<E> } & Partial<Items<E>>;

/** The URL of the next page: `offset` advances by the number of records received. */
export function nextOffset(url: string, received: number, { pageSize = 1, drop = [] }: OffsetRule = {}): string | null {
  return received < pageSize ? null : moveOffset(url, received, drop);
}

export function moveOffset(url: string, by: number, drop: readonly string[] = []): string {
  const [path, query = ''] = url.split('?');
  const nameOf = (pair: string) => pair.split('=')[0];
  const pairs = query.split('&').filter(pair => pair && !drop.includes(nameOf(pair)));
  const at = pairs.findIndex(pair => nameOf(pair) === 'offset');
  const before = at < 0 ? 0 : Number(pairs[at].split('=')[1]);
  pairs.splice(at < 0 ? pairs.length : at, 1, `offset=${before + by}`);
  return `${path}?${pairs.join('&')}`;
}

/** Call it when the server has lost or gained records before the next page, so that none is skipped or repeated. */
export function moveNextPage(list: PagedList<unknown> | null | undefined, by: number): void {
  if (typeof list?.nextPageUrl === 'string') list.nextPageUrl = moveOffset(list.nextPageUrl, by);
}

/** Requests paged lists. Each list that it returns can load its own next page. */
@Injectable({ providedIn: 'root' })
export class ListRequests {
  private readonly qv = inject(ApiService);

  async byOffset<R, P extends Page>(url: string, read: (reply: R) => P, rule?: OffsetRule): Promise<ListOf<P>> {
    return this.fromReply(url, await this.qv.get<R>(url), read, rule);
  }

  /** Builds a list from a first page that has already been received. */
  fromReply<R, P extends Page>(url: string, reply: R, read: (reply: R) => P, rule?: OffsetRule): ListOf<P> {
    const { items, ...about } = read(reply);
    const next = nextOffset(url, items.length, rule);
    const laterRule = rule?.onlyFirst ? { drop: rule.drop } : rule;
    return Object.assign(new PagedList(items, next, page => this.byOffset(String(page), read, laterRule)), about) as ListOf<P>;
  }

  /** For what the user is alerted about. A row stays when its bell is switched off, but then the server no longer counts it. */
  async alerting<R, P extends Page & { items: Alerting[] }>(
    url: string,
    read: (reply: R) => P,
    rule: OffsetRule,
    idOf: (item: P['items'][number]) => Id,
  ): Promise<ListOf<P>> {
    const { items, ...about } = read(await this.qv.get<R>(url));
    const list: PagedList<P['items'][number]> = new PagedList(items, nextOffset(url, items.length, rule), async () => {
      const counted = list.items.filter(item => item.subscribe_status.is_subscribed).length;
      return withoutHeld(await this.byOffset(moveOffset(url, counted, rule.drop), read, rule), list, idOf);
    });
    return Object.assign(list, about) as ListOf<P>;
  }

  /**
   * For lists from which the user removes records: a next page starts at the number still held, and the list ends with an empty page.
   * A first page below `pageSize` is the only one.
   */
  async byNumberHeld<T>(fetchFrom: (offset?: number) => Promise<T[]>, idOf: (item: T) => Id, pageSize = 1): Promise<PagedList<T>> {
    const first = await fetchFrom();
    const held: PagedList<T> = new PagedList(first, first.length < pageSize ? null : 'more', async () => {
      // A removal that has not reached the server yet makes the page start too early.
      return withoutHeld(new PagedList(await fetchFrom(held.length), 'more'), held, idOf);
    });
    return held;
  }

  /** From a list of the type "friends" the check-ins of a friend disappear with the friendship. */
  async checkins(url: string, type?: string): Promise<CheckinPagedList> {
    const checkins = await this.byAddress<CheckinListReply, Checkin>(url, reply => shapeCheckins(reply.checkins.items));
    return type === 'friends' ? checkins.keepOnly(isStillFriend) : checkins;
  }

  /** A first page of check-ins that is embedded in another record. */
  embeddedCheckins({ items, pagination }: CheckinBlock): CheckinPagedList {
    return new PagedList(shapeCheckins(items), pagination?.next_url, page => this.checkins(String(page)));
  }

  photos(url: string): Promise<PhotoPagedList> {
    return this.byAddress<PhotoListReply, Photo>(url, reply => withBreweries(reply.media.items));
  }

  async users<E extends UserEntry>(url: string): Promise<PagedList<E>> {
    const reply = await this.qv.get<UsersReply<E>>(url);
    if (reply.friends) return new PagedList(reply.friends.items); // this response is not paged
    const items = reply.users?.items ?? reply.items ?? [];
    const people: PagedList<E> = new PagedList(items, nextOffset(url, items.length, { pageSize: 25 }), async page =>
      withoutHeld(await this.users<E>(String(page)), people, ({ user }) => user.uid),
    );
    return people;
  }

  private async byAddress<R extends { pagination?: Pagination }, T>(url: string, itemsOf: (reply: R) => T[]): Promise<PagedList<T>> {
    const reply = await this.qv.get<R>(url);
    return new PagedList(itemsOf(reply), reply.pagination?.next_url, page => this.byAddress(String(page), itemsOf));
  }
}

/** The page without what the list has already. The server repeats that when it has gained records before the page, such as a friend. */
function withoutHeld<T>(page: PagedList<T>, { items }: PagedList<T>, idOf: (item: T) => Id): PagedList<T> {
  page.remove(item => items.some(held => idOf(held) === idOf(item)));
  return page;
}

/** For the lists that are about friends: whom the user has removed leaves them. */
export const isStillFriend = ({ user }: UserEntry): boolean => user?.relationship !== 'none';

export function shapeCheckins(checkins: Checkin[]): Checkin[] {
  for (const checkin of withBreweries(checkins)) withBreweries(withDefaults(checkin, checkinDefaults).media.items);
  return checkins;
}
