import { Injectable, inject } from '@angular/core';
import { EventBus } from '../navigation/events';
import { PhotoUpload } from './checkin-service';
import { Checkin } from './records';

/** A new check-in on its way to the feed. Without a photo the other members are null. */
export type QueuedCheckin = { checkin: Checkin } & { [K in keyof PhotoUpload]: PhotoUpload[K] | null };

/** Hands new check-ins and running uploads from the composer to the feed, the oldest first. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadService {
  private checkins: QueuedCheckin[] = [];
  private photos: Pick<PhotoUpload, 'upload'>[] = [];

  constructor() {
    inject(EventBus).subscribe('user:logout', () => {
      this.checkins = [];
      this.photos = [];
    });
  }

  get hasCheckins(): boolean {
    return this.checkins.length > 0;
  }

  get hasPhoto(): boolean {
    return this.photos.length > 0;
  }

  push(checkin: Checkin, photo?: PhotoUpload): void {
    this.checkins.push({ checkin, transfer: null, upload: null, photo_data: null, ...photo });
  }

  pop(): QueuedCheckin | undefined {
    return this.checkins.shift();
  }

  /** An upload that was started by an edit. */
  pushPhoto(upload: PhotoUpload['upload']): void {
    this.photos.push({ upload });
  }

  popPhoto(): Pick<PhotoUpload, 'upload'> | undefined {
    return this.photos.shift();
  }
}
