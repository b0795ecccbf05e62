import { ApiEnvelope } from '../records';

/** A reply of the server, also a refusal. Status 0: there was none. */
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

  /** What the server says about a refusal; nothing when it did not answer in JSON. */
  get meta(): Partial<ApiEnvelope<R>['meta']> {
    if (!this.headers.get('Content-Type')?.includes('application/json')) return {};
    try {
      return this.json().meta ?? {};
    } catch {
      return {};
    }
  }

  /** Fails when the body is not JSON. */
  json(): ApiEnvelope<R> {
    return (this.decoded ??= JSON.parse(this.text) as ApiEnvelope<R>);
  }
}
