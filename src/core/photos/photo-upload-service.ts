import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import type { Checkin } from '../records';

/** The upload of a new check-in's photo. */
export interface UploadedPhoto {
  checkin: Checkin;
  /** Names the place that the service keeps for the photo. */
  key: string;
  /** The file's location on the phone. */
  file: string;
  state: 'running' | 'done' | 'failed';
  percent: number;
}

/** What the check-in form has for the feed: the new check-ins, oldest first, and the uploads of their photos. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadService {
  private checkins: Checkin[] = [];
  /** The uploads whose outcome is still to be shown. */
  photos: UploadedPhoto[] = [];

  constructor() {
    const events = inject(EventBus);
    events.subscribe('user:logout', () => {
      this.checkins = [];
      this.photos = [];
    });
    events.subscribe('feed:delete', deleted => {
      const isOther = ({ checkin_id }: Checkin) => checkin_id !== deleted.checkin_id;
      this.checkins = this.checkins.filter(isOther);
      this.photos = this.photos.filter(({ checkin }) => isOther(checkin));
    });
  }

  get hasCheckins(): boolean {
    return this.checkins.length > 0;
  }

  push(checkin: Checkin): void {
    this.checkins.push(checkin);
  }

  pop(): Checkin | undefined {
    return this.checkins.shift();
  }

  /** The upload to show: one that needs the user's action comes first. */
  get mostUrgent(): UploadedPhoto | undefined {
    const first = (state: UploadedPhoto['state']) => this.photos.find(photo => photo.state === state);
    return first('failed') ?? first('running') ?? first('done');
  }

  forget(photo: UploadedPhoto): void {
    this.photos = this.photos.filter(other => other !== photo);
  }
}
