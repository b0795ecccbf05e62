/*
 * Starts a photo upload to an API path, with the access token in the URL and the file among the
 * form fields. The promise resolves to the running `Transfer`, through which the caller follows
 * the rest.
 */
import { Injectable, inject } from '@angular/core';
import { Transfer, Upload, UploadRequest } from '../platform/upload';
import { ApiService } from './api-service';
import { apiBase } from './build-settings';
import { Fields, withQuery } from './paths';

/** Sends photos to the API. Answers as soon as the upload runs. */
@Injectable({ providedIn: 'root' })
export class Uploads {
  private readonly qv = inject(ApiService);
  private readonly upload = inject(Upload);

  async start(path: string, file: string, more: Pick<UploadRequest, 'fields' | 'headers'> = {}, query: Fields = {}): Promise<Transfer> {
    // The token is spread in last, so an `access_token` in `query` cannot replace it; likewise
    // `file` below wins over a field of that name.
    const url = withQuery(apiBase + path, { ...query, access_token: await this.qv.getAccessToken() });
    return this.upload.start({ url, file, headers: more.headers, fields: { ...more.fields, file } });
  }
}
