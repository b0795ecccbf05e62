/*
 * Renders a button for one badge that can be earned at a venue, and opens the badge's page when
 * tapped. The component is applied to a button element by attribute, so focus and keyboard use
 * come from the native button. The venue only decides the wording: an online store asks to be
 * added as the purchase location, other venues ask for a check-in.
 */
import { Component, Input, inject } from '@angular/core';
import { isOnlineStore } from '../../components/places/venue-texts';
import { MoreArrow } from '../../components/rows/more-arrow';
import { RowPicture } from '../../components/rows/row-picture';
import { PluralizePipe } from '../../components/text/text-pipes';
import { Badge } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { ShownVenue } from './known-venue';

/** A badge that can be earned at the venue, with the user's progress. */
@Component({
  selector: 'button[local-badge-row]',
  imports: [MoreArrow, PluralizePipe, RowPicture],
  host: { class: 'row tap', '(click)': 'viewBadge()' },
  template: `
    <row-picture class="disc" [src]="badge.badge_image?.sm" placeholder="assets/icons/placeholder-badge.svg" />
    <span class="body">
      <span class="top">
        <span class="t">
          <span class="name">{{ badge.badge_name }}</span>
          <span class="s2">{{ isOnlineStore(venue) ? 'Add us as your purchased location!' : 'Check-in here to unlock a badge!' }}</span>
        </span>
        <more-arrow />
      </span>
      @if (badge.badge_status; as progress) {
        @if (progress.status === 'trackable') {
          <span class="progress"><i [style.width.%]="progress.percentage || 0"></i></span>
          <span class="s3">
            {{ progress.current }} of {{ progress.required }} {{ 'check-in' | pluralize: progress.required }} toward
            {{ progress.required === 1 ? 'this badge' : 'the next level' }}
          </span>
        }
      }
    </span>
  `,
})
export class LocalBadgeRow {
  /**
   * The progress part appears only if the badge has a status of 'trackable'. With 3 current and 5
   * required it reads "3 of 5", followed by "toward the next level", while 1 required reads
   * "toward this badge". A missing percentage draws a bar of zero width.
   */
  @Input({ required: true }) badge!: Badge;
  @Input({ required: true }) venue!: ShownVenue;

  private readonly stack = inject(PageStack);

  /**
   * Templates can reach only members of the component, so the imported function is exposed as one.
   */
  protected readonly isOnlineStore = isOnlineStore;

  protected viewBadge(): void {
    void this.stack.push('BadgeDetailPage', { badge: this.badge, authUser: true });
  }
}
