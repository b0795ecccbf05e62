import type { ServingType } from './beer';
import type { Flag, Id, Items, Url } from './common';

export interface AccountMessage {
  // Shown once, at start-up.
  message_id: Id;
  message_type: 'facebook' | 'password' | 'username' | 'account' | 'external'; // the button's action: relink Facebook, change that setting, or open external_link
  header_image: Url;
  header_text: string;
  message: string; // HTML; the two fields above may be ""
  button_enabled: boolean;
  button_text: string;
  external_link: Url;
}

export interface UserSettings {
  // all flags are the numbers 1 and 0
  is_private: Flag; // the caller's activity stays out of public feeds
  user_block_count: number;
  retro_status: Flag; // retroactive badges
  wish_list_subscribe_status: Flag; // alerts about beers on the wish list
  contact: { twitter: string; facebook: string; foursquare: string }; // linked account names, "" = not linked
  settings: {
    is_search: Flag; // can be found by public search
    is_oc_opt: Flag; // 0 = breweries MAY comment on check-ins of their beers
    badge: { badges_to_twitter: Flag; badges_to_facebook: Flag };
    checkin: { checkin_to_twitter: Flag; checkin_to_facebook: Flag; checkin_to_foursquare: Flag };
    notifications: { toast: Flag; comment: Flag; friend: Flag }; // by e-mail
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
  settings?: { user: { settings: { checkin: UserSettings['settings']['checkin'] } } };
  servingTypes?: Items<ServingType>;
  appConfig?: { name: string; setting: unknown }[]; // server-driven switches; the app reads "local_badge_setting_tile"
  emailVerify?: { is_email_verified: boolean };
  features?: { check_in_comment_extend: boolean; comment_extended: boolean }; // 255 instead of 140 characters
}
