import { Injectable, Signal, inject, signal } from '@angular/core';
import { DeviceInfo } from '../../platform/device-info';
import { Platform } from '../../platform/platform';
import { ApiService } from '../api/api-service';
import { Fields } from '../api/paths';
import { phoneRecord } from '../phone/phone-record';
import { AppInit, Id, Unit } from '../records';
import { StorageService } from './storage-service';

/** The photo of a check-in that had not arrived when this was stored. */
export interface WaitingPhoto {
  checkin_id: Id;
  /** The file's location on the phone. */
  file: string;
}

/** The stored key of a setting whose values are of the type T. */
export type SettingKey<T> = string & { readonly valueType?: T };
type Values<K extends SettingKey<unknown>[]> = { [I in keyof K]: K[I] extends SettingKey<infer T> ? T : never };

/**
 * The preferences on this phone. Each constant is a storage key; flags from the server are stored under `flagKey(name)`. Some keys are read
 * nowhere, such as `CURRENT_LOCATION` and `FRIENDS_FEED_CACHE`: the position and the feed are kept by `CacheService`.
 */
@Injectable({ providedIn: 'root' })
export class SettingsService {
  private readonly qv = inject(ApiService);
  private readonly storage = inject(StorageService);
  private readonly platform = inject(Platform);
  private readonly device = inject(DeviceInfo);

  private readonly defaults = new Map<string, unknown>();
  private readonly resettable: string[] = [];

