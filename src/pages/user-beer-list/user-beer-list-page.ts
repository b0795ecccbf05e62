/*
 * Lists a user's distinct beers, with filters, an order and a date range that can be preset by
 * whoever opens the page. The init hook turns the params into the options of the first load, and
 * later loads go through the same filtered list. Most filters are built from the choices that come
 * with a list; the date range is a single object kept by the page and brought up to date after
 * each load.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import {
  MultiDateFilterOption,
  breweryFilter,
  countryFilter,
  servingFilter,
  sortFilter,
  styleFilter,
} from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { ListResults } from '../../components/filters/list-results';
import { ListSearch } from '../../components/filters/list-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { EmptyItem } from '../../components/state/empty-item';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import { UserService } from '../../core/data/user-service';
import { dayText } from '../../core/dates';
import { trackPageViews } from '../../core/phone/page-views';
import type { Day, Id } from '../../core/records';
import { Formats } from '../../core/settings/formats';
import { PageStack } from '../../navigation/page-stack';

interface Params {
  /** Without a name, the list is the signed-in user's. */
  username?: string;
  /** The list is the signed-in user's own: each row offers their check-ins. */
  authUser?: boolean;
  // The order and filters to start with. The dates count only together.
  sort?: string;
  style_id?: Id;
  country_id?: Id;
  container_id?: Id;
  /**
   * Ignored unless the end date is given as well.
   */
  start_date?: Day;
  end_date?: Day;
}

/** The distinct beers that a user has checked in. */
@Component({
  selector: 'page-user-beer-list',
  imports: [PAGE_FRAME, BeerItem, DateFormatPipe, EmptyItem, ListResults, ListSearch, PluralizePipe, Tappable],
  templateUrl: './user-beer-list-page.html',
})
export class UserBeerListPage implements OnInit {
  @Input() params: Params | undefined;

  private readonly userSvc = inject(UserService);
  private readonly formats = inject(Formats);
  protected readonly stack = inject(PageStack);

  /**
   * Created once and handed out again by the filters callback, so `onLoaded` changes the very
   * object that the filters show.
   */
  private readonly dateRange = new MultiDateFilterOption({
    title: 'Date',
    options: [
      { title: 'Start Date', modelKey: 'startDate' },
      { title: 'End Date', modelKey: 'endDate' },
    ],
  });

  protected readonly beers = new FilteredList({
    // The name is read at each request. Without params it is undefined, which stands for the
    // signed-in user.
    request: options => this.userSvc.beers(this.params?.username, options),
    filters: first => [
      breweryFilter(first?.breweries),
      styleFilter(first?.beerStyles),
      servingFilter(first?.containers),
      countryFilter(first?.countries),
      this.dateRange,
      sortFilter(first?.sortOptions),
    ],
    failure: "Could not get the user's beer list",
    onLoaded: ({ dates }) => {
      // Relies on the order of the options above: start first, end second.
      const [start, end] = this.dateRange.options;
      // Starts at the user's first check-in if the list names it, and otherwise keeps the date it
      // had.
      start.defaultDate = dates?.first_checkin_date ?? start.defaultDate;
      end.defaultDate = dayText(new Date());
      // Follows the options in force, so dates preset through the params show as set just like
      // dates picked by hand.
      start.isSet = !!this.beers.options.startDate;
      end.isSet = !!this.beers.options.endDate;
      start.dateFormat = end.dateFormat = this.formats.datePattern();
    },
  });

  constructor() {
    trackPageViews('UserBeerListPage');
  }

  ngOnInit(): void {
    const { sort, style_id, country_id, container_id, start_date, end_date } = this.params ?? {};
    // Half a range is dropped: a start date alone gives an empty object, and the list loads
    // without date limits.
    const dates = start_date && end_date ? { startDate: start_date, endDate: end_date } : {};
    // The params use other key names than the options, so each is mapped here. Those not given are
    // passed as undefined.
    void this.beers.load({ sort, styleId: style_id, countryId: country_id, containerId: container_id, ...dates });
  }
}
