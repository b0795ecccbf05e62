import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { Toggles } from '../../core/data/toggles';
import { updateCopies } from '../../core/lists/copies';
import type { Beer } from '../../core/records';
import { EventBus } from '../../navigation/events';

/** The bell of a beer: whether the user is alerted when a verified venue lists it. */
@Injectable({ providedIn: 'root' })
export class BeerAlerts {
  private readonly beerSvc = inject(BeerService);
  private readonly events = inject(EventBus);
  private readonly qv = inject(ApiService);
  private readonly toggles = new Toggles();

  /** The bell changes at once on every page, and reverts on failure. */
  async toggle(beer: Pick<Beer, 'bid' | 'subscribe_status'>): Promise<void> {
    const { bid } = beer;
    const show = (isOn: boolean) => {
      beer.subscribe_status = { is_subscribed: isOn };
      updateCopies('bid', bid, { subscribe_status: beer.subscribe_status });
    };
    const toggle = async () => !!(await this.beerSvc.toggleSubscription(bid)).is_subscribed;
    await this.toggles
      .change(bid, !beer.subscribe_status?.is_subscribed, toggle, show)
      .catch(error => this.qv.handleError(error, 'Could not change the subscription status.'));
    this.events.publish('alerts:update');
  }
}
