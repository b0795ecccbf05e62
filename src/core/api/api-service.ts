import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { Stacks } from '../../navigation/stacks';
import { Tab } from '../../navigation/tabs';
import { Platform } from '../../platform/platform';
import { buildSettings } from '../build-settings';
import { formatDate } from '../dates';
import { Codes } from '../links/codes';
import { Links } from '../links/links';
import { AnalyticsService } from '../phone/analytics-service';
import { User, UserDetails } from '../records';
import { StorageService } from '../settings/storage-service';
import { Alerts, DEFAULT_MESSAGE, Hint } from './alerts';
import { ApiResponse } from './api-response';
import { Failures, OnFailure } from './failures';
import { Fields } from './paths';
import { ApiRequestOptions, Requests } from './requests';
import { Session, SessionEnded } from './session';

/**
 * The facade that pages and services inject as `qv`: requests, session, errors, links and analytics.
 *
 * `get` and `post` return the `response` field of the body, and reject when there is no response.
 *
 *     const { beer } = await this.qv.get<{ beer: Beer }>(apiPath('/beer/info', bid));
 *     await this.qv.post('/account/changepassword', { old_password, new_password });
 *
 * Build queries with `withQuery`, and put ids into paths only with `apiPath`.
 */
@Injectable({ providedIn: 'root' })
export class ApiService {
  private readonly requests = inject(Requests);
  private readonly session = inject(Session);
  private readonly failures = inject(Failures);
  private readonly alerts = inject(Alerts);
  private readonly links = inject(Links);
  private readonly codes = inject(Codes);
  private readonly analyticsSvc = inject(AnalyticsService);
  private readonly overlays = inject(Overlays);
  private readonly stacks = inject(Stacks);
  private readonly events = inject(EventBus);
  private readonly storage = inject(StorageService);
  private readonly platform = inject(Platform);

  readonly appVersion = buildSettings.appVersion;
  /** Keys of the hosted search. The server sends current values after start-up. */
  algoliaAppId = buildSettings.searchAppId;
  algoliaSearchKey = buildSettings.searchKey;

  /** The shared loading overlay. Prefer `attempt`, which also shows errors. */
  readonly loading = this.overlays.loading;

  // Requests

  get<R>(url: string): Promise<R> {
    return this.requests.get<R>(url);
  }

  post<R>(url: string, form?: Fields): Promise<R> {
    return this.requests.post<R>(url, form);
  }

  /** For a change whose response need not say anything. Rejects when there is none. */
  change(url: string, form: Fields): Promise<void> {
    return this.requests.change(url, form);
  }

  getAsClient<R>(url: string): Promise<R> {
    return this.requests.getAsClient<R>(url);
  }

  postAsClient<R>(url: string, form?: Fields): Promise<R> {
    return this.requests.postAsClient<R>(url, form);
  }

  request<R>(url: string, options?: ApiRequestOptions): Promise<ApiResponse<R> | null> {
    return this.requests.request<R>(url, options);
  }

  /** The short address is `domain`, "/" and the tag. */
  shortenUrl(url?: string, listId?: number | string): Promise<{ domain: string; data: { tag: string } }> {
    return this.requests.post('/helpers/shorten', { url, listId });
  }

  ping(): Promise<boolean> {
    return this.requests.ping();
  }

  // Session

  getAccessToken(): Promise<string | undefined> {
    return this.session.getAccessToken();
  }

  setAccessToken(token: string): Promise<void> {
    return this.session.setAccessToken(token);
  }

  getUser(): Promise<UserDetails | null> {
    return this.session.getUser();
  }

  setUser<U extends Pick<User, 'uid' | 'user_name'>>(user: U): Promise<U> {
    return this.session.setUser(user);
  }

  /** A number is compared as id, a text as user name. */
  isAuthedUser(user: number | string): Promise<boolean> {
    return this.session.isAuthedUser(user);
  }

  clear(): Promise<void> {
    return this.session.clear();
  }

  // Errors and alerts

  logError(error?: unknown): void {
    void this.failures.logError(error);
  }

  handleError(error?: unknown, message?: string): void {
    void this.failures.handleError(error, message);
  }

