import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CheckinService, PhotoAddType, PhotoUpload } from '../../core/data/checkin-service';
import { updateCopies } from '../../core/lists/copies';
import type { Checkin, Id, Photo } from '../../core/records';
import { Files } from '../../platform/files';

/** The upload of a new check-in's photo. */
export interface UploadedPhoto {
  checkin: Checkin;
  key: string;
  /** The file's location on the phone. */
  file: string;
  state: 'running' | 'done' | 'failed';
  percent: number;
}

const SUCCESS_MS = 3000;

/** Tracks the uploads of new check-ins' photos, and retries them on request. */
@Injectable()
export class PhotoUploads {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly files = inject(Files);

  /** The uploads whose outcome is still to be shown. */
  all: UploadedPhoto[] = [];

  /** The upload to show: one that needs the user's action comes first. */
  get mostUrgent(): UploadedPhoto | undefined {
    const first = (state: UploadedPhoto['state']) => this.all.find(photo => photo.state === state);
    return first('failed') ?? first('running') ?? first('done');
  }

  /** Resolves with whether the upload succeeded. If so, the photo is added to the check-in. */
  follow(checkin: Checkin, upload: PhotoUpload): Promise<boolean> {
    const photo: UploadedPhoto = { checkin, key: checkin.media.photo_key!, file: upload.photo_data, state: 'running', percent: 0 };
    this.all.push(photo);
    return this.finish(photo, Promise.resolve(upload), 'new');
  }

  retry(photo: UploadedPhoto): Promise<boolean> {
    return this.finish(photo, this.checkinSvc.addPhoto(photo.checkin.checkin_id, photo.key, photo.file), 'retry');
  }

  forget(photo: UploadedPhoto): void {
    this.all = this.all.filter(other => other !== photo);
  }

  /** Drops the uploads of a deleted check-in, which could not be retried. */
  forgetCheckin(checkinId: Id): void {
    this.all = this.all.filter(({ checkin }) => checkin.checkin_id !== checkinId);
  }

  private async finish(photo: UploadedPhoto, starting: Promise<PhotoUpload>, type: PhotoAddType): Promise<boolean> {
    photo.state = 'running';
    photo.percent = 0;
    try {
      const { transfer, upload } = await starting;
      transfer.onProgress(share => (photo.percent = share * 100));
      const media = { count: 1, items: [photoOf(photo.checkin, await upload)] };
      photo.checkin.media = media;
      updateCopies('checkin_id', photo.checkin.checkin_id, { media });
      photo.state = 'done';
    } catch (error) {
      photo.state = 'failed';
      void this.qv.logError(error);
      this.checkinSvc.trackPhotoError(photo.checkin.checkin_id, error, type).catch(() => undefined);
      return false;
    }
    setTimeout(() => this.forget(photo), SUCCESS_MS);
    this.files.delete(photo.file).catch(error => this.qv.logError(error));
    return true;
  }
}

/** Reads the photo's URLs from the response to a successful upload. */
function photoOf({ checkin_id, created_at, user, beer, brewery, venue }: Checkin, reply: string): Photo {
  try {
    const { media } = JSON.parse(reply).response;
    if (media.photo_img_md) return { photo_id: media.photo_id, photo: media, checkin_id, created_at, user, beer, brewery, venue };
  } catch {
    // reported below, together with the response
  }
  throw new Error(`The reply to the upload holds no photo: ${reply}`);
}
