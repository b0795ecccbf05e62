import { Injectable } from '@angular/core';
import { CapacitorHttp } from '@capacitor/core';

export interface PhoneReply {
  status: number;
  headers: Headers;
  text: string;
}

/** Requests that the phone sends itself. CORS does not apply, and they may have headers that no page can set, such as `Referer`. */
@Injectable({ providedIn: 'root' })
export class PhoneHttp {
  /** Needs the header `Content-Type`. Resolves for error statuses too; rejects without a response, after the limit with a "TimeoutError". */
  async post(url: string, data: string, headers: Record<string, string>, limit: number): Promise<PhoneReply> {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const timeout = new Promise<never>((_, reject) => {
      timer = setTimeout(() => reject(new DOMException('The server did not answer in time.', 'TimeoutError')), limit);
    });
    // A call to the phone cannot be aborted, and its own limits fail like a lost network: they only end what nobody waits for.
    const request = CapacitorHttp.post({ url, data, headers, connectTimeout: 2 * limit, readTimeout: 2 * limit });
    try {
      const reply = await Promise.race([request, timeout]);
      // The phone has decoded what is JSON.
      const text = typeof reply.data === 'string' ? reply.data : JSON.stringify(reply.data);
      return { status: reply.status, headers: new Headers(reply.headers), text };
    } finally {
      clearTimeout(timer);
    }
  }
}
