import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { Network } from '../../platform/network';
import { Platform } from '../../platform/platform';
import { ApiResponse } from './api-response';
import { apiBase, buildSettings } from '../build-settings';
import { Failures } from './failures';
import { Fields, encodeFields, withQuery } from './paths';
import { UnreadCount } from '../records';
import { Session } from './session';

export interface ApiRequestOptions {
  method?: 'GET' | 'POST';
  /** Added to the query. */
  params?: Fields;
  /** A URL-encoded form, as `encodeFields` builds it. */
  body?: string;
  headers?: Record<string, string>;
}

const TIME_LIMIT = 30_000;
/** A network that leads nowhere keeps a request waiting for minutes. */
const PING_LIMIT = 10_000;

/** Sends API requests with the right credentials, and publishes the unread counts that responses carry. */
@Injectable({ providedIn: 'root' })
export class Requests {
  private readonly session = inject(Session);
  private readonly failures = inject(Failures);
  private readonly events = inject(EventBus);
  private readonly platform = inject(Platform);
  private readonly network = inject(Network);

  /** Browsers use the client id and secret of the iOS build. */
  private readonly client =
    this.platform.isDevice && this.platform.isAndroid
      ? { client_id: buildSettings.androidClientId, client_secret: buildSettings.androidClientSecret }
      : { client_id: buildSettings.iosClientId, client_secret: buildSettings.iosClientSecret };

  private sent = 0;
  /** By tab the newest request that the shown number takes into account. Responses to earlier ones are outdated. */
  private readonly counted = { 'tab:friends': 0, 'tab:notifications': 0 };

  constructor() {
    for (const tab of ['tab:friends', 'tab:notifications'] as const) this.events.subscribe(tab, () => (this.counted[tab] = this.sent));
  }

  /**
   * Resolves with null on an empty response or a timeout. Rejects with the `ApiResponse` on an error status, and with `SessionEnded` when
   * the user has signed out before the response came.
   */
  async request<R>(url: string, options: ApiRequestOptions = {}): Promise<ApiResponse<R> | null> {
    if (!url) return null;
    try {
      return await this.exchange<R>(url, options);
    } catch (error) {
      if ((error as Error).name !== 'TimeoutError') throw error;
      void this.failures.logError(error);
      return null;
    }
  }

  /** For calls without a signed-in user. */
  async requestAsClient<R>(url: string, options: ApiRequestOptions = {}): Promise<ApiResponse<R>> {
    const reply = await send<R>(withQuery(absolute(url), { ...options.params, ...this.client }), options);
    if (!reply.ok) throw reply;
    return reply;
  }

  /** The `response` field of the body. Rejects when there is no response. */
  async get<R>(url: string): Promise<R> {
    return dataOf(await this.request<R>(url));
  }

  async post<R>(url: string, form: Fields = {}): Promise<R> {
    return dataOf(await this.request<R>(url, { method: 'POST', body: encodeFields(form) }));
  }

  /** Like `post`, where the response need not say anything. Rejects when there is none. */
  async change(url: string, form: Fields): Promise<void> {
    await this.exchange(url, { method: 'POST', body: encodeFields(form) });
  }

  async getAsClient<R>(url: string): Promise<R> {
    return dataOf(await this.requestAsClient<R>(url));
  }

  async postAsClient<R>(url: string, form: Fields = {}): Promise<R> {
    return dataOf(await this.requestAsClient<R>(url, { method: 'POST', body: encodeFields(form) }));
  }

  async ping(): Promise<boolean> {
    if ((await this.network.type()) === 'none') return false;
    try {
      const reply = await send(`${apiBase}/ping`, {}, PING_LIMIT);
      // The sign-in page of a hotel's network answers every request, but not in JSON.
      return reply.ok && !!reply.json();
    } catch {
      return false;
    }
  }

  private async exchange<R>(url: string, options: ApiRequestOptions): Promise<ApiResponse<R> | null> {
    const address = absolute(url);
    const takesToken = isOwn(address) && !address.includes('access_token=');
    const position = ++this.sent;
    const reply = await this.session.during(token =>
      send<R>(withQuery(address, { ...options.params, access_token: takesToken ? token : undefined }), options),
    );
    if (!reply.ok) throw reply;
    if (!reply.text) return null;
    const unread = reply.json().notifications?.unread_count;
    if (unread) this.publish(unread, position);
    return reply;
  }

  private publish(unread: Partial<UnreadCount>, position: number): void {
    const { friends, comments = 0, news = 0, toasts = 0, others = 0, venues = 0 } = unread;
    if (friends !== undefined && this.count('tab:friends', friends, position)) this.events.publish('profile:pending', friends);
    this.count('tab:notifications', comments + news + toasts + others + venues, position);
  }

  /** Returns false for an outdated number. */
  private count(tab: keyof typeof this.counted, unread: number, position: number): boolean {
    if (position <= this.counted[tab]) return false;
    this.events.publish(tab, unread);
    this.counted[tab] = position;
    return true;
  }
}

function dataOf<R>(reply: ApiResponse<R> | null): R {
  if (!reply) throw new Error('The server sent no data.');
  return reply.json().response;
}

const absolute = (url: string): string => (url.startsWith('http') ? url : apiBase + url);

/** The token is only ever sent to the API's origin, whatever URL a list or link names. */
const isOwn = (address: string): boolean => new URL(address).origin === new URL(apiBase).origin;

/** Resolves for error statuses and network failures (status 0) too; rejects only on a timeout. */
export async function send<R>(
  url: string,
  { method = 'GET', body, headers }: ApiRequestOptions,
  limit = TIME_LIMIT,
): Promise<ApiResponse<R>> {
  const control = new AbortController();
  const timer = setTimeout(() => control.abort(), limit);
  try {
    const reply = await fetch(url, {
      method,
      body: body || undefined,
      headers: { 'Content-Type': 'application/x-www-form-urlencoded', ...headers },
      signal: control.signal,
    });
    return new ApiResponse<R>(method, url, reply.status, reply.headers, await reply.text());
  } catch {
    if (control.signal.aborted) throw new DOMException('The server did not answer in time.', 'TimeoutError');
    return new ApiResponse<R>(method, url, 0);
  } finally {
    clearTimeout(timer);
  }
}
