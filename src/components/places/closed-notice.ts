import { Component, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { Tab } from '../../navigation/tabs';
import { Icon } from '../../theme/icon';

/** Says that a venue has closed for good, in the projected words, and leads to the map. */
@Component({
  selector: 'closed-notice',
  imports: [Icon],
  host: { class: 'card' },
  template: `
    <button type="button" class="notice tap" (click)="viewNearbyVenues()">
      <qv-icon class="i" name="alert" />
      <span class="t">
        <span class="lab"><ng-content /></span>
        <span class="s2">Tap here to find another venue nearby.</span>
      </span>
    </button>
  `,
})
export class ClosedNotice {
  private readonly events = inject(EventBus);

  protected viewNearbyVenues(): void {
    this.events.publish('tab:change', Tab.Maps);
  }
}
