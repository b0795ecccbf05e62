import { Directive, Input, OnChanges, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

/**
 * Scrolls the page to the top when a list shows something else: `<ion-content [qvTopOf]="results">`. The value has to change with the question
 * (a search, a segment, a filter), but not with a refresh or a next page, which keep the reader's place.
 */
@Directive({ selector: '[qvTopOf]' })
export class TopOf implements OnChanges {
  @Input({ required: true }) qvTopOf: unknown;

  private readonly content = inject(IonContent);
  private isFirst = true;

  ngOnChanges(): void {
    if (!this.isFirst) void this.content.scrollToTop(0);
    this.isFirst = false;
  }
}
