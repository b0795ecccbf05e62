import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api-service';
import { CacheService } from '../../core/cache-service';
import { CheckinService } from '../../core/checkin-service';
import type { CheckinPagedList } from '../../core/list-requests';
import { ListLoader, PagedList } from '../../core/paged-list';
import { PhotoUploadService } from '../../core/photo-upload-service';
import type { Checkin } from '../../core/records';
import { PhotoUploads, UploadedPhoto } from './photo-uploads';

/** Within this time several topics tell of the same occasion. */
const SAME_OCCASION_MS = 2000;

/** What friends have checked in, with the user's own new check-ins on top from the first moment. */
@Injectable()
export class FriendsFeed {
  private readonly qv = inject(ApiService);
  private readonly cacheSvc = inject(CacheService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly photoUploadSvc = inject(PhotoUploadService);
  private readonly uploads = inject(PhotoUploads);
  private readonly feed = new ListLoader<CheckinPagedList>();
  private lastUpdate = 0;

  get list(): CheckinPagedList | undefined {
    return this.feed.list;
  }

  get loading(): boolean {
    return this.feed.loading;
  }

  /** Takes one new check-in out of the queue, if there is one, and asks what friends have been doing. The reader keeps the place. */
  async update(asked?: Promise<CheckinPagedList>): Promise<void> {
    const added = this.photoUploadSvc.pop();
    if (!added && Date.now() - this.lastUpdate < SAME_OCCASION_MS) return;
    this.lastUpdate = Date.now();
    if (added) {
      this.putOnTop(added.checkin);
      if (added.transfer) void this.uploads.follow(added.checkin, added).then(() => this.showPhotos());
    }
    await this.load(newest => continueWith(newest, this.list), added ? undefined : asked);
  }

  async load(prepare?: (newest: CheckinPagedList) => void, asked = this.checkinSvc.friends(10)): Promise<void> {
    try {
      await this.feed.load(async () => {
        const newest = await asked;
        this.cacheSvc.set(this.cacheSvc.FRIENDS_CHECKINS_KEY, newest).catch(error => this.qv.logError(error));
        prepare?.(newest);
        return newest;
      });
      this.showPhotos();
    } catch (error) {
      this.qv.handleError(error);
    }
  }

  remove({ checkin_id }: Checkin): Checkin[] {
    return this.list?.remove(held => held.checkin_id === checkin_id) ?? [];
  }

  async retryPhoto(photo: UploadedPhoto): Promise<void> {
    if (await this.uploads.retry(photo)) this.putOnTop(photo.checkin);
  }

  private putOnTop(checkin: Checkin): void {
    const [held = checkin] = this.remove(checkin);
    this.feed.list ??= new PagedList();
    this.feed.list.items.unshift(held);
    this.showPhotos();
  }

  /** The server's answer may be older than a photo that has just arrived. */
  private showPhotos(): void {
    for (const { checkin, state } of this.uploads.all) {
      const shown = this.list?.items.find(({ checkin_id }) => checkin_id === checkin.checkin_id);
      if (shown && state === 'done') shown.media = checkin.media;
    }
  }
}

/** Puts the older pages that are on screen already behind a new first page, where the two meet. */
function continueWith(newest: CheckinPagedList, held = new PagedList<Checkin>()): void {
  const ids = new Set(newest.items.map(({ checkin_id }) => checkin_id));
  const lastCommon = held.items.reduce((last, { checkin_id }, index) => (ids.has(checkin_id) ? index : last), -1);
  const older = lastCommon < 0 ? [] : held.items.slice(lastCommon + 1);
  if (!older.length) return;
  newest.items.push(...older);
  newest.nextPageUrl = held.nextPageUrl;
}
