import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { PhotoUpload } from '../data/checkin-service';
import { Checkin } from '../records';

type NoUpload = Record<keyof PhotoUpload, null>;

/** A new check-in waiting to be shown in the feed, with its photo's upload if it has one. */
export type QueuedCheckin = { checkin: Checkin } & (PhotoUpload | NoUpload);

const noUpload: NoUpload = { transfer: null, upload: null, photo_data: null };

/** A queue that passes new check-ins and their running uploads from the check-in form to the feed, oldest first. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadService {
  private checkins: QueuedCheckin[] = [];

  constructor() {
    inject(EventBus).subscribe('user:logout', () => (this.checkins = []));
  }

  get hasCheckins(): boolean {
    return this.checkins.length > 0;
  }

  push(checkin: Checkin, photo?: PhotoUpload): void {
    this.checkins.push({ checkin, ...(photo ?? noUpload) });
    photo?.upload.catch(() => undefined); // the feed reports the failure later
  }

  pop(): QueuedCheckin | undefined {
    return this.checkins.shift();
  }
}
