import type { ServingType } from './beer';
import type { Flag, Id, Items, Url } from './common';

/** Shown once, at start-up. */
export interface AccountMessage {
  message_id: Id;
  /** The button's action: relink Facebook, change that setting, or open `external_link`. */
  message_type: 'facebook' | 'password' | 'username' | 'account' | 'external';
  /** May be "", like `header_text`. */
  header_image: Url;
  header_text: string;
  /** HTML. */
  message: string;
  button_enabled: boolean;
  button_text: string;
  external_link: Url;
}

export interface UserSettings {
  /** The caller's activity stays out of public feeds. */
  is_private: Flag;
  user_block_count: number;
  /** Old check-ins count for new badges. */
  retro_status: Flag;
  /** Alerts about beers on the wish list. */
  wish_list_subscribe_status: Flag;
  /** The names of the linked accounts; "" where none is linked. */
  contact: { twitter: string; facebook: string; foursquare: string };
  settings: {
    /** The user can be found by public search. */
    is_search: Flag;
    /** 0: breweries MAY comment on check-ins of their beers. */
    is_oc_opt: Flag;
    badge: { badges_to_twitter: Flag; badges_to_facebook: Flag };
    checkin: { checkin_to_twitter: Flag; checkin_to_facebook: Flag; checkin_to_foursquare: Flag };
    /** By e-mail. */
    notifications: { toast: Flag; comment: Flag; friend: Flag };
    push_devices: { device_udid: Items<PushDevice> };
  };
}

export interface PushDevice {
  device_udid: string;
  push_types: { toast: Flag; comment: Flag; friends: Flag; badges: Flag };
}

export interface UserPref {
  pref_name: string;
  pref_value: string | number;
  pref_attr: string;
}

export interface AppInit {
  settings?: { user?: { settings?: { checkin?: UserSettings['settings']['checkin'] } } };
  servingTypes?: Items<ServingType>;
  /** Switches that the server sets. The app reads "local_badge_setting_tile". */
  appConfig?: { name: string; setting: unknown }[];
  emailVerify?: { is_email_verified: boolean };
  /** A comment may have 255 instead of 140 characters. */
  features?: { check_in_comment_extend: boolean; comment_extended: boolean };
}
