import { Component, Input, ViewEncapsulation } from '@angular/core';

/** A group of rows, from edge to edge. The page's `<ion-content>` has the class "one-list". */
@Component({
  selector: 'settings-section',
  styleUrl: './settings.css',
  encapsulation: ViewEncapsulation.None,
  template: `
    @if (heading) {
      <h2 class="cardhead">{{ heading }}</h2>
    }
    @if (text) {
      <p class="cardsub s2">{{ text }}</p>
    }
    <ng-content />
  `,
})
export class SettingsSection {
  @Input() heading?: string;
  /** The explanation under the heading. */
  @Input() text?: string;
}
