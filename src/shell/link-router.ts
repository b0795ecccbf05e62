import { Injectable, inject } from '@angular/core';
import { ApiResponse } from '../core/api/api-response';
import { ApiService } from '../core/api/api-service';
import { buildSettings } from '../core/build-settings';
import { SettingsService } from '../core/settings/settings-service';
import { DeepLinkTarget, EventBus } from '../navigation/events';
import { readAddress } from '../navigation/page-address';
import { PageStack } from '../navigation/page-stack';
import { PAGE_TABLE, PageName } from '../navigation/page-types';
import { Stacks } from '../navigation/stacks';
import { Tab } from '../navigation/tabs';
import { BrowserHistory } from '../platform/browser-history';
import { Platform } from '../platform/platform';
import { readDeepLink } from './deep-link';

/** An address selects the tab of these pages instead of opening a second copy. */
const tabOfPage: Partial<Record<PageName, number>> = { MapPage: Tab.Maps, InboxPage: Tab.Inbox };

/** Opens the pages that push notifications, links, shortcuts, NFC tags and scanned codes point to. */
@Injectable({ providedIn: 'root' })
export class LinkRouter {
  private readonly events = inject(EventBus);
  private readonly history = inject(BrowserHistory);
  private readonly pageTable = inject(PAGE_TABLE);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stacks = inject(Stacks);

  /** True once the tabs have been shown. Until then only the latest link is queued. */
  private appReady = false;
  /** The target of a push notification, shortcut or tag that arrived before the tabs were shown. */
  private earlyTarget?: DeepLinkTarget;

  async notificationFired(target: DeepLinkTarget): Promise<void> {
    try {
      if (!(await this.qv.getAccessToken())) return;
    } catch (error) {
      if (!(error instanceof ApiResponse && error.status === 0)) this.qv.logError(error);
      return;
    }
    // While somebody signs in again, there are no tabs either.
    if (this.stacks.tab === undefined) return void (this.earlyTarget = target);
    // If the user chooses to keep an unsent form open, the link is dropped.
    if (!(await this.qv.lowerAllModals())) return;
    if (target.pageType) this.qv.trackEventView(`deeplink:${target.pageType}`);
    await this.open(target);
  }

  setupSimpleDeeplink(): void {
    this.platform.onOpenUrl(url => {
      if (this.appReady) this.routeDeepLink(url);
      else this.settingsSvc.local(this.settingsSvc.LAST_DEEPLINK, url).catch(error => this.qv.logError(error));
    });
  }

  async fireQueuedDeeplink(): Promise<void> {
    this.appReady = true;
    if (this.earlyTarget) void this.notificationFired(this.earlyTarget);
    this.earlyTarget = undefined;
    const { LAST_DEEPLINK } = this.settingsSvc;
    const url = await this.settingsSvc.local(LAST_DEEPLINK);
    if (!url) return;
    try {
      await this.settingsSvc.local(LAST_DEEPLINK, '');
    } catch (error) {
      return this.qv.logError(error);
    }
    this.routeDeepLink(url);
  }

  /** Opens the page named in the browser's URL, once. While nobody is signed in, the URL is left as it is. */
  async openAddress(): Promise<void> {
    if (this.stacks.tab === undefined) return;
    const address = readAddress(this.history.takeAddress(), this.pageTable);
    if (!address || !(await this.qv.lowerAllModals())) return;
    const tab = tabOfPage[address.name];
    if (tab !== undefined) return this.events.publish('tab:change', tab);
    // The table's types have matched each page with what its address gives.
    const stack = this.stacks.active as { push(name: PageName, params?: object): Promise<boolean> };
    await stack.push(address.name, address.params);
  }

  private routeDeepLink(url: string): void {
    // Facebook returns here after sharing. The page that started it handles the link, and open modals stay.
    if (url.includes(`fb${buildSettings.facebookAppId}://`)) this.events.publish('fb:share', url);
    else void this.notificationFired(readDeepLink(url) ?? { pageType: '', actionId: '' });
  }

  private async open({ pageType, actionId }: DeepLinkTarget): Promise<void> {
    const stack = this.stacks.active as PageStack;
    // While it opens another page, it would ignore this one.
    await stack.opened;
    const venue = { venue_id: actionId };
    switch (pageType) {
      case 'profile':
        return void stack.push('ProfilePage', { username: actionId });
      case 'brewery':
        return void stack.push('BreweryPage', { brewery: { brewery_id: actionId } });
      case 'venue':
      case 'venuemenu':
      case 'venueuber':
        return void stack.push('VenuePage', { venue });
      case 'venuemenuview':
        return void stack.push('VenuePage', { venue, menu: true });
      case 'beer':
        return void stack.push('BeerPage', { beer: { bid: actionId } });
      case 'wishlist':
        return void stack.push('CustomListDetailPage', { customList: { list_id: 0, is_wish_list: 1 }, username: actionId });
      case 'customlist':
        return void stack.push('CustomListDetailPage', { customList: { list_id: actionId, is_wish_list: 0 } });
      case 'eventview':
        return void stack.push('EventDetailPage', { event_id: actionId });
      case 'eventlist':
        return void stack.push('VenueEventsPage', { venue });
      case 'detail':
      case 'checkin':
        return void stack.push('CheckinDetailPage', { checkin_id: actionId });
      case 'detail-comment':
        return void stack.push('CheckinDetailPage', { checkin_id: actionId, focusComment: true });
      case 'search':
        return this.openDiscover('discover:focus');
      case 'scan':
        return this.openDiscover('discover:scan');
      case 'map':
        return this.events.publish('tab:change', Tab.Maps);
      case 'inbox':
        // No count has come with a push that was opened. Without one, the inbox would not look for what is new.
        this.events.publish('tab:notifications', 1);
        return this.events.publish('tab:change', Tab.Inbox);
    }
  }

  private openDiscover(topic: 'discover:focus' | 'discover:scan'): void {
    this.events.publish('tab:change', Tab.Discover);
    setTimeout(async () => {
      // When the tab is selected for the first time, its page is still loading.
      await this.stacks.main?.ready;
      this.events.publish(topic);
    }, 50);
  }
}
