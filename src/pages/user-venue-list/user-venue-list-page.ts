/*
 * Shows a searchable and filterable list of the venues where a user has checked in. The filtered
 * list object holds the search, the filters and the results, and calls back for each request with
 * the current options. The page itself only supplies the user name and starts the first load.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { categoryFilter, sortFilter } from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { ListResults } from '../../components/filters/list-results';
import { ListSearch } from '../../components/filters/list-search';
import { PAGE_FRAME } from '../../components/page-frame';
import { VenueItem } from '../../components/rows/venue-item';
import { EmptyItem } from '../../components/state/empty-item';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import { PageStack } from '../../navigation/page-stack';

/** The venues that a user has checked in at. */
@Component({
  selector: 'page-user-venue-list',
  imports: [PAGE_FRAME, DateFormatPipe, EmptyItem, ListResults, ListSearch, PluralizePipe, Tappable, VenueItem],
  templateUrl: './user-venue-list-page.html',
})
export class UserVenueListPage implements OnInit {
  /** Without a name, the signed-in user's. */
  @Input() params: { username?: string } | undefined;

  private readonly userSvc = inject(UserService);
  protected readonly stack = inject(PageStack);

  protected readonly venues = new FilteredList({
    // The name is read per request, as the inputs are not yet set when this field is created. The
    // optional access covers a page opened without parameters, which sends undefined as the name.
    request: options => this.userSvc.venues(this.params?.username, options),
    // The choices for category and sorting come from a response of the list itself. The optional
    // access lets the filters be built even when there is no such response.
    filters: first => [categoryFilter(first?.categories), sortFilter(first?.sortOptions)],
    failure: "Could not get the user's venue list.",
  });

  constructor() {
    trackPageViews('UserVenueListPage');
  }

  ngOnInit(): void {
    void this.venues.load();
  }
}
