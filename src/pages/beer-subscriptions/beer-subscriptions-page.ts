/*
 * Shows the subscribed beers in a list that can be searched and filtered, with `FilteredList`
 * doing the requests. `ngOnInit` starts the first load. Later changes of the alerts cause a
 * request from here only while the list is empty, so rows that are already shown stay in place.
 */
import { Component, OnInit, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { breweryFilter, countryFilter, sortFilter, styleFilter } from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { ListResults } from '../../components/filters/list-results';
import { ListSearch } from '../../components/filters/list-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerAlerts } from '../../components/rows/beer-alerts';
import { BeerItem } from '../../components/rows/beer-item';
import { BellButton } from '../../components/rows/bell-button';
import { EmptyItem } from '../../components/state/empty-item';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import { updateOn } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

/** The beers that the user is alerted about when they appear at a verified venue. */
@Component({
  selector: 'page-beer-subscriptions',
  imports: [PAGE_FRAME, BellButton, BeerItem, EmptyItem, ListResults, ListSearch, Tappable],
  templateUrl: './beer-subscriptions-page.html',
})
export class BeerSubscriptionsPage implements OnInit {
  protected readonly alerts = inject(BeerAlerts);
  private readonly userSvc = inject(UserService);
  protected readonly stack = inject(PageStack);

  protected readonly beers = new FilteredList({
    request: options => this.userSvc.beerSubscriptions(options),
    // `first` may be undefined, hence the `?.`: the filters must also be buildable without any
    // choices.
    filters: first => [
      breweryFilter(first?.breweries),
      styleFilter(first?.beerStyles),
      countryFilter(first?.countries),
      sortFilter(first?.sortOptions),
    ],
    failure: 'Could not get beer subscriptions',
  });

  constructor() {
    trackPageViews('BeerSubscriptionsPage');
    // The comparison with 0 matters: before the first load `list` is missing, the length is
    // undefined, and no second request starts beside the first. With 3 rows loaded the event
    // changes nothing here.
    updateOn(['alerts:update'], () => this.beers.list?.length === 0 && this.beers.loader.update());
  }

  ngOnInit(): void {
    void this.beers.load();
  }
}
