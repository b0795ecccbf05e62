import { AfterViewInit, Component, Injector, NgZone, inject, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { ApiResponse } from '../core/api/api-response';
import { ApiService } from '../core/api/api-service';
import { Connection } from '../core/api/connection';
import { Session } from '../core/api/session';
import { UserService } from '../core/data/user-service';
import { AnalyticsService } from '../core/phone/analytics-service';
import { CacheService } from '../core/settings/cache-service';
import { SettingsService } from '../core/settings/settings-service';
import { TranslateService } from '../core/settings/translate-service';
import { EventBus, Topics } from '../navigation/events';
import { Overlays } from '../navigation/overlays';
import { PageStack } from '../navigation/page-stack';
import { Stacks } from '../navigation/stacks';
import { BrowserHistory } from '../platform/browser-history';
import { Network } from '../platform/network';
import { Platform } from '../platform/platform';
import { Splash } from '../platform/splash';
import { StatusBar } from '../platform/status-bar';
import { LinkRouter } from './link-router';
import { LoadingPage } from './loading-page';
import { recoverLostPictures } from './lost-pictures';
import { NfcCheck } from './nfc-check';
import { PhoneEvents } from './phone-events';
import { SignedInApp } from './signed-in-app';
import { ignoreStrayTaps } from './stray-taps';

const OFFLINE = 'You do not appear to have network connectivity.';

/** The root component: runs the start-up and shows either the sign-in page or the signed-in app. */
@Component({ selector: 'app-root', imports: [IonApp, PageStack], template: '<ion-app><qv-page-stack [root]="rootPage" /></ion-app>' })
export class AppRoot implements AfterViewInit {
  private readonly analyticsSvc = inject(AnalyticsService);
  private readonly app = inject(SignedInApp);
  private readonly cacheSvc = inject(CacheService);
  private readonly connection = inject(Connection);
  private readonly events = inject(EventBus);
  private readonly history = inject(BrowserHistory);
  private readonly injector = inject(Injector);
  private readonly links = inject(LinkRouter);
  private readonly network = inject(Network);
  private readonly nfc = inject(NfcCheck);
  private readonly overlays = inject(Overlays);
  private readonly phoneEvents = inject(PhoneEvents);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly session = inject(Session);
  private readonly settingsSvc = inject(SettingsService);
  private readonly splash = inject(Splash);
  private readonly stacks = inject(Stacks);
  private readonly statusBar = inject(StatusBar);
  private readonly userSvc = inject(UserService);

  protected readonly rootPage = { page: LoadingPage };
  private readonly navSub = viewChild.required(PageStack);
  private isSigningIn = false;

  constructor() {
    inject(TranslateService).use('en');
    const zone = inject(NgZone);
    recoverLostPictures(this.events, zone);
    zone.runOutsideAngular(() => {
      ignoreStrayTaps();
      import('./mouse-and-keys').then(
        ({ enableMouseAndKeys }) => enableMouseAndKeys(),
        error => this.qv.logError(error),
      );
    });
    this.events.subscribe('system:notification', target => void this.links.notificationFired(target));
    this.events.subscribe('user:login', meta => void this.onLogin(meta));
    this.events.subscribe('user:logout', () => void this.onLogout());
    this.events.subscribe('system:settings', () => void this.stacks.active?.push('LocationSettingsPage'));
    this.events.subscribe('info:popup', ({ page }) => this.popupNav(page));
  }

  ngAfterViewInit(): void {
    this.stacks.main = this.navSub();
    void this.platform.ready().then(() => this.onPlatformReady());
  }

  private async onPlatformReady(): Promise<void> {
    // If the app was killed while the rating prompt was open, this flag would keep the back button disabled.
    const rateFlagCleared = this.settingsSvc.local(this.settingsSvc.APP_RATE_OPEN, false).catch(error => this.qv.logError(error));
    if (this.platform.isDevice) void rateFlagCleared.then(() => this.setupPhone());
    else this.setupBrowser();
    try {
      const [token, isOffline] = await Promise.all([this.qv.getAccessToken(), this.isOffline()]);
      if (isOffline && !(await this.qv.getUser())) {
        // Send no requests: each would only raise the same alert again.
        this.qv.handleError(undefined, OFFLINE);
        return await this.showLogin();
      }
      void this.settingsSvc.storeAppOpens('open');
      if (token) await this.app.load(this.navSub(), false);
      else await this.showLogin();
    } catch (error) {
      // In a browser that cannot reach the server, stay on the current page: only a reload helps.
      if (this.platform.isDevice || !(error instanceof ApiResponse && error.status === 0)) await this.showLogin();
    }
  }

  private setupBrowser(): void {
    this.network.onChange(isConnected => (isConnected ? this.connection.foundNetwork() : this.events.publish('system:network-bad')));
    this.platform.onBack(() => void this.qv.goBack());
    // Without a reload, what the services remember of the user would stay, and clearing the stores could sign out the next one.
    this.session.onEndElsewhere(() => location.reload());
    this.history.start({ back: () => this.platform.pressBack(), newAddress: () => void this.links.openAddress() });
  }

  private async setupPhone(): Promise<void> {
    void this.nfc.setupNFC();
    this.links.setupSimpleDeeplink();
    void this.statusBar.colour('#000000');
    if (this.platform.isAndroid) {
      void this.splash.hide();
      this.platform.onBack(() => void this.qv.goBack());
    } else setTimeout(() => void this.splash.hide(), 150);
    this.phoneEvents.start();
    await this.analyticsSvc._initGoogleAnalytics();
    await this.analyticsSvc._initFlurryAnalytics();
  }

  private async onLogin({ addsocial }: Topics['user:login']): Promise<void> {
    // Otherwise the sign-in form would show behind the intro, and until the user's record has loaded.
    void this.navSub().show(this.rootPage);
    this.isSigningIn = false;
    try {
      await this.app.load(this.navSub(), true);
    } catch {
      return this.showLogin(); // the user has been told why
    }
    if (!addsocial) return;
    const { socialType, socialToken, accountId, accountName } = addsocial;
    this.userSvc
      .addSocial(socialType, socialToken, accountId, accountName)
      .catch(error => this.qv.handleError(error, "Could not add the user's social account"));
  }

  /** Clears the token and shows the sign-in page, even if single steps fail. */
  private async onLogout(): Promise<void> {
    const { CHECKIN_WARNING, SEARCH_WARNING, HAS_CHECKED_IN_BEFORE, DISABLE_APP_RATE } = this.settingsSvc;
    const lasting = [CHECKIN_WARNING, SEARCH_WARNING, HAS_CHECKED_IN_BEFORE, DISABLE_APP_RATE];
    const log = (error: unknown) => this.qv.logError(error);
    const values = await this.settingsSvc.localMulti(...lasting).catch(log);
    await this.qv.clear().catch(log);
    await this.cacheSvc.forgetUser().catch(log);
    if (this.platform.isDevice) await this.leaveFacebook().catch(log);
    this.analyticsSvc._collectUserId(undefined);
    await this.overlays.closeModals().catch(log);
    for (const [index, key] of lasting.entries()) await this.settingsSvc.local(key, values?.[index]).catch(log);
    await this.showLogin();
  }

  /** Or the next user would be taken for this one's Facebook account. */
  private async leaveFacebook(): Promise<void> {
    const { Facebook } = await import('../platform/facebook');
    await this.injector.get(Facebook).logout();
  }

  private popupNav(page: string): void {
    const stack = this.stacks.active;
    if (page === 'account') void stack?.push('EditProfilePage', { backButtonTitle: true });
    if (page === 'password') void stack?.push('ChangePasswordPage', { backButtonTitle: true });
    if (page === 'username') void stack?.push('ChangeUsernamePage', { backButtonTitle: true });
  }

  /** Shows the page only once: a rejected token at start-up also triggers a sign-out, and a second call would lose what was typed. */
  private async showLogin(): Promise<void> {
    if (this.isSigningIn) return;
    this.isSigningIn = true;
    // Without this page the user can do nothing, so its code is fetched until it arrives.
    while (!(await this.navSub().setRoot('LoginPage'))) await new Promise(done => setTimeout(done, 5000));
    this.stacks.main = this.navSub();
  }

  private async isOffline(): Promise<boolean> {
    return this.platform.isDevice && (await this.network.type()) === 'none';
  }
}
