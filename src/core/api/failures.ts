/*
 * Turns failures into log lines and alerts, choosing by the kind of error and the state of the
 * network. Background work enters through logError, user actions through handleError and searches
 * through handleErrorAlgolia; the latter two also go through logError, which alone explains a
 * missing connection or a timeout. The three kinds of alert in `running` pass through one gate, so
 * that a second failure of the same kind does not open another. A 401 response can also end the
 * session by an event.
 */
import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { Network } from '../../platform/network';
import { buildSettings, contentBase, webHost } from '../build-settings';
import { Alerts, DEFAULT_MESSAGE } from './alerts';
import { ApiResponse } from './api-response';
import { report } from './report';
import { Session, SessionEnded } from './session';

/** The error message to show the user, or a function that handles the error itself. */
export type OnFailure = string | ((error: unknown) => void);

const SEARCH_TIMEOUT = 'AlgoliaSearchRequestTimeoutError';

/** Decides which alert, if any, the user sees for an error. */
@Injectable({ providedIn: 'root' })
export class Failures {
  private readonly alerts = inject(Alerts);
  private readonly events = inject(EventBus);
  private readonly session = inject(Session);
  private readonly network = inject(Network);

  /** The kinds of alert that are open or opening, so that a burst of failures does not stack them. */
  private readonly running = new Set<'connection' | 'timeout' | 'search'>();

  /** For background work: the user sees an alert only for network problems. */
  async logError(error: unknown): Promise<void> {
    if (!error || error instanceof SessionEnded) return;
    console.error(`===== QUORVEL ERROR - VERSION ${buildSettings.appVersion} =====`);
    const network = await this.network.type();
    // Returns before the report below. A status of 0 counts as a connection problem even when the
    // phone says "wifi"; that value then selects the wording.
    if (network === 'none' || hasNoResponse(error)) return this.once('connection', () => this.explainConnection(network));
    // While one timeout is being explained, further errors start no second probe, but they still
    // reach the report.
    if (this.running.has('timeout')) console.error('isShowingSlowInternet is true');
    else if (isTimeout(error)) void this.once('timeout', () => this.explainTimeout(error.name));
    report(error);
  }

  /** For actions of the user. Shows the server's error message if there is one, else `message`. Resolves when that is dismissed. */
  async handleError(error: unknown, message?: string): Promise<void> {
    if (error instanceof SessionEnded) return;
    // Both run side by side and share the work: for an ApiResponse with status 0, or while
    // offline, `tell` stays silent and logError shows the connection alert.
    await Promise.all([this.logError(error), this.tell(error, message)]);
  }

  private async tell(error: unknown, message?: string): Promise<void> {
    if (!(error instanceof ApiResponse)) return this.alerts.error('Error', message || DEFAULT_MESSAGE, 'help');
    if (hasNoResponse(error) || (await this.network.type()) === 'none') return;
    const { error_detail, outage } = error.meta;
    // The alert is opened first and its promise awaited last, so a logout does not wait until the
    // user has read the message.
    const whenRead = this.alerts.serverError(error_detail || DEFAULT_MESSAGE, outage === undefined ? 'help' : 'outage');
    // Passes on the token that the failed request carried, read from its URL, or null if it had
    // none. Logout is published only if the session answers true.
    if (error.status === 401 && this.session.refuse(new URL(error.url).searchParams.get('access_token')))
      this.events.publish('user:logout');
    return whenRead;
  }

  async handleErrorAlgolia(error?: { message?: string; more?: string }): Promise<void> {
    void this.logError(error);
    if (hasNoResponse(error) || (await this.network.type()) === 'none') return;
    // "A" with more "B" gives "A - B". Without a message, `more` is dropped and the general text
    // below is shown.
    const message = error?.message && error.more ? `${error.message} - ${error.more}` : error?.message;
    await this.once('search', () => this.alerts.inform('Error', message || 'An unknown error has occurred with search. Please try again.'));
  }

  private async once(what: 'connection' | 'timeout' | 'search', show: () => Promise<void>): Promise<void> {
    // A repeated call resolves at once; it does not wait for the alert that is already open.
    if (this.running.has(what)) return;
    this.running.add(what);
    // Frees the kind even when `show` rejects; otherwise that alert could not appear again while
    // the app runs.
    await show().finally(() => this.running.delete(what));
  }

  private explainConnection(network: string): Promise<void> {
    if (network === 'none') {
      return this.alerts.inform(
        'Connection',
        'You do not appear to be connected to the internet. Please check your connection and try again.',
      );
    }
    return this.alerts.error(
      'Error',
      network === 'wifi'
        ? `It appears we are having issues connecting to Quorvel via your WiFi Network. Please check your connection by visiting ${webHost} on your mobile browser or try again later.`
        : 'It appears we are having issues connecting to Quorvel. Please check your network connectivity and try again later.',
      'outage',
    );
  }

  /** Loads a small picture from another host, to tell a slow network from a slow server. */
  private async explainTimeout(name: string): Promise<void> {
    // The random query keeps a cached picture from answering. A picture within 3 seconds means
    // that the network works, so the request itself is blamed; "late" blames the connection, and
    // "failed" shows nothing.
    const answer = await loadPicture(`${contentBase}/verfied-venue.png?v=${Math.random()}`, 3000);
    if (answer === 'loaded' && name === SEARCH_TIMEOUT) void this.alerts.notice('Your search request has timed out. Please try again');
    else if (answer === 'loaded')
      void this.alerts.notice('Your request to Quorvel has timed out. Please check your network connection and try again.');
    else if (answer === 'late')
      void this.alerts.notice('You appear to have a very slow internet connection. Please check your connection.');
  }
}

const hasNoResponse = (error: unknown): boolean => error instanceof ApiResponse && error.status === 0;

/**
 * Goes by name, since the two timeouts share no class here. Null would throw, but logError has
 * already returned for it.
 */
const isTimeout = (error: unknown): error is Error => ['TimeoutError', SEARCH_TIMEOUT].includes((error as Partial<Error>).name ?? '');

/**
 * The first outcome settles the promise and later ones change nothing: a picture that arrives
 * after the limit still counts as "late".
 */
function loadPicture(address: string, limit: number): Promise<'loaded' | 'failed' | 'late'> {
  return new Promise(done => {
    const picture = new Image();
    picture.onload = () => done('loaded');
    picture.onerror = () => done('failed');
    setTimeout(() => done('late'), limit);
    picture.src = address;
  });
}
