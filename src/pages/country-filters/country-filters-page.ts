/*
 * Shows countries that can be narrowed by typing, and closes the modal with the record tapped.
 * Whether passed in or fetched, the list ends up in the same loader, so the template has one
 * source for its loading, failed and filled states. The visible rows are derived from that list
 * and the search term.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { SearchBar } from '../../components/controls/search-bar';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { Country } from '../../core/records';
import { injectCloseModal } from '../../navigation/close-modal';

/** Picks a country from the list passed in, or else from the server's. Returns the record. */
@Component({
  selector: 'page-country-filters',
  imports: [PAGE_FRAME, MoreArrow, SearchBar],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-close-button slot="start" />
        <ion-title>{{ params?.title ?? 'Filter By Country' }}</ion-title>
      </ion-toolbar>
      @if (!countries.loading) {
        <qv-searchbar showCancelButton [(value)]="searchTerm" />
      }
    </ion-header>
    <ion-content class="one-list" [qvTopOf]="searchTerm">
      <qv-loaded [of]="countries" skeleton="lines" failed="We were unable to load the countries.">
        <h2 class="lab list-head">Countries</h2>
        @for (country of shown; track country) {
          <button type="button" class="row one-line tap" (click)="closeModal(country)">
            <span class="t name">{{ country.country_name }}</span><more-arrow />
          </button>
        } @empty {
          <qv-message><p>Nothing found.</p></qv-message>
        }
      </qv-loaded>
    </ion-content>
  `,
})
export class CountryFiltersPage implements OnInit {
  /**
   * May be missing altogether; the title then falls back to the one in the template and the list
   * is loaded.
   */
  @Input() params: { title?: string; countries?: Country[] } | undefined;
  readonly closeModal = injectCloseModal<Country>();

  private readonly userSvc = inject(UserService);

  protected readonly countries = loader(() => this.userSvc.countries(), 'Could not load countries');
  protected searchTerm = '';

  constructor() {
    trackPageViews('CountryFiltersPage');
  }

  ngOnInit(): void {
    // A passed list is used as it is, even an empty one, and makes no request. CreateAccountPage
    // passes undefined while its own request is unfinished, and then this page loads the list
    // itself.
    if (this.params?.countries) this.countries.set(this.params.countries);
    else void this.countries.load();
  }

  /**
   * Worked out anew at each read, so the loaded list is never cut down. Before there is a list the
   * result is empty.
   */
  protected get shown(): Country[] {
    const start = this.searchTerm.toLowerCase();
    // Matches only the beginning of a name, in either case: 'ice' finds Iceland, 'land' does not.
    // With nothing typed, every country passes.
    return (this.countries.value ?? []).filter(country => country.country_name.toLowerCase().startsWith(start));
  }
}