  readonly DISTANCE_PREF = this.setting<Unit>('distance_pref', 'm');
  readonly DATE_FORMAT_PREF = this.setting('dateformat_pref_v2', 'MMM D, YYYY');
  readonly LANGUAGE = this.lasting<unknown>('language');
  readonly FIND_BEER_DISTANCE = this.lasting('distanceBeer', 10);
  readonly FIND_BREWERY_DISTANCE = this.setting('distanceBrewery', 20);
  readonly USE_PHOTO_EDITOR = this.setting('photo_editor', true);
  readonly SAVE_ALTERED_PHOTOS = this.lasting('photo_save', true);
  readonly SAVE_CAMERA_PHOTOS = this.setting('photo_camera_save', true);
  readonly NEARBY_BEERS_RADIUS = this.setting('beerNearbyRadius', 20);
  readonly NEARBY_VENUES_RADIUS = this.setting('venueNearbyRadius', 20);
  readonly NEARBY_BREWERIES_RADIUS = this.setting('breweriesNearbyRadius', 10);
  readonly NEARBY_EVENTS_RADIUS = this.setting('eventsNearbyRadius', 10);
  readonly NEARBY_VERIFIED_RADIUS = this.setting('verifiedNearbyRadius', 20);
  readonly AUTOCOMPLETE_ENABLED = this.lasting('disable_auto', true);
  readonly ENABLE_LOCATION = this.setting('locationAccepted', true);
  readonly ENABLE_ENHANCED_LOCATION = this.setting('use_native_location', true);
  readonly USE_SYSTEM_BROWSER = this.setting('openExternal', false);
  readonly ANDROID_NOTIFICATION_SOUND = this.setting<'s' | 'v' | 's_v' | 'n'>('soundOptions', 's_v');
  readonly CHECKINS_TO_FACEBOOK = this.lasting('checkinsToFacebook', false);
  readonly CHECKINS_TO_TWITTER = this.lasting('checkinsToTwitter', false);
  readonly CHECKINS_TO_SWARM = this.lasting('checkinsToSwarm', false);
  readonly BEER_RULES_DISPLAYED = this.setting('beerRulesToDisplay', true);
  readonly DISABLE_PUSH_NOTIFICATIONS = this.setting('disablePush', false);
  readonly FRIENDS_FEED_CACHE = this.setting<unknown>('friendsCheckins');
  readonly CURRENT_LOCATION = this.setting<unknown>('currentLocation');
  readonly CHECKIN_WARNING = this.setting('checkinWarning', true);
  readonly SEARCH_WARNING = this.setting('searchWarning', true);
  readonly DEFAULT_LOAD_TO_SEARCH = this.setting('defaultLoadPattern', true);
  readonly DEFAULT_ANALYTICS_RANGE = this.setting('defaultAnayticsRange', 30);
  readonly NEARBY_LIST_RADIUS = this.setting('nearbyListRadius', 20);
  readonly EMAIL_VERIFIED = this.lasting('emailVerified', false);
  readonly EMAIL_VERIFIED_STATUS = this.setting('emailVerifiedStatus', true);
  readonly LOCAL_SEARCH_SYNC = this.lasting('localSearchSync', false);
  readonly SERVING_STYLES = this.setting('servingStyles', '');
  readonly LOCAL_BADGE_RADIUS = this.setting('localBadgeRadius', 20);
  readonly FIRST_TIME_LOCAL_BADGE = this.setting('firstTimeLocalBadge', true);
  readonly DEFAULT_SORT_LOCAL_BADGES = this.setting('defaultSortLocalBadges', 'unlocked');
  readonly DEFAULT_SORT_BEER_BADGES = this.setting('defaultSortBeerBadges', 'unlocked');
  readonly DEFAULT_SORT_VENUE_BADGES = this.setting('defaultSortVenueBadges', 'unlocked');
  readonly DEFAULT_SORT_SPECIAL_BADGES = this.setting('defaultSortSpecialBadges', 'unlocked');
  readonly SHARE_INSTAGRAM_WARNING = this.setting('shareInstagramWarning', false);
  readonly NFC_ENABLED = this.setting('nfcEnabled', false);
  readonly NFC_CHECKED = this.setting('nfcChecked', false);
  readonly USER_BEER_LIST_ID = this.lasting('userBeerListIds', '');
  readonly SCAN_SETTING_OPTION = this.setting<'ask' | 'barcode' | 'nfc'>('scanSettingOption', 'ask');
  readonly MAP_SETTING_OPTION = this.setting<'ask' | 'gmaps' | 'amaps'>('mapSettingOption', 'ask');
  readonly USER_NOTIFICATION_DISTANCE = this.lasting('userNotificationDistance', 30);
  readonly ALGOLIA_SEARCH = this.setting('useAGsearch', true);
  readonly LAST_DEEPLINK = this.setting('lastDeeplink', '');
  readonly SUGGEST_VERIFIED_VENUE = this.setting('suggestVerifiedVenue', true);
  readonly TIME_FORMAT_PREF = this.setting<'12' | '24'>('timeFormat', '12');
  readonly CHECK_IN_COMMENT_EXTENDED = this.setting('checkinCommentExtend', false);
  readonly COMMENT_EXTENDED = this.setting('commentExtend', false);
  readonly HAPTIC_ENABLED = this.setting('hapticEnabled', true);
  readonly DEFAULT_CHECKIN_PLACEHOLDER = this.setting('placeHolderEnabled', false);
  readonly RECENTLY_ADDDED_ON_QC = this.setting('recentlyAddedOnQC', true);
  readonly DISABLE_APP_RATE = this.lasting('disableAppRateV2', false);
  readonly APP_RATE_COUNTER = this.lasting('appRateCounterV2', 1);
  readonly HAS_CHECKED_IN_BEFORE = this.lasting('hasCheckedInBefore', false);
  readonly LAST_RATED_VERSION = this.lasting('lastRateVersion', '');
  readonly APP_RATE_OPEN = this.setting('appRateOpenV2', false);
  readonly ENABLE_ANDROID_PHONE_MOBILITY = this.setting('androidRatingSlider', true);
  readonly SHOW_ABSOLUTE_TIME = this.setting('showAbsoluteTime', false);
  readonly SHOW_EDIT_BANNER = this.setting('showEditBanner', true);
  readonly ENABLE_SCAN_SOUND = this.setting('enableScanSound', true);
  readonly WAITING_PHOTOS = this.lasting<WaitingPhoto[]>('waitingPhotos', []);
  readonly APP_ENABLE_ERROR_REPORTING = this.lasting<unknown>('APP_ENABLE_ERROR_REPORTING');

