import { inject, Injectable, NgZone } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Files } from './files';

export interface UploadRequest {
  url: string;
  /** Location of the photo. */
  file: string;
  fields?: Record<string, string | number>;
  headers?: Record<string, string>;
}

/** A failed upload: `status` 0 without a reply, else the reply's status and text. */
export interface UploadFailure {
  status: number;
  body: string;
}

/** One running upload. */
export interface Transfer {
  /** The reply's text; fails with an `UploadFailure`. */
  done: Promise<string>;
  /** Tells from now on how much has been sent, from 0 to 1. */
  onProgress(callback: (share: number) => void): void;
}

/** Sends photos as multipart forms, in the file field `file`. */
@Injectable({ providedIn: 'root' })
export class Upload {
  private readonly files = inject(Files);
  private readonly zone = inject(NgZone);

  start(request: UploadRequest): Transfer {
    const listeners: ((share: number) => void)[] = [];
    const progress = (share: number) => this.zone.run(() => listeners.forEach(listener => listener(share)));
    return {
      done: Capacitor.isNativePlatform() ? this.sendNatively(request, progress) : this.send(request, progress),
      onProgress: callback => void listeners.push(callback),
    };
  }

  private async sendNatively(request: UploadRequest, progress: (share: number) => void): Promise<string> {
    const { FileTransfer } = await import('@capacitor/file-transfer');
    const listener = await FileTransfer.addListener('progress', event => {
      if (event.url === request.url && event.contentLength > 0) progress(event.bytes / event.contentLength);
    });
    try {
      const reply = await FileTransfer.uploadFile({
        url: request.url,
        path: request.file,
        fileKey: 'file',
        mimeType: 'image/jpeg',
        progress: true,
        headers: request.headers,
        params: Object.fromEntries(Object.entries(request.fields ?? {}).map(([name, value]) => [name, String(value)])),
      });
      return reply.response ?? '';
    } catch (error) {
      const { httpStatus = 0, body = '' } = (error as { data?: { httpStatus?: number; body?: string } }).data ?? {};
      throw { status: httpStatus, body } satisfies UploadFailure;
    } finally {
      void listener.remove();
    }
  }

  private async send(request: UploadRequest, progress: (share: number) => void): Promise<string> {
    const form = new FormData();
    for (const [name, value] of Object.entries(request.fields ?? {})) form.append(name, String(value));
    form.append('file', await this.files.read(request.file), 'photo.jpg');
    return new Promise((resolve, reject) => {
      const http = new XMLHttpRequest();
      const fail = () => reject({ status: http.status, body: http.responseText } satisfies UploadFailure);
      http.open('POST', request.url);
      for (const [name, value] of Object.entries(request.headers ?? {})) http.setRequestHeader(name, value);
      http.upload.onprogress = event => event.lengthComputable && progress(event.loaded / event.total);
      http.onload = () => (http.status >= 200 && http.status < 300 ? resolve(http.responseText) : fail());
      http.onerror = fail;
      http.onabort = fail;
      http.send(form);
    });
  }
}
