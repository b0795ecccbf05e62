import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import type { ListLoader } from '../../core/lists/paged-list';
import { CenteredSpinner } from '../state/centered-spinner';
import { CheckinFeed } from './checkin-feed';
import { LoadFailure } from '../state/load-failure';
import { LoadMore } from '../state/load-more';
import { Skeleton } from '../state/skeleton';

/** A feed of check-ins with its further pages, also while it loads and when that fails. Its content shows when there are none. */
@Component({
  selector: 'paged-feed',
  imports: [CenteredSpinner, CheckinFeed, LoadFailure, LoadMore, Skeleton],
  template: `
    @if (source.list?.length) {
      <checkin-feed [checkins]="source.list!" />
      <qv-load-more [list]="source.list" failure="Could not load next page of checkins." />
    } @else if (source.loading) {
      <centered-spinner />
      <qv-skeleton of="cards" />
    } @else if (source.list) {
      <ng-content />
    } @else {
      <load-failure (retry)="retry.emit()" />
    }
  `,
})
export class PagedFeed {
  @Input({ required: true }) source!: Pick<ListLoader<CheckinPagedList | undefined>, 'list' | 'loading'>;

  @Output() retry = new EventEmitter<void>();
}
