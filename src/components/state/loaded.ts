import { Component, Input, booleanAttribute } from '@angular/core';
import type { Loader } from '../../core/lists/loader';
import { PagedList } from '../../core/lists/paged-list';
import { QvCard } from '../controls/qv-card';
import { CenteredSpinner } from './centered-spinner';
import { LoadFailure } from './load-failure';
import { AHEAD_PX, LoadMore } from './load-more';
import { Message } from './message';
import { Skeleton, type SkeletonShape } from './skeleton';

/**
 * Shows the state of a loader: its content once there is a value, else a skeleton, the child marked `empty`, or "Try again?".
 * A paged list also gets its next pages.
 */
@Component({
  selector: 'qv-loaded',
  imports: [CenteredSpinner, LoadFailure, LoadMore, Message, QvCard, Skeleton],
  styles: ':host { display: contents; }',
  template: `
    @if (showsFailure && of.state === 'failed' && !isEmpty) {
      <load-failure [text]="failed" (retry)="of.reload()" />
    }
    @if (!isEmpty) {
      <ng-content />
      @if (pagedList; as list) {
        <qv-load-more [list]="list" [failure]="more" [ahead]="ahead" />
      }
    } @else if (of.loading) {
      <centered-spinner />
      @if (skeleton === 'rows-in-card' || skeleton === 'people-in-card') {
        <qv-card><qv-skeleton [of]="skeleton === 'rows-in-card' ? 'rows' : 'people'" /></qv-card>
      } @else {
        <qv-skeleton [of]="skeleton" />
      }
    } @else if (of.state === 'loaded') {
      <ng-content select="[empty]">
        <qv-message><p>There is nothing here yet.</p></qv-message>
      </ng-content>
    }
    @if (of.state === 'failed' && (isEmpty || !of.hasLoaded)) {
      <load-failure [text]="failed" (retry)="retry()" />
    }
  `,
})
export class Loaded<T> {
  @Input({ required: true }) of!: Loader<T>;
  @Input() skeleton: SkeletonShape | 'rows-in-card' | 'people-in-card' = 'rows';
  /** What to tell the user when a next page cannot be loaded. */
  @Input() more?: string;
  /** How many pixels before the end of the list its next page is requested. */
  @Input() ahead = AHEAD_PX;
  /** The sentence above "Try again?", where the page has its own. */
  @Input() failed?: string;
  /** Where the page has more to load again than this. */
  @Input() retry: () => unknown = () => this.of.reload();
  /** Says a failure above any content too: that was found by an earlier search, and not by the one in the box. */
  @Input({ transform: booleanAttribute }) showsFailure = false;

  protected get isEmpty(): boolean {
    const { value } = this.of;
    return !value || (value as { length?: number }).length === 0;
  }

  protected get pagedList(): PagedList<unknown> | undefined {
    return this.of.value instanceof PagedList ? this.of.value : undefined;
  }
}
