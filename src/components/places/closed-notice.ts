import { Component, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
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
  private readonly qv = inject(ApiService);

  /** The modal that holds the page would cover the map. */
  protected async viewNearbyVenues(): Promise<void> {
    if (await this.qv.lowerAllModals()) this.events.publish('tab:change', Tab.Maps);
  }
}
