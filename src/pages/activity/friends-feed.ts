import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { noComments, removeComment, watchChanges } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { PhotoUploadService } from '../../core/photos/photo-upload-service';
import type { Checkin, Comment } from '../../core/records';
import { CacheService } from '../../core/settings/cache-service';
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
  private lastUpdate = 0;

  readonly checkins = loader(() => this.fetch());

  /** Takes one new check-in out of the queue, if there is one, and asks what friends have been doing. The reader keeps the place. */
  async update(asked?: Promise<CheckinPagedList>): Promise<void> {
    const added = this.photoUploadSvc.pop();
    if (!added && Date.now() - this.lastUpdate < SAME_OCCASION_MS) return;
    this.lastUpdate = Date.now();
    if (added) {
      this.putOnTop(added.checkin);
      if (added.transfer) void this.uploads.follow(added.checkin, added);
    }
    await this.checkins.load(() => this.fetch(newest => continueWith(newest, this.list), added ? undefined : asked));
  }

  remove({ checkin_id }: Checkin): void {
    this.list?.remove(held => held.checkin_id === checkin_id);
    this.uploads.forgetOf(checkin_id);
  }

  /** The check-in's page may have been left before the comment was deleted. */
  removeComment(comment: Comment): void {
    for (const checkin of this.list ?? []) if (checkin.comments) removeComment(checkin, comment);
  }

  async retryPhoto(photo: UploadedPhoto): Promise<void> {
    if (await this.uploads.retry(photo)) this.putOnTop(photo.checkin);
  }

  private get list(): CheckinPagedList | undefined {
    return this.checkins.value;
  }

  /** Records on screen are updated in place, not replaced: open pages, toasts and uploads hold them. */
  private async fetch(prepare?: (newest: CheckinPagedList) => void, request = this.checkinSvc.friends(10)): Promise<CheckinPagedList> {
    const known = new Map(this.list?.items.map(held => [held.checkin_id, { held, changes: watchChanges(held) }]));
    const newest = await request;
    this.cacheSvc.set(this.cacheSvc.FRIENDS_CHECKINS_KEY, newest).catch(error => this.qv.logError(error));
    newest.items = newest.items.map(fresh => {
      const { held, changes } = known.get(fresh.checkin_id) ?? {};
      return held && changes ? merge(held, fresh, changes()) : fresh;
    });
    prepare?.(newest);
    return newest;
  }

  private putOnTop(checkin: Checkin): void {
    const list = (this.checkins.value ??= new PagedList());
    list.remove(held => held.checkin_id === checkin.checkin_id);
    list.items.unshift(checkin);
  }
}

/** The feed may bring only some of the comments. They go into the old block, so that they never pass for a change of the user's. */
function merge(held: Checkin, fresh: Checkin, changes: Partial<Checkin>): Checkin {
  const comments = changes.comments ?? Object.assign(held.comments ?? noComments(), fresh.comments);
  return Object.assign(held, fresh, changes, { comments });
}

/** Puts the older pages that are on screen already behind a new first page, when that reaches back to them. */
function continueWith(newest: CheckinPagedList, held = new PagedList<Checkin>()): void {
  const meeting = held.items.findIndex(({ checkin_id }) => checkin_id === newest.items.at(-1)?.checkin_id);
  // The first one proves nothing: an own check-in is put on top, whatever lies between it and the next.
  const older = meeting > 0 ? held.items.slice(meeting + 1) : [];
  if (!older.length) return;
  newest.items.push(...older);
  newest.nextPageUrl = held.nextPageUrl;
}
