/*
 * Searches breweries by name, hands the chosen one to the caller's callback and closes itself. A
 * `SearchSession` holds the term and the results: the search bar feeds it, and the template draws
 * from it. A newly created brewery goes through the same `selectBrewery` as a found one, so the
 * caller gets both in the same way.
 */
import { Component, Input, inject, viewChild } from '@angular/core';
import { SearchBar } from '../../components/controls/search-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BreweryItem } from '../../components/rows/brewery-item';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { trackPageViews } from '../../core/phone/page-views';
import { Brewery } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { SearchSession } from '../../core/search/search-session';
import { injectClosePage } from '../../navigation/close-page';
import { Overlays } from '../../navigation/overlays';
import { PageHooks } from '../../navigation/page-types';

/** Picks the brewery of a new beer, or adds one that the search does not find. */
@Component({
  selector: 'page-brewery-search',
  imports: [PAGE_FRAME, BreweryItem, EmptyItem, LoadFailure, SearchBar, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Brewery Search</ion-title>
      </ion-toolbar>
      <qv-searchbar showCancelButton [value]="session.term" (valueChange)="session.search($event)" (cancel)="closePage()" />
    </ion-header>
    <ion-content class="one-list" [qvTopOf]="session.results.value">
      @if (session.results.state === 'failed') {
        <load-failure (retry)="session.search()" />
      }
      @for (brewery of session.results.value?.items; track brewery.brewery_id) {
        <brewery-item qvTap [brewery]="brewery" [showLocationSearch]="true" (click)="selectBrewery(brewery)" />
      }
      @if (hasSearched && !session.results.error) {
        <empty-item qvTap (click)="viewCreateBrewery()">
          <span class="name">Can't find the brewery?</span>
          <span class="s2">
            Tap here to add
            @if (session.term.trim(); as name) {
              <b>{{ name }}</b>.
            } @else {
              it.
            }
          </span>
        </empty-item>
      }
    </ion-content>
  `,
})
export class BrewerySearchPage implements PageHooks {
  /**
   * The callback is the way the choice gets back to the caller. It is not called if the user
   * cancels.
   */
  @Input() params!: { onBrewerySelected: (brewery: Brewery) => void };

  private readonly overlays = inject(Overlays);
  private readonly searchSvc = inject(SearchService);
  private readonly searchBar = viewChild.required(SearchBar);

  protected readonly closePage = injectClosePage();
  protected readonly session = new SearchSession(term => this.searchSvc.algoliaSearchBreweries(term), 'Could not search breweries');
  /** Adding a brewery is offered only after a search has had an answer: until then the brewery may be there. */
  protected hasSearched = false;

  constructor() {
    // Set by the first answer and not reset afterwards, so the offer stays visible while later
    // searches run. After a failed search the template hides it by testing `results.error`.
    this.session.results.onLoaded(() => (this.hasSearched = true));
    trackPageViews('BrewerySearchPage');
  }

  ionViewDidEnter(): void {
    // After the stack has moved the focus to the title.
    setTimeout(() => this.searchBar().focus(), 100);
  }

  protected selectBrewery(brewery: Brewery): void {
    // The callback runs before the page starts to close, so the caller has the brewery by the time
    // its own page is back.
    this.params.onBrewerySelected(brewery);
    void this.closePage();
  }

  protected async viewCreateBrewery(): Promise<void> {
    // The term is passed as typed, to start the new brewery's name. Only the text on the page
    // trims it.
    const brewery = await this.overlays.modal('CreateBreweryPage', { breweryName: this.session.term });
    // A modal closed without a result leaves this page open, with its term and results unchanged.
    if (brewery) this.selectBrewery(brewery);
  }
}
