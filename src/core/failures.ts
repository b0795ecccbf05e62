import { Injectable, SecurityContext, inject } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { EventBus } from '../navigation/events';
import { Overlays } from '../navigation/overlays';
import { Network } from '../platform/network';
import { Platform } from '../platform/platform';
import { ApiResponse } from './api-response';
import { buildSettings, contentBase, webHost } from './build-settings';
import { Links } from './links';
import { report } from './report';
import { Session } from './session';

/** What stands below the message of an error alert. */
export type Hint = 'help' | 'outage' | '';

const DEFAULT_MESSAGE = 'Oh no! Something has gone wrong. Please try again.';
const SEARCH_TIMEOUT = 'AlgoliaSearchRequestTimeoutError';

/** Turns every failure into a few fixed alerts and notices. */
@Injectable({ providedIn: 'root' })
export class Failures {
  private readonly overlays = inject(Overlays);
  private readonly events = inject(EventBus);
  private readonly session = inject(Session);
  private readonly links = inject(Links);
  private readonly platform = inject(Platform);
  private readonly network = inject(Network);
  private readonly sanitizer = inject(DomSanitizer);

  // Each keeps a burst of failures from stacking alerts.
  private isShowingConnectionAlert = false;
  private isShowingSlowInternet = false;
  private isShowingSearchError = false;

  /** For work in the background: the user hears of it only when the network is at fault. */
  async logError(error: unknown): Promise<void> {
    if (!error) return;
    console.error(`===== QUORVEL ERROR - VERSION ${buildSettings.appVersion} =====`);
    const network = await this.networkType();
    if (network === 'none' || (error instanceof ApiResponse && error.status === 0)) return this.showConnectionAlert(network);
    if (this.isShowingSlowInternet) console.error('isShowingSlowInternet is true');
    else if (isTimeout(error)) void this.explainTimeout(error.name);
    report(error);
  }

  /** For what the user has asked for. The server's own words come first, `message` is for failures without a reply. */
  async handleError(error: unknown, message?: string): Promise<void> {
    void this.logError(error);
    if (!(error instanceof ApiResponse)) return this.displayError(message);
    if (error.status === 0 || (await this.networkType()) === 'none') return;
    const { error_detail, outage } = error.meta;
    const html = this.sanitizer.sanitize(SecurityContext.HTML, error_detail ?? '');
    this.showError('Error', html ? element('span', { innerHTML: html }) : DEFAULT_MESSAGE, outage === undefined ? 'help' : 'outage');
    if (error.status === 401 && this.session.refuse(new URL(error.url).searchParams.get('access_token')))
      this.events.publish('user:logout');
  }

  /** The message is shown as text. Does not wait for the user. */
  displayError(message?: string, title = 'Error', hint: Hint = 'help'): void {
    void this.showError(title, message || DEFAULT_MESSAGE, hint);
  }

  displayInfo(message?: string, title = 'Error'): void {
    void this.overlays.alert({ header: title, message: message || DEFAULT_MESSAGE, choices: [{ text: 'OK' }] });
  }

  async handleErrorAlgolia(error: { message?: string; more?: string } | undefined): Promise<void> {
    void this.logError(error);
    if (this.isShowingSearchError) return;
    this.isShowingSearchError = true;
    const message = [error?.message, error?.message && error.more].filter(Boolean).join(' - ');
    await this.overlays.alert({
      header: 'Error',
      message: message || 'A unknown error has occured with search. Please try again.',
      choices: [{ text: 'OK' }],
    });
    this.isShowingSearchError = false;
  }

  private async showError(header: string, message: string | HTMLElement, hint: Hint): Promise<void> {
    const detail = element('div');
    detail.append(message);
    if (hint) detail.append(element('br'), element('br'), HINTS[hint]());
    detail.addEventListener('click', event => {
      const link = (event.target as Element).closest('a');
      if (!link) return;
      event.preventDefault();
      void this.overlays.closeTop();
      void this.links.visitURL(link.getAttribute('href') ?? '');
    });
    await this.overlays.alert({ header, detail, choices: [{ text: 'OK' }] });
  }

  private async showConnectionAlert(network: string): Promise<void> {
    if (this.isShowingConnectionAlert) return;
    this.isShowingConnectionAlert = true;
    if (network === 'none') {
      await this.overlays.alert({
        header: 'Connection',
        message: 'You do not appear to be connected to the internet. Please check your connection and try again.',
        choices: [{ text: 'OK' }],
      });
    } else {
      const message =
        network === 'wifi'
          ? `It appears we are having issues connecting to Quorvel via your WiFi Network. Please check your connection by visiting ${webHost} on your mobile browser or try again later.`
          : 'It appears we are having issues connecting to Quorvel. Please check your network connectivity and try again later.';
      await this.showError('Error', message, 'outage');
    }
    this.isShowingConnectionAlert = false;
  }

  /** Asks for a small picture elsewhere, to tell a slow network from a slow server. */
  private async explainTimeout(name: string): Promise<void> {
    this.isShowingSlowInternet = true;
    const answer = await loadPicture(`${contentBase}/verfied-venue.png?v=${Math.random()}`, 3000);
    this.isShowingSlowInternet = false;
    if (answer === 'failed') return;
    let message = 'You appear to have a very slow internet connection. Please check your connection.';
    if (answer === 'loaded') {
      message =
        name === SEARCH_TIMEOUT
          ? 'Your search request has timed out. Please try again'
          : 'Your request to Quorvel has timed out. Please check your network connection and try again.';
    }
    await this.overlays.toast({
      message,
      position: 'top',
      duration: 7000,
      cssClass: 'error-qv-warning',
      buttons: [{ text: 'Close', role: 'cancel' }],
    });
  }

  /** "none" is believed on a device only. */
  private async networkType(): Promise<string> {
    const type = await this.network.type().catch(() => 'unknown');
    return type === 'none' && !this.platform.isDevice ? 'unknown' : type;
  }
}

const isTimeout = (error: unknown): error is { name: string } =>
  ['TimeoutError', SEARCH_TIMEOUT].includes((error as { name?: string }).name ?? '');

function element<K extends keyof HTMLElementTagNameMap>(tag: K, members: Partial<HTMLElementTagNameMap[K]> = {}): HTMLElementTagNameMap[K] {
  return Object.assign(document.createElement(tag), members);
}

function hint(...parts: (string | URL)[]): HTMLElement {
  const text = element('span', { className: 'error-sub-message' });
  text.append(...parts.map(part => (part instanceof URL ? element('a', { href: part.href, textContent: part.host }) : part)));
  return text;
}

const helpSite = new URL(buildSettings.helpSite);
const statusPage = new URL(buildSettings.statusPage);
const HINTS = {
  help: () => hint('Still having problems? Let us know at ', helpSite, ' You can also check out our status page at ', statusPage),
  outage: () => hint("Check out Quorvel's status page at ", statusPage, ' for updates.'),
};

function loadPicture(address: string, limit: number): Promise<'loaded' | 'failed' | 'late'> {
  return new Promise(done => {
    const picture = element('img');
    picture.onload = () => done('loaded');
    picture.onerror = () => done('failed');
    setTimeout(() => done('late'), limit);
    picture.src = address;
  });
}
