/*
 * Draws the groups that count towards a badge, choosing the kind of row by `group_type`. Rows of
 * styles and countries open the user's beer list, with `item_id` sent as `style_id` or
 * `country_id`. A traveller row is a heading, followed by a venue that opens its page if the row
 * has one. Any other type falls back to a plain row with a name and a first date, which cannot be
 * tapped, so a group type unknown to this template still shows.
 */
import { Component, Input, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { VenueItem } from '../../components/rows/venue-item';
import { DateFormatPipe } from '../../components/text/date-pipes';
import type { BadgeDetails } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { FirstCheckin } from './first-checkin';

/** Styles, countries, places or other groups that count towards a badge, each kind with rows of its own. */
@Component({
  selector: 'special-status',
  imports: [DateFormatPipe, FirstCheckin, QvCard, Tappable, VenueItem],
  template: `
    <qv-card>
      @for (group of groups; track group) {
        @if (group.items.length) {
          <h2>Your {{ group.name }} List</h2>
        }
        @for (row of group.items; track row) {
          @switch (group.group_type) {
            @case ('style_count') {
              <button type="button" class="row tap" (click)="stack.push('UserBeerListPage', { style_id: row.item_id })">
                <first-checkin [at]="row.first_created_at">{{ row.item_name }}</first-checkin>
                <span class="count-badge">{{ row.total_count }}</span>
              </button>
            }
            @case ('brewery_country') {
              <button type="button" class="row tap" (click)="stack.push('UserBeerListPage', { country_id: row.item_id })">
                <first-checkin [at]="row.first_created_at">{{ row.item_name }} ({{ row.total_count }})</first-checkin>
              </button>
            }
            @case ('traveller') {
              <h3 class="lab">{{ row.item_name }}</h3>
              @if (row.venue; as venue) {
                <venue-item qvTap [venue]="venue" [showMore]="true" (click)="stack.push('VenuePage', { venue })">
                  <span class="s2"><b>Recent Visit</b>: {{ row.created_at | dateFormat: 'mediumDate' }}</span>
                </venue-item>
              }
            }
            @default {
              <div class="row">
                <first-checkin [at]="row.first_created_at">{{ row.item_name }}</first-checkin>
              </div>
            }
          }
        }
      }
    </qv-card>
  `,
})
export class SpecialStatus {
  /**
   * A group may be empty: it then gets neither heading nor rows. The card itself is drawn
   * regardless, so the parent decides whether there is anything to show.
   */
  @Input({ required: true }) groups!: NonNullable<BadgeDetails['special_status_list']>['items'];

  /**
   * Protected rather than private because the template pushes pages through it directly.
   */
  protected readonly stack = inject(PageStack);
}
