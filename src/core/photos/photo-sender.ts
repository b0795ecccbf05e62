/*
 * Starts the upload of one photo file to an API path, with the access token in the query, and
 * hands the transfer to the caller.
 */
import { Injectable, inject } from '@angular/core';
import { Transfer, Upload, UploadRequest } from '../../platform/upload';
import { ApiService } from '../api/api-service';
import { apiBase } from '../build-settings';
import { withQuery } from '../api/paths';

/** Sends photos to the API. */
@Injectable({ providedIn: 'root' })
export class PhotoSender {
  private readonly qv = inject(ApiService);
  private readonly upload = inject(Upload);

  /** Resolves as soon as the upload has started. */
  async send(path: string, file: string, more: Pick<UploadRequest, 'fields' | 'headers'> = {}): Promise<Transfer> {
    const url = withQuery(apiBase + path, { access_token: await this.qv.getAccessToken() });
    // `file` follows the spread, so it replaces an entry of that name in `more.fields`.
    return this.upload.start({ url, file, headers: more.headers, fields: { ...more.fields, file } });
  }
}
