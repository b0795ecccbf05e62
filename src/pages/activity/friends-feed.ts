import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import { continueWith } from '../../core/lists/continue-with';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { PhotoUploadService } from '../../core/photos/photo-upload-service';
import type { Checkin } from '../../core/records';
import { CacheService } from '../../core/settings/cache-service';

/** Update events within this time are treated as one. */
const MIN_UPDATE_INTERVAL_MS = 2000;
/** Until there are first check-ins it is longer: on a slow network, each look at another tab would start the wait for them anew. */
const FIRST_WAIT_MS = 30_000;

/** The feed of friends' check-ins. The user's own new check-ins are put on top without waiting for the server. */
@Injectable()
export class FriendsFeed {
  private readonly qv = inject(ApiService);
  private readonly cacheSvc = inject(CacheService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly photoUploadSvc = inject(PhotoUploadService);
  private lastUpdate = 0;

  readonly checkins = loader(() => this.fetch());

  /** Shows the user's new check-ins, and reloads the newest ones of all. The scroll position is kept. */
  async update(asked?: Promise<CheckinPagedList>): Promise<void> {
    const { hasCheckins } = this.photoUploadSvc;
    const { loading, hasLoaded } = this.checkins;
    // By the clock: what a phone has sent before it slept may never be answered.
    if (!hasCheckins && Date.now() - this.lastUpdate < (loading && !hasLoaded ? FIRST_WAIT_MS : MIN_UPDATE_INTERVAL_MS)) return;
    this.lastUpdate = Date.now();
    while (this.photoUploadSvc.hasCheckins) this.putOnTop(this.photoUploadSvc.pop()!);
    let started = hasCheckins ? undefined : asked;
    await this.checkins.load(() => {
      const request = started;
      // Repeated after a failure, it needs a request of its own.
      started = undefined;
      return this.fetch(newest => continueWith(newest, this.list), request);
    });
  }

  putOnTop(checkin: Checkin): void {
    const list = (this.checkins.value ??= new PagedList());
    list.remove(held => held.checkin_id === checkin.checkin_id);
    list.items.unshift(checkin);
  }

  private get list(): CheckinPagedList | undefined {
    return this.checkins.value;
  }

  /** Records on screen are updated in place, not replaced: open pages, toasts and uploads hold them. */
  private async fetch(prepare?: (newest: CheckinPagedList) => void, request = this.checkinSvc.friends(10)): Promise<CheckinPagedList> {
    const newest = await request;
    this.cacheSvc.set(this.cacheSvc.FRIENDS_CHECKINS_KEY, newest).catch(error => this.qv.logError(error));
    const known = new Map(this.list?.items.map(held => [held.checkin_id, held]));
    newest.items = newest.items.map(fresh => Object.assign(known.get(fresh.checkin_id) ?? fresh, fresh));
    prepare?.(newest);
    return newest;
  }
}
