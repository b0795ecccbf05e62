/*
 * Offers the sort options as radio rows and closes with the one chosen. The rows work with plain
 * value and text pairs, so the options are converted on the way in, and the chosen key is turned
 * back into its full `SortOption` on the way out.
 */
import { Component, Input, OnInit } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { RadioRows } from '../../components/settings/radio-rows';
import { trackPageViews } from '../../core/phone/page-views';
import type { SortOption } from '../../core/records';
import { injectCloseModal } from '../../navigation/close-modal';

/** The modal in which the order of a badge list is chosen. A tap on an option closes it. */
@Component({
  selector: 'page-badge-sort',
  imports: [PAGE_FRAME, RadioRows],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-close-button slot="start" />
        <ion-title>Sort</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <radio-rows label="Sort" [options]="options" [(value)]="selected" (chosen)="sortBadges($event)" />
    </ion-content>
  `,
})
export class BadgeSortPage implements OnInit {
  @Input() params!: { sortingOptions: SortOption[]; selected?: string };
  /**
   * Public, unlike the other members, and typed to hand back a whole option, not only its key.
   */
  readonly closeModal = injectCloseModal<SortOption>();

  protected options: { value: string; text: string }[] = [];
  protected selected?: string;

  constructor() {
    trackPageViews('BadgeSortPage');
  }

  ngOnInit(): void {
    this.options = this.params.sortingOptions.map(({ sort_key, sort_name }) => ({ value: sort_key, text: sort_name }));
    // Copied because the radio rows write to it through two-way binding; `params` stays as the
    // opener passed it.
    this.selected = this.params.selected;
  }

  protected sortBadges(key: string): void {
    // The opener reads `sort_key` from the result. If two options shared a key, the first would be
    // returned.
    void this.closeModal(this.params.sortingOptions.find(({ sort_key }) => sort_key === key));
  }
}