  /** Like `handleError`, for work that goes on when the user has dismissed the alert. */
  explainFirst(error: unknown, message: string): Promise<void> {
    return this.loading.pausedFor(() => this.failures.handleError(error, message));
  }

  handleFailure(error: unknown, failure?: OnFailure): void {
    if (error instanceof SessionEnded) return;
    if (typeof failure === 'function') failure(error);
    else this.handleError(error, failure);
  }

  /** Does work that the user waits for, behind the loading overlay. After a failure the user is told, and the result is undefined. */
  async attempt<T>(work: () => Promise<T>, failure?: OnFailure, message?: string): Promise<T | undefined> {
    try {
      return await this.loading.during(work, message);
    } catch (error) {
      this.handleFailure(error, failure);
      return undefined;
    }
  }

  handleErrorAlgolia(error?: { message?: string; more?: string }): void {
    void this.failures.handleErrorAlgolia(error);
  }

  /** Does not wait until the alert is dismissed. */
  async displayError(message?: string, title = 'Error', hint: Hint = 'help'): Promise<void> {
    void this.alerts.error(title, message || DEFAULT_MESSAGE, hint);
  }

  /** Does not wait until the alert is dismissed. */
  async displayInfo(message?: string, title = 'Error'): Promise<void> {
    void this.alerts.inform(title, message || DEFAULT_MESSAGE);
  }

  /** Does not wait until the alert is dismissed. */
  async alert(title: string, message: string, buttonText?: string): Promise<void> {
    void this.alerts.inform(title, message, buttonText);
  }

  confirm(title: string, message: string, confirmText = 'OK', cancelText = 'Cancel'): Promise<boolean> {
    return this.alerts.confirm(title, message, { text: confirmText, value: true }, cancelText);
  }

  confirmDelete(title: string, message: string): Promise<boolean> {
    return this.alerts.confirm(title, message, { text: 'Delete', value: true, destructive: true }, 'Cancel');
  }

  async geolocationWarning(): Promise<void> {
    const answer = await this.overlays.alert({
      header: 'Location',
      subHeader: 'You have disabled Quorvel from accessing your location. Tap the Settings button below and toggle on "Enable Location"',
      choices: [{ text: 'Not Now' }, { text: 'Settings', value: true }],
    });
    if (answer) this.events.publish('system:settings');
  }

  // Links, scanned codes and the back button

  visitURL(url: string): Promise<void> {
    return this.links.visitURL(url);
  }

  handleOtherCodes(code: string): Promise<void> {
    return this.codes.open(code);
  }

  handleNfcData(text: string): Promise<void> {
    return this.codes.openTag(text);
  }

  addNfcListener(): void {
    this.codes.listenForTags();
  }

  /** The back button of Android or of the browser. */
  async goBack(): Promise<void> {
    // The key of `SettingsService.APP_RATE_OPEN`. That service injects this one, so it cannot be injected here.
    const isRating = await this.storage.get<boolean>('appRateOpenV2').catch(error => this.logError(error));
    if (isRating || (await this.overlays.back())) return;
    const { tab } = this.stacks;
    // Before the sign-in there are no tabs.
    if (tab === Tab.Discover || tab === undefined) await this.platform.exitApp();
    else this.events.publish('tab:change', Tab.Discover);
  }

  /** Closes only the topmost overlay. Returns false when its page refuses to close. */
  lowerAllModals(): Promise<boolean> {
    return this.overlays.closeTop();
  }

  // Analytics

  trackPage(name: string): void {
    this.analyticsSvc.trackPage(name);
  }

  trackEventView(event: string, category?: string): void {
    this.analyticsSvc.trackEvent(event, category);
  }

  trackLocation(latitude: number, longitude: number): void {
    this.analyticsSvc.setFlurryLocation(latitude, longitude);
  }

  // Dates

  formatDate(date: Date | string, pattern: string): string {
    return formatDate(date, pattern);
  }

  /** The name of the phone's time zone, as in "Central European Standard Time". */
  timezone(): string {
    const today = new Date();
    const text = new Date(today.getFullYear(), 0, today.getDate()).toString();
    return /\((.*)\)/.exec(text)?.[1] ?? text.split(' ').at(-1)!;
  }
}