  /** Reads a setting, or stores its new value. What was never stored reads as its default. */
  async local<T>(key: SettingKey<T>, value?: NoInfer<T>): Promise<T> {
    if (value !== undefined) {
      await this.storage.set(key, value);
      return value;
    }
    const stored = await this.storage.get<T>(key);
    if (stored !== null) return stored;
    const initial = this.defaults.get(key) as T;
    if (initial !== undefined) await this.storage.set(key, initial);
    return initial;
  }

  localMulti<K extends SettingKey<unknown>[]>(...keys: K): Promise<Values<K>> {
    return Promise.all(keys.map(key => this.local(key))) as Promise<Values<K>>;
  }

  /** A setting as a signal, for root services. It holds the default until `ready` resolves, and also if the storage cannot be read. */
  watch<T>(key: SettingKey<T>): Signal<T> & { ready: Promise<void> } {
    const initial = this.defaults.get(key) as T;
    const value = signal(initial);
    let hasChanged = false;
    this.storage.onChange(key, stored => {
      hasChanged = true;
      value.set((stored as T | null) ?? initial);
    });
    const ready = this.storage.get<T>(key).then(
      stored => {
        if (!hasChanged) value.set(stored ?? initial);
      },
      error => this.qv.logError(error),
    );
    return Object.assign(value.asReadonly(), { ready });
  }

  removeKey(key: string): Promise<void> {
    return this.storage.remove(key);
  }

  /** Resets the preferences to their defaults, except those declared with `lasting`. */
  async clearCache(): Promise<void> {
    await Promise.all(this.resettable.map(key => this.storage.remove(key)));
  }

  /** Stores the switches that the server sent: "localBadgeSettingTile" is read as "APP_LOCAL_BADGE_SETTING_TILE". */
  async storeFlags(flags: NonNullable<AppInit['appConfig']>): Promise<void> {
    await Promise.all(flags.map(({ name, setting }) => this.storage.set(flagKey(name), setting)));
  }

  appInit(): Promise<AppInit> {
    return this.qv.get('/helpers/appInit');
  }

  /** Fetches the keys of the hosted search. */
  async appKeys(): Promise<void> {
    const { algolia } = await this.qv.get<{ algolia: { app_id: string; search_key: string } }>('/helpers/appKeys');
    this.qv.algoliaAppId = algolia.app_id;
    this.qv.algoliaSearchKey = algolia.search_key;
  }

  /** Tells the server which build runs on this phone. */
  upsertUserVersionStore(): Promise<void> {
    return this.sendPhoneRecord('/helpers/store_user_app_version');
  }

  /** Reports that the app was started or resumed. */
  storeAppOpens(action: 'open' | 'resume'): Promise<void> {
    return this.sendPhoneRecord('/helpers/store_app_opens', { event_action: action });
  }

  async updateUserLocation(lat: number, lng: number): Promise<void> {
    if (this.platform.isDevice) await this.qv.post('/helpers/updatelocation', { lat, lng });
  }

  /** Also works while nobody is signed in. Never rejects. */
  private async sendPhoneRecord(path: string, more: Fields = {}): Promise<void> {
    if (!this.platform.isDevice) return;
    try {
      const form = { ...(await phoneRecord(this.device)), ...more };
      if (await this.qv.getAccessToken()) await this.qv.post(path, form);
      else await this.qv.postAsClient(path, form);
    } catch (error) {
      this.qv.logError(error);
    }
  }

  private setting<T>(key: string, initial?: T): SettingKey<T> {
    this.resettable.push(key);
    return this.lasting(key, initial);
  }

  /** A setting that a reset of the preferences leaves alone. */
  private lasting<T>(key: string, initial?: T): SettingKey<T> {
    this.defaults.set(key, initial);
    return key;
  }
}

/** Splits a name into words, whether it was written with underscores, blanks or capitals. */
export function flagKey(name: string): string {
  const words = name.match(/[A-Z]+(?![a-z])|[A-Z]?[a-z]+|\d+/g) ?? [];
  return ['APP', ...words].join('_').toUpperCase();
}
