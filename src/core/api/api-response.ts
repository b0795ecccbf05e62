import { ApiEnvelope } from '../records';
import { normalize } from '../records/normalize';

/** A response from the server, successful or not. Status 0 means that there was no response. */
export class ApiResponse<R = unknown> {
  private decoded?: ApiEnvelope<R>;

  constructor(
    readonly method: string,
    /** With the whole query, credentials included: never show or log it. */
    readonly url: string,
    readonly status: number,
    readonly headers = new Headers(),
    readonly text = '',
  ) {}

  get ok(): boolean {
    return this.status >= 200 && this.status < 300;
  }

  /** The server's error details; empty when the body is not the service's own. */
  get meta(): Partial<ApiEnvelope<R>['meta']> {
    return this.ownMeta ?? {};
  }

  /** Whether the service itself has answered, and not a gateway on the way to it. */
  get isFromService(): boolean {
    return !!this.ownMeta && ![502, 503, 504].includes(this.status);
  }

  /** Throws when the body is not JSON. */
  json(): ApiEnvelope<R> {
    return (this.decoded ??= normalize(JSON.parse(this.text) as ApiEnvelope<R>));
  }

  private get ownMeta(): ApiEnvelope<R>['meta'] | undefined {
    if (!this.headers.get('Content-Type')?.includes('application/json')) return undefined;
    try {
      return this.json().meta;
    } catch {
      return undefined;
    }
  }
}

/** Whether the server has rejected the access token: the session has ended elsewhere. */
export const isSignedOut = (error: unknown): boolean => error instanceof ApiResponse && error.status === 401;

/** Whether the server has refused the request. After any other failure it may have done what it was asked: only its response was lost. */
export const isRefusal = (error: unknown): error is ApiResponse => error instanceof ApiResponse && error.isFromService;
