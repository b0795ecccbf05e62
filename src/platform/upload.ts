import { Injectable, NgZone, inject } from '@angular/core';
import { Files } from './files';

export interface UploadRequest {
  url: string;
  /** Location of the photo. */
  file: string;
  fields?: Record<string, string | number>;
  headers?: Record<string, string>;
}

/** A failed upload: `status` 0 without a response, else the response's status and body. */
export interface UploadFailure {
  status: number;
  body: string;
}

/** One running upload. */
export interface Transfer {
  /** The response body. Rejects with an `UploadFailure`. */
  done: Promise<string>;
  /** Reports the fraction sent, from 0 to 1. */
  onProgress(callback: (share: number) => void): void;
}

/** An upload has no overall time limit, but fails after this long without progress. */
const STALL_MS = 30_000;

/**
 * Uploads photos as multipart forms, in the field `file`. Devices use the web API too: the native file transfer puts the other fields into
 * the URL, where the server does not read them.
 */
@Injectable({ providedIn: 'root' })
export class Upload {
  private readonly files = inject(Files);
  private readonly zone = inject(NgZone);

  start(request: UploadRequest): Transfer {
    const listeners: ((share: number) => void)[] = [];
    const done = this.send(request, share => this.zone.run(() => listeners.forEach(listener => listener(share))));
    return { done, onProgress: callback => void listeners.push(callback) };
  }

  private async send({ url, file, fields = {}, headers = {} }: UploadRequest, progress: (share: number) => void): Promise<string> {
    const form = new FormData();
    for (const [name, value] of Object.entries(fields)) form.append(name, String(value));
    form.append('file', await this.files.read(file), file.slice(file.lastIndexOf('/') + 1));
    return new Promise((resolve, reject) => {
      const http = new XMLHttpRequest();
      const fail = () => reject({ status: http.status, body: http.responseText } satisfies UploadFailure);
      http.open('POST', url);
      for (const [name, value] of Object.entries(headers)) http.setRequestHeader(name, value);
      let stall: ReturnType<typeof setTimeout> | undefined;
      const restartStallTimer = () => {
        clearTimeout(stall);
        stall = setTimeout(() => http.abort(), STALL_MS);
      };
      http.upload.onprogress = event => {
        restartStallTimer();
        if (event.lengthComputable) progress(event.loaded / event.total);
      };
      http.onload = () => (http.status >= 200 && http.status < 300 ? resolve(http.responseText) : fail());
      http.onerror = http.onabort = fail;
      http.onloadend = () => clearTimeout(stall);
      restartStallTimer();
      http.send(form);
    });
  }
}
