import { Component, OnInit, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { breweryFilter, countryFilter, sortFilter, styleFilter } from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { ListResults } from '../../components/filters/list-results';
import { ListSearch } from '../../components/filters/list-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { BellButton } from '../../components/rows/bell-button';
import { EmptyItem } from '../../components/state/empty-item';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { Beer } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** The beers that the user is alerted about when they appear at a verified venue. */
@Component({
  selector: 'page-beer-subscriptions',
  imports: [PAGE_FRAME, BellButton, BeerItem, EmptyItem, ListResults, ListSearch, Tappable],
  templateUrl: './beer-subscriptions-page.html',
})
export class BeerSubscriptionsPage implements OnInit {
  private readonly beerSvc = inject(BeerService);
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);
  protected readonly stack = inject(PageStack);

  protected readonly beers = new FilteredList({
    request: options => this.userSvc.beerSubscriptions(options),
    filters: first => [
      breweryFilter(first?.breweries),
      styleFilter(first?.beerStyles),
      countryFilter(first?.countries),
      sortFilter(first?.sortOptions),
    ],
    failure: 'Could not get beer subscriptions',
  });
  private readonly lastToggle = new WeakMap<Beer, Promise<void>>();

  constructor() {
    trackPageViews('BeerSubscriptionsPage');
  }

  ngOnInit(): void {
    void this.beers.load();
  }

  /** The API can only toggle, so a beer's requests go one after the other, and the response to the last one sets the bell. */
  protected toggleNotifications(beer: Beer): void {
    flipBell(beer);
    const toggle: Promise<void> = Promise.resolve(this.lastToggle.get(beer))
      .then(() => this.beerSvc.toggleSubscription(beer.bid))
      .then(status => {
        if (this.lastToggle.get(beer) === toggle) beer.subscribe_status = status;
      })
      .catch(error => {
        flipBell(beer);
        this.qv.handleError(error, 'Could not change the subscription status.');
      });
    this.lastToggle.set(beer, toggle);
  }
}

function flipBell(beer: Beer): void {
  beer.subscribe_status = { is_subscribed: !beer.subscribe_status?.is_subscribed };
}
