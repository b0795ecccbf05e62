/*
 * Draws one list as a row with its pictures, name, item count and last update; a count of zero or
 * a missing date leaves its line out.
 */
import { Component, Input, OnChanges } from '@angular/core';
import { AvatarCluster } from '../../components/people/avatar-cluster';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import type { CustomList, Url } from '../../core/records';

/** The row of one list. Projected content goes at the end. */
@Component({
  selector: 'list-row',
  imports: [AvatarCluster, DateFormatPipe, PluralizePipe],
  host: { class: 'row' },
  template: `
    <avatar-cluster aria-hidden="true" [images]="images" />
    <div class="t">
      <span class="name">{{ list.list_name }}</span>
      @if (list.total_item_count) {
        <span class="s2">{{ 'item' | pluralize: list.total_item_count : true }}</span>
      }
      @if (list.updated_at) {
        <span class="s2">Updated {{ list.updated_at | dateFormat }}</span>
      }
    </div>
    <ng-content />
  `,
})
export class ListRow implements OnChanges {
  @Input({ required: true }) list!: CustomList;

  protected images: Url[] = [];

  /**
   * Runs when another list object is bound, not when fields of the same object change. A list
   * whose pictures are altered in place therefore keeps the old ones in its row.
   */
  ngOnChanges(): void {
    // A list that was just created has no pictures yet.
    this.images = (this.list.list_image?.items ?? []).map(({ beer_label }) => beer_label);
  }
}
