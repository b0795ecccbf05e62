import { Injectable, Injector, inject } from '@angular/core';
import { isRefusal, isSignedOut } from '../core/api/api-response';
import { ApiService } from '../core/api/api-service';
import { Connection } from '../core/api/connection';
import { describe, report } from '../core/api/report';
import { Session, SessionEnded } from '../core/api/session';
import { CheckinService } from '../core/data/checkin-service';
import { UserService } from '../core/data/user-service';
import { AnalyticsService } from '../core/phone/analytics-service';
import { PushService } from '../core/phone/push-service';
import { Formats } from '../core/settings/formats';
import { SettingsService } from '../core/settings/settings-service';
import { EventBus } from '../navigation/events';
import { Overlays } from '../navigation/overlays';
import { PageLoader } from '../navigation/page-loader';
import { PageStack } from '../navigation/page-stack';
import { Stacks } from '../navigation/stacks';
import { Platform } from '../platform/platform';
import { BAR_COLOUR, StatusBar } from '../platform/status-bar';
import { Intro } from './intro';
import { LinkRouter } from './link-router';
import { MainTabsPage, TabsStart } from './main-tabs-page';
import { ServerSettings } from './server-settings';

/** Starts the signed-in app: shows the tabs at once, and loads the user, server settings and messages alongside. */
@Injectable({ providedIn: 'root' })
export class SignedInApp {
  private readonly analyticsSvc = inject(AnalyticsService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly connection = inject(Connection);
  private readonly events = inject(EventBus);
  private readonly formats = inject(Formats);
  private readonly injector = inject(Injector);
  private readonly intro = inject(Intro);
  private readonly links = inject(LinkRouter);
  private readonly loader = inject(PageLoader);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly pushSvc = inject(PushService);
  private readonly qv = inject(ApiService);
  private readonly serverSettings = inject(ServerSettings);
  private readonly session = inject(Session);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stacks = inject(Stacks);
  private readonly statusBar = inject(StatusBar);
  private readonly userSvc = inject(UserService);

  /** Rejects when the account cannot be authorized, after showing the user the error. */
  async load(root: PageStack, isLogin: boolean): Promise<void> {
    const log = (error: unknown) => this.qv.logError(error);
    void this.settingsSvc.upsertUserVersionStore();
    const whenUser = this.loadUser();
    whenUser.catch(() => undefined); // avoids an unhandled rejection; handled below
    void this.serverSettings.setupAppInit();
    void this.connection.insist(() => this.settingsSvc.appKeys(), log);

    const flags = await this.intro.check();
    if (flags) await this.intro.show(flags);
    const [start] = await Promise.all([this.start(), this.formats.ready]);
    try {
      if (isLogin) await whenUser.catch(error => this.loadUserLater(root, error));
      await root.show({ page: MainTabsPage, params: start });
      if (start.selectedPage === 'ActivityPage') this.events.publish('feed:update:resume');
      void this.followLinks();
      if (!isLogin && !(await this.qv.getUser())) await whenUser;
      // The app works with the stored record. But a session that has ended is told before anything is written in vain.
      whenUser.catch(error => (isSignedOut(error) ? this.qv.handleError(error) : report(`Could not refresh user. ${describe(error)}`)));
      if (this.platform.isDevice) {
        void this.statusBar.colour(BAR_COLOUR);
        void this.pushSvc.initAppShortcuts();
      }
    } catch (error) {
      this.qv.handleError(error, 'Your account could not be authorized');
      throw error;
    }
    this.tellLostPhotos().catch(log);
    void this.connection.insist(async () => {
      // Preload after this response: by then the first page has its data too.
      const messages = await this.userSvc.getAccountMessages().finally(() => this.loader.preload());
      void this.showMessages(messages);
    }, log);
  }

  private async loadUser(): Promise<void> {
    const user = await this.userSvc.info(undefined, 'true');
    this.analyticsSvc._collectUserId(String(user.uid));
    await this.qv.setUser(user);
  }

  /** The password was accepted: without a network the user waits for it, and not at an empty form. */
  private async loadUserLater(root: PageStack, error: unknown): Promise<void> {
    if (isRefusal(error) || error instanceof SessionEnded) throw error;
    const isConnected = new Promise<void>(done => {
      const end = this.events.subscribe('system:connection-ok', () => {
        end();
        done();
      });
    });
    // In a browser the page's code needs the network too.
    while (!(await root.setRoot('NoConnectionPage'))) await new Promise(done => setTimeout(done, 5000));
    await isConnected;
    await this.loadUser().catch(again => this.loadUserLater(root, again));
  }

  /** A page that fails to open is no reason to send the user back to the sign-in. */
  private async followLinks(): Promise<void> {
    try {
      await this.links.fireQueuedDeeplink();
      if (!this.platform.isDevice) await this.links.openAddress();
    } catch (error) {
      this.qv.logError(error);
    }
  }

  /** Chooses the first tab. If that is the feed, its request starts now, while the tabs are still being created. */
  private async start(): Promise<TabsStart> {
    const toSearch = await this.settingsSvc.local(this.settingsSvc.DEFAULT_LOAD_TO_SEARCH).catch(error => {
      this.qv.logError(error);
      return true;
    });
    if (toSearch) return { selectedPage: 'DiscoverPage' };
    const newest = this.checkinSvc.friends(10);
    newest.catch(() => undefined); // the feed reports the failure
    return { selectedPage: 'ActivityPage', newest };
  }

  /** Their uploads ended with the app. */
  private async tellLostPhotos(): Promise<void> {
    const lost = await this.settingsSvc.local(this.settingsSvc.WAITING_PHOTOS);
    if (!lost.length) return;
    const { PhotoUploads } = await import('../components/checkin/photo-uploads');
    await this.connection.insist(
      () => this.injector.get(PhotoUploads).tellLost(lost),
      error => this.qv.logError(error),
    );
  }

  /** Shows an account message or, if there is none, possibly the rating prompt. */
  private async showMessages({ count, items }: Awaited<ReturnType<UserService['getAccountMessages']>>): Promise<void> {
    try {
      await this.session.during(() => this.whenFree());
      // Its code is no part of the first page.
      const { AppRateService } = await import('./app-rate-service');
      await this.injector.get(AppRateService).promptRating(!count);
      if (!count) return;
      const answer = await this.overlays.modal('InfoPopupPage', { payload: items[0] }, { cssClass: 'inset-message' });
      if (!answer) await this.userSvc.hideAccountMessage(items[0].message_id, 'backbutton');
    } catch (error) {
      this.qv.logError(error);
    }
  }

  /** With a network that came late, the user may be in the middle of a form. */
  private async whenFree(): Promise<void> {
    while (this.stacks.modals.length || document.activeElement?.matches('input, textarea'))
      await new Promise(done => setTimeout(done, 1000));
  }
}
