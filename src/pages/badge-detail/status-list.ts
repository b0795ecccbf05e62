/*
 * Draws the things that count towards a badge as beers, venues or plain named rows, and offers
 * further pages where the list can load them. The heading is chosen from the first row alone,
 * while each row picks its own layout by whether it has a `beer` or a `venue`. An empty list
 * therefore has no heading and an empty card.
 */
import { Component, Input, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { BeerItem } from '../../components/rows/beer-item';
import { VenueItem } from '../../components/rows/venue-item';
import { LoadMore } from '../../components/state/load-more';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PagedList } from '../../core/lists/paged-list';
import type { Beer, BadgeStatusItem, DateText, Items, Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { FirstCheckin } from './first-checkin';

/** Any of the three kinds of `BadgeStatusItem`. */
interface Row {
  /**
   * Tested before `venue`, so a row that had both would be drawn as a beer.
   */
  beer?: Beer;
  venue?: Venue;
  /**
   * Shown for beers and venues; for a venue it is labelled as the first visit.
   */
  created_at?: DateText;
  /**
   * Shown only in venue rows, as the number of check-ins.
   */
  total_count?: number;
  /**
   * This and `first_created_at` are read only for rows with neither beer nor venue.
   */
  item_name?: string;
  first_created_at?: DateText;
}

/** The beers, venues or other things that count towards a badge. All are of one kind. */
@Component({
  selector: 'status-list',
  imports: [BeerItem, DateFormatPipe, FirstCheckin, LoadMore, QvCard, Tappable, VenueItem],
  template: `
    <qv-card>
      @if (rows[0]?.beer) {
        <h2>Your Beer List</h2>
      } @else if (rows[0]?.venue) {
        <h2>Your Venue List</h2>
      }
      @for (row of rows; track row) {
        @if (row.beer; as beer) {
          <beer-item
            qvTap
            [beer]="beer"
            [showAbvIbu]="false"
            beerAnalyticsSource="badgeDetailHadList"
            (click)="stack.push('BeerPage', { beer })"
          >
            <span class="s3">{{ row.created_at | dateFormat: 'mediumDate' }}</span>
          </beer-item>
        } @else if (row.venue; as venue) {
          <venue-item qvTap [venue]="venue" [showMore]="true" [showAllCategories]="true" (click)="stack.push('VenuePage', { venue })">
            <span class="s2"
              >Check-in Count: <b>{{ row.total_count }}</b></span
            >
            <span class="s2"
              >First Visit: <b>{{ row.created_at | dateFormat: 'mediumDate' }}</b></span
            >
          </venue-item>
        } @else {
          <div class="row">
            <first-checkin [at]="row.first_created_at">{{ row.item_name }}</first-checkin>
          </div>
        }
      }
    </qv-card>
    @if (pagedList; as list) {
      <qv-load-more [list]="list" failure="Could not load next page of check-ins." />
    }
  `,
})
export class StatusList {
  /**
   * Either a plain object with `items` or a `PagedList`; the difference decides whether more can
   * be loaded.
   */
  @Input({ required: true }) list!: Items<BadgeStatusItem>;

  protected readonly stack = inject(PageStack);

  /**
   * Views the items as `Row`, whose fields are all optional, so that the template can test for
   * `beer` and `venue` without narrowing a union.
   */
  protected get rows(): Row[] {
    return this.list.items;
  }

  /** Only the list of an earned badge has further pages. */
  protected get pagedList(): PagedList<BadgeStatusItem> | undefined {
    // Tests the class, not the fields: a copy holding the same items would fail it, and the
    // control for loading more would vanish.
    return this.list instanceof PagedList ? this.list : undefined;
  }
}
