import { DestroyRef, Injectable } from '@angular/core';
import type { Beer, Checkin, Comment, Group, Id, User } from '../core/records';

/** What a push, a link, a shortcut, a tag or a code asks for. */
export interface DeepLinkTarget {
  pageType: string;
  actionId: string;
}

export interface SocialAccount {
  socialType: 'facebook' | 'twitter' | 'foursquare';
  socialToken: string;
  accountId: string;
  accountName: string;
}

/** Every topic of the bus with its payload. */
export interface Topics {
  'checkin:commentdelete': { comment: Comment };
  'checkin:update': Partial<Checkin> & Pick<Checkin, 'checkin_id'>;
  'discover:focus': void;
  /** A beer has been checked in; 1 when it was recommended. */
  'discover:reload': { beer: Beer; is_reco: 0 | 1 };
  'discover:scan': void;
  'discover:tab': void;
  'discover:update:location': void;
  'email:need-verify': void;
  'fb:share': string;
  'feed:delete': Checkin;
  /** A group has been made: the feed opens it. */
  'feed:loadnewgroup': Group;
  'feed:new': void;
  /** The members of a group have changed. */
  'feed:refreshgroup': void;
  'feed:update:resume': void;
  'feed:update:tab': void;
  /** This one has been deleted. */
  'groups:delete': Group;
  /** A message asks for a page: "account", "password" or "username". */
  'info:popup': { page: string };
  'keyboard:close': void;
  'keyboard:open': void;
  'keyboard:willhide': void;
  'keyboard:willshow': void;
  'map:refresh': void;
  /** The one that was chosen among the suggested. */
  'mentions:completed': User;
  /** The writing has ended, and with it the suggestions. */
  'mentions:release': void;
  /** Who may be meant by the name that is being typed. */
  'mentions:users': User[];
  'nfc:close': { nfcData: string };
  'profile:pending': number;
  'push:complete': void;
  /** The user has picked this beer to do something with it. */
  'recent:beer': { bid: Id };
  'system:connection-ok': void;
  'system:network-bad': void;
  'system:network-correct': void;
  'system:notification': DeepLinkTarget;
  /** What has news. */
  'system:notification:update': 'inbox' | 'venue' | '';
  'system:settings': void;
  /** The index of a tab: 0 Activity, 1 Maps, 2 Discover, 3 Profile, 4 Inbox. */
  'tab:change': number;
  'tab:friends': number;
  'tab:notifications': number;
  /** A check-in has been made: the feed shows it. */
  'tab:post-checkin-reset': void;
  /** Somebody has signed in or up; a Facebook account may be waiting to be linked. */
  'user:login': { addsocial?: SocialAccount };
  'user:logout': void;
}

export type Topic = keyof Topics;

/** Ties parts of the app together that do not know each other. Listeners are called at once, in the order in which they came. */
@Injectable({ providedIn: 'root' })
export class EventBus {
  private readonly listeners = new Map<Topic, Set<(payload: never) => void>>();

  publish<T extends Topic>(topic: T, ...[payload]: Topics[T] extends void ? [] : [payload: Topics[T]]): void {
    for (const listener of [...(this.listeners.get(topic) ?? [])]) listener(payload as never);
  }

  /** Listens until the answered function is called or, where one is given, until the page or component is destroyed. */
  subscribe<T extends Topic>(topic: T, listener: (payload: Topics[T]) => void, owner?: DestroyRef): () => void {
    const listeners = this.listeners.get(topic) ?? new Set();
    this.listeners.set(topic, listeners.add(listener));
    const end = () => void listeners.delete(listener);
    owner?.onDestroy(end);
    return end;
  }
}
