import { DestroyRef, Injectable } from '@angular/core';
import type { Beer, Checkin, Comment, Group, Id, User } from '../core/records';

/** The page that a push notification, link, shortcut, NFC tag or scanned code wants opened. */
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
  'account:saved': void;
  /** Alerts about a beer or a venue were turned on or off. Only an empty list loads again: a row stays when its bell is switched off. */
  'alerts:update': void;
  'checkin:commentdelete': { comment: Comment };
  'checkin:update': Partial<Checkin> & Pick<Checkin, 'checkin_id'>;
  /** An item was added to a list with its details: the list picker closes. */
  'close:addtolist': void;
  /** The user deleted this list; "customlist:update" follows. */
  'customlist:delete': Id;
  /** An item was added to a list of the user, removed from it or moved. */
  'customlist:newbeer': void;
  /** A list of the user, or what is on it, has changed. */
  'customlist:update': void;
  'discover:focus': void;
  /** A beer was checked in; `is_reco` is 1 when it came from the recommendations. */
  'discover:reload': { beer: Beer; is_reco: 0 | 1 };
  'discover:scan': void;
  'discover:tab': void;
  'discover:update:location': void;
  /** Whether the user still has to verify the e-mail address. */
  'email:need-verify': boolean;
  'fb:share': string;
  'feed:delete': Checkin;
  /** A group was created: the feed opens it. */
  'feed:loadnewgroup': Group;
  'feed:new': void;
  /** The name or the members of a group have changed. */
  'feed:refreshgroup': void;
  'feed:update:resume': void;
  'feed:update:tab': void;
  /** This user is a new friend. */
  'friends:update': Id;
  /** A friend was added to this group: its editor reloads. */
  'groupedit:update': Group;
  /** The members of this group have changed: its feed reloads. */
  'groupfeed:refresh': Group;
  /** The group that was deleted. */
  'groups:delete': Group;
  /** An account message wants a settings page opened: "account", "password" or "username". */
  'info:popup': { page: string };
  'keyboard:close': void;
  'keyboard:open': void;
  'keyboard:willhide': void;
  'keyboard:willshow': void;
  'map:refresh': void;
  /** The user picked from the mention suggestions. */
  'mentions:completed': User;
  /** Typing has ended: hide the mention suggestions. */
  'mentions:release': void;
  /** Suggestions for the mention that is being typed. */
  'mentions:users': User[];
  'nfc:close': { nfcData: string };
  /** The user attends an event, or in another way than before. */
  'profile:addEvent': void;
  /** A new group was named for one friend: the group picker closes with it. */
  'profile:group:new': { list_name: string; target_id: Id };
  'profile:pending': number;
  /** The user no longer attends an event. */
  'profile:removeEvent': void;
  'push:complete': void;
  /** The user selected this beer: add it to the recent ones. */
  'recent:beer': { bid: Id };
  'system:connection-ok': void;
  'system:network-bad': void;
  'system:network-correct': void;
  'system:notification': DeepLinkTarget;
  /** Which kind of notification has arrived. */
  'system:notification:update': 'inbox' | 'venue' | '';
  'system:settings': void;
  /** The index of a tab: 0 Activity, 1 Maps, 2 Discover, 3 Profile, 4 Inbox. */
  'tab:change': number;
  'tab:friends': number;
  'tab:notifications': number;
  /** A check-in was posted: switch to the feed. */
  'tab:post-checkin-reset': void;
  /** A request to block or un-block this user has ended. */
  'user:block': { uid: Id; hasFailed: boolean };
  /** A user signed in or up. `addsocial` is a Facebook account still to be linked. */
  'user:login': { addsocial?: SocialAccount };
  'user:logout': void;
}

export type Topic = keyof Topics;

/** Publish/subscribe between unrelated parts of the app. Listeners are called synchronously, in the order they subscribed. */
@Injectable({ providedIn: 'root' })
export class EventBus {
  private readonly listeners = new Map<Topic, Set<(payload: never) => void>>();

  publish<T extends Topic>(topic: T, ...[payload]: Topics[T] extends void ? [] : [payload: Topics[T]]): void {
    for (const listener of [...(this.listeners.get(topic) ?? [])]) listener(payload as never);
  }

  /** Listens until the returned function is called or, if a `DestroyRef` is given, until its owner is destroyed. */
  subscribe<T extends Topic>(topic: T, listener: (payload: Topics[T]) => void, destroyRef?: DestroyRef): () => void {
    const listeners = this.listeners.get(topic) ?? new Set();
    this.listeners.set(topic, listeners.add(listener));
    const end = () => void listeners.delete(listener);
    destroyRef?.onDestroy(end);
    return end;
  }
}
