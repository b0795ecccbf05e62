/*
 * Builds cards of labelled actions that NotificationSettingsPage shows when it does not run on a
 * phone. The rows feed made-up input to the services that handle the real thing: messages to
 * PushService, tag addresses to ApiService, page names with params to PageStack. Creating the
 * panel runs none of them; each waits until its row's `run` is called.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { PushService } from '../../core/phone/push-service';
import { SettingsService } from '../../core/settings/settings-service';
import { EventBus } from '../../navigation/events';
import { PageStack } from '../../navigation/page-stack';

// Records of the local service's sample data.
const bid = 5027;
/**
 * These ids have to match records in the sample data, or the rows ask for something that the local
 * service does not have.
 */
const brewery_id = 101;
const checkin_id = 2317;
const venue_id = 301;
const username = 'miraholt';
const busyUser = 'gusferrante';

/** The developer's rows in a browser: they try what pushes, tags and the phone's own events do, without a phone. */
@Injectable()
export class TestPanel {
  private readonly events = inject(EventBus);
  private readonly pushSvc = inject(PushService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);

  /**
   * The private methods and injected services are reached through arrow functions, so `this` stays
   * the panel when a row is run on its own.
   */
  readonly cards = [
    card('Notifications Test', {
      'In-App Notification (Notice)': () => this.receivePush({ pushType: 'badgenotice', action_id: 'https://example.com/' }),
      'In-App Notification (Friend)': () => this.receivePush({ pushType: 'friend' }),
      'In-App Notification (Venue)': () => this.receivePush({ pushType: 'venue' }),
      'In-App Notification (Other)': () => this.receivePush({ pushType: 'detail' }),
      // The shorthand makes { venue: { venue_id: 301 } }, the same nesting that VenuePage's
      // address path 'venue.venue_id' names in the page table.
      Venue: () => this.stack.push('VenuePage', { venue: { venue_id } }),
      'Venue (Menu)': () => this.stack.push('VenuePage', { venue: { venue_id }, menu: true }),
      Beer: () => this.stack.push('BeerPage', { beer: { bid } }),
      Brewery: () => this.stack.push('BreweryPage', { brewery: { brewery_id } }),
      'Fake Beer': () => this.stack.push('BeerPage', { beer: { bid: 5002 } }),
      'Fake Brewery': () => this.stack.push('BreweryPage', { brewery: { brewery_id: 103 } }),
      // Here the id is a param by itself, not a field of a record, as in the page table's
      // 'checkin_id'.
      Checkin: () => this.stack.push('CheckinDetailPage', { checkin_id }),
      'Checkin Focus Comment': () => this.stack.push('CheckinDetailPage', { checkin_id, focusComment: true }),
      'Brewery Toast': () => this.stack.push('CheckinDetailPage', { checkin_id: 1886 }),
      Profile: () => this.stack.push('ProfilePage', { username }),
      'NFC (Brewery Claimed)': () => this.readTag('vesperrow'),
      'NFC (Beer)': () => this.readTag(`b/lantern-hill-pale-ale/${bid}`),
      'NFC (Beer Short)': () => this.readTag(`beer/${bid}`),
      'NFC (Venue Short)': () => this.readTag(`venue/${venue_id}`),
      'NFC (Brewery Short)': () => this.readTag(`brewery/${brewery_id}`),
      'NFC (User)': () => this.readTag(`user/${username}`),
      'NFC (Venue)': () => this.readTag(`v/quay-barrel/${venue_id}`),
      'NFC (Brewery)': () => this.readTag('w/drumlin-beerworks/102'),
      'NFC (Landing Page)': () => this.readTag('wheatweek'),
      'High Checkin User': () => this.stack.push('ProfilePage', { username: busyUser }),
      'High Checkin Badges': () => this.stack.push('BadgesPage', { username: busyUser }),
      'Event List': () => this.stack.push('VenueEventsPage', { venue: { venue_id } }),
      'Event Detail': () => this.stack.push('EventDetailPage', { event_id: 802 }),
      // The wish list goes by is_wish_list 1 with list_id 0, so it needs the username to say whose
      // it is. The row after it has a list id of its own, 1046, and passes no username.
      Wishlist: () => this.stack.push('CustomListDetailPage', { customList: { list_id: 0, is_wish_list: 1 }, username }),
      'Custom List': () => this.stack.push('CustomListDetailPage', { customList: { list_id: 1046, is_wish_list: 0 } }),
    }),
    card('Photo Test', { 'Check Photo Editor': () => this.checkPhotoEditor() }),
    card('Data Clearing', {
      'Suggest Venue Banner': () => this.settingsSvc.local(this.settingsSvc.SUGGEST_VERIFIED_VENUE, true),
      'Clear All Data': () => this.clearAllData(),
    }),
    card('Resume Test', { 'Fire Resume Event': () => this.events.publish('feed:update:resume') }),
    card('Android Back Button Test', { 'Back Button': () => this.qv.goBack() }),
  ];

  /** A message in the form that iOS delivers. */
  private receivePush(extras: { pushType: string; action_id?: string }): void {
    // `foreground: true` presents the message as one that arrives while the app is open.
    this.pushSvc.handlePushAlert({ title: 'Fake Title', additionalData: { foreground: true, extras } });
  }

  private readTag(path: string): Promise<void> {
    // `path` has no leading slash, as one is added here: "beer/5027" becomes the web site's
    // address followed by "/beer/5027".
    return this.qv.handleOtherCodes(`${buildSettings.webSite}/${path}`);
  }

  private async checkPhotoEditor(): Promise<void> {
    // With the key alone local() reads a value; with a second argument, as in 'Suggest Venue
    // Banner', it stores one.
    const isEnabled = await this.settingsSvc.local(this.settingsSvc.USE_PHOTO_EDITOR);
    alert(isEnabled ? 'Photo Editor is Enabled' : 'Photo Editor is Disabled');
  }

  private async clearAllData(): Promise<void> {
    // The logout is announced only after clearing has finished, so listeners do not start while
    // old data is still being removed. If clearing fails, no logout follows.
    await this.qv.clear();
    this.events.publish('user:logout');
  }
}

/**
 * Actions may be synchronous or return a promise; whoever calls `run` gets that result and has to
 * deal with a failure.
 */
function card(heading: string, actions: Record<string, () => unknown>) {
  // Rows keep the order in which the labels are written. A label that is a whole number, such as
  // "2", would jump to the front, because JavaScript lists such keys first.
  return { heading, rows: Object.entries(actions).map(([label, run]) => ({ label, run })) };
}
