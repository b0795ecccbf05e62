/*
 * Draws the top card of a brewery's page, leaving out each line whose value is missing, and lets
 * the user like a claimed brewery. The like is shown at once and taken back if the request fails.
 * It is written into the `claimed_status` object of the given record, so whoever holds that object
 * sees the change. A tap on "More Info" is passed on to the parent.
 */
import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { RatingLine } from '../../components/controls/rating-line';
import { breweryLocationLine } from '../../components/rows/address-line';
import { MoreArrow } from '../../components/rows/more-arrow';
import { SubjectHead } from '../../components/subject/subject-head';
import { ApiService } from '../../core/api/api-service';
import { BreweryService } from '../../core/data/brewery-service';
import type { BreweryDetails } from '../../core/records';
import { Icon } from '../../theme/icon';
import type { KnownBrewery } from './known-brewery';

/** The value of `brewery_in_production` that marks a closed brewery, despite the field's name. */
const OUT_OF_BUSINESS = 1;

/** The head card of the brewery's page, with the heart that likes it. */
@Component({
  selector: 'brewery-head',
  imports: [Icon, MoreArrow, RatingLine, SubjectHead],
  styles: '.about { display: grid; gap: var(--qv-space-4); }',
  template: `
    <subject-head
      [name]="brewery.brewery_name"
      [kind]="brewery.brewery_type"
      [picture]="brewery.brewery_label"
      [large]="brewery.brewery_label_hd || brewery.brewery_label"
    >
      @if (brewery.claimed_status?.is_claimed && brewery.claimed_status; as account) {
        <button
          beside
          type="button"
          class="ib"
          aria-label="like"
          [attr.aria-pressed]="!!account.follow_status"
          [attr.aria-disabled]="pendingLikeRequest"
          (click)="toggleLike(account)"
        >
          <qv-icon [name]="account.follow_status ? 'heart-on' : 'heart'" />
        </button>
      }
      <div class="about">
        @if (location) {
          <span class="s2">{{ location }}</span>
        }
        @if (brewery.rating?.rating_score; as score) {
          <rating-line [rating]="score"><span class="s2">Avg</span></rating-line>
        }
        @if (owners) {
          <span class="s2">Subsidiary of {{ owners }}</span>
        }
        @if (isClosed) {
          <span class="s2 bad">No Longer in Business</span>
        }
      </div>
      @if (brewery.contact) {
        <button type="button" class="cardfoot tap" (click)="moreInfo.emit()">More Info <more-arrow /></button>
      }
    </subject-head>
  `,
})
export class BreweryHead {
  @Input({ required: true }) brewery!: KnownBrewery;
  @Output() readonly moreInfo = new EventEmitter<void>();

  private readonly brewerySvc = inject(BreweryService);
  private readonly qv = inject(ApiService);

  /**
   * Allows one like request at a time. `aria-disabled` does not stop clicks, so `toggleLike` has
   * to test this itself.
   */
  protected pendingLikeRequest = false;

  protected get location(): string {
    return breweryLocationLine(this.brewery);
  }

  /**
   * Owners A and B give "A, B". Undefined and the empty string of an empty list are both falsy, so
   * the template drops the line.
   */
  protected get owners(): string | undefined {
    return this.brewery.owners?.items.map(owner => owner.brewery_name).join(', ');
  }

  protected get isClosed(): boolean {
    // A missing value does not count as closed.
    return this.brewery.brewery_in_production === OUT_OF_BUSINESS;
  }

  /**
   * The template calls this only with the account of a claimed brewery, as the others get no
   * heart.
   */
  protected async toggleLike(account: NonNullable<BreweryDetails['claimed_status']>): Promise<void> {
    if (this.pendingLikeRequest) return;
    this.pendingLikeRequest = true;
    // Chosen before the flip below, since it depends on the old status. It names the service
    // method to call, the direction of the count and the verb in the error message.
    const action = account.follow_status ? 'unlike' : 'like';
    // Flipped before the request, so the heart answers the tap without waiting for the server.
    account.follow_status = !account.follow_status;
    try {
      await this.brewerySvc[action](account.uid);
      // The details page shows this record without loading it again.
      account.follower_count += action === 'like' ? 1 : -1;
    } catch (error) {
      // A second flip restores the old status, because no other toggle can run in between. The
      // count needs no undoing, as it changes only after success: a like takes 10 to 11, and a
      // failed one leaves 10.
      account.follow_status = !account.follow_status;
      this.qv.handleError(error, `Could not ${action} this brewery`);
    } finally {
      // Released after success and failure alike. Otherwise one failed request would block the
      // heart for good.
      this.pendingLikeRequest = false;
    }
  }
}
