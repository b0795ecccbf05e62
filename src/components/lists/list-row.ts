import { Component, Input, OnChanges } from '@angular/core';
import type { CustomList, Url } from '../../core/records';
import { AvatarCluster } from '../people/avatar-cluster';
import { DateFormatPipe } from '../text/date-pipes';
import { PluralizePipe } from '../text/text-pipes';

/** The row of one list, as an element or as a button: `<button list-row [list]="list">`. Projected content goes at the end. */
@Component({
  selector: 'list-row, button[list-row]',
  imports: [AvatarCluster, DateFormatPipe, PluralizePipe],
  host: { class: 'row' },
  template: `
    <avatar-cluster aria-hidden="true" [images]="images" />
    <span class="t">
      <span class="name">{{ list.list_name }}</span>
      @if (list.total_item_count || isChoice) {
        <span class="s2">{{ 'item' | pluralize: list.total_item_count || 0 : true }}</span>
      }
      @if (list.updated_at) {
        <span class="s2">Updated{{ isChoice ? ':' : '' }} {{ list.updated_at | dateFormat }}</span>
      }
    </span>
    <ng-content />
  `,
})
export class ListRow implements OnChanges {
  @Input({ required: true }) list!: CustomList;
  /** Something is to go on one of the lists, so an empty one says so. */
  @Input() isChoice = false;

  protected images: Url[] = [];

  ngOnChanges(): void {
    // A list that was just created has no pictures yet.
    this.images = (this.list.list_image?.items ?? []).map(({ beer_label }) => beer_label);
  }
}
