import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CheckinService, PhotoAddType, PhotoUpload } from '../../core/data/checkin-service';
import { PhotoService } from '../../core/photos/photo-service';
import type { Checkin, Id, Photo } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { Files } from '../../platform/files';
import { Platform } from '../../platform/platform';

/** A new check-in's photo on its way to the server. */
export interface UploadedPhoto {
  checkin: Checkin;
  key: string;
  /** Where it lies on the phone. */
  file: string;
  state: 'running' | 'done' | 'failed';
  percent: number;
}

const SUCCESS_MS = 3000;

/** Follows the uploads of new check-ins' photos, and repeats them when the user asks for it. */
@Injectable()
export class PhotoUploads {
  private readonly qv = inject(ApiService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly photoSvc = inject(PhotoService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly platform = inject(Platform);
  private readonly files = inject(Files);

  /** Those that the user has still to hear of. */
  all: UploadedPhoto[] = [];

  /** What needs the user comes first. */
  get foremost(): UploadedPhoto | undefined {
    const first = (state: UploadedPhoto['state']) => this.all.find(photo => photo.state === state);
    return first('failed') ?? first('running') ?? first('done');
  }

  /** Answers whether the photo has arrived. The check-in shows it then. */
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

  /** The check-in is gone, and no photo could be sent to it again. */
  forgetOf(checkinId: Id): void {
    this.all = this.all.filter(({ checkin }) => checkin.checkin_id !== checkinId);
  }

  private async finish(photo: UploadedPhoto, starting: Promise<PhotoUpload>, type: PhotoAddType): Promise<boolean> {
    photo.state = 'running';
    photo.percent = 0;
    try {
      const { transfer, upload } = await starting;
      transfer.onProgress(share => (photo.percent = share * 100));
      photo.checkin.media = { count: 1, items: [photoOf(photo.checkin, await upload)] };
      photo.state = 'done';
    } catch (error) {
      photo.state = 'failed';
      void this.qv.logError(error);
      this.checkinSvc.trackPhotoError(photo.checkin.checkin_id, error, type).catch(() => undefined);
      return false;
    }
    setTimeout(() => this.forget(photo), SUCCESS_MS);
    void this.clean(photo.file).catch(error => this.qv.logError(error));
    return true;
  }

  /** A picture that the app made for itself and the user does not keep. */
  private async clean(file: string): Promise<void> {
    if (!this.platform.isDevice || !this.platform.isAndroid || !this.photoSvc.isTemporary(file)) return;
    if (!(await this.settingsSvc.local(this.settingsSvc.SAVE_ALTERED_PHOTOS))) await this.files.delete(file);
  }
}

/** The reply to an upload that has succeeded holds the pictures. */
function photoOf({ checkin_id, created_at, user, beer, brewery, venue }: Checkin, reply: string): Photo {
  try {
    const { media } = JSON.parse(reply).response;
    if (media.photo_img_md) return { photo_id: media.photo_id, photo: media, checkin_id, created_at, user, beer, brewery, venue };
  } catch {
    // told below, with the reply
  }
  throw new Error(`The reply to the upload holds no photo: ${reply}`);
}
