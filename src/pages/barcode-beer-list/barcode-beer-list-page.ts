/*
 * Lets the user say which beer a scanned barcode belongs to, and closes with that beer. With
 * matches it starts in the 'select' view, otherwise in 'search'. Both views share
 * `session.results`: first it holds the matches passed in, later what a search finds. The view
 * also decides what a tap means, since only a beer picked in 'search' is proposed for the barcode
 * before the modal closes.
 */
import { Component, Input, OnInit, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { QvCard } from '../../components/controls/qv-card';
import { SearchBar } from '../../components/controls/search-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { EmptyItem } from '../../components/state/empty-item';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { BeerService } from '../../core/data/beer-service';
import { siteUrl } from '../../core/links/site-url';
import { trackPageViews } from '../../core/phone/page-views';
import { ToastService } from '../../core/phone/toast-service';
import { ListedBeer } from '../../core/records/models';
import { SearchSession } from '../../core/search/search-session';
import { injectCloseModal } from '../../navigation/close-modal';
import { PageHooks } from '../../navigation/page-types';

/** Asks which beer was scanned. One that is not among the matches can be searched, and is then tied to the code. */
@Component({
  selector: 'page-barcode-beer-list',
  imports: [PAGE_FRAME, BeerItem, EmptyItem, IonButton, IonButtons, QvCard, SearchBar, Tappable],
  templateUrl: './barcode-beer-list-page.html',
})
export class BarcodeBeerListPage implements OnInit, PageHooks {
  @Input() params!: { barcode: string; beers?: ListedBeer[]; unverified?: boolean };
  readonly closeModal = injectCloseModal<ListedBeer>();

  private readonly beerSvc = inject(BeerService);
  private readonly qv = inject(ApiService);
  private readonly toastSvc = inject(ToastService);
  private readonly searchBar = viewChild(SearchBar);

  /**
   * Starts as 'search', so `ngOnInit` has to act only when there are matches.
   */
  protected view: 'select' | 'search' = 'search';
  protected readonly session = new SearchSession(term => this.beerSvc.search(term), 'Could not search for beer.');

  constructor() {
    trackPageViews('BarcodeBeerListPage');
  }

  ngOnInit(): void {
    const { beers } = this.params;
    // A missing list and an empty one are treated alike: the page stays in the search view.
    if (!beers?.length) return;
    this.view = 'select';
    this.session.results.set(beers);
  }

  ionViewDidEnter(): void {
    this.focusSearch();
  }

  protected openSearch(): void {
    this.view = 'search';
    // Clears the matches, which would otherwise stand in the search view as if they had been
    // searched for.
    this.session.results.reset();
    this.focusSearch();
  }

  protected async selectBeer(beer: ListedBeer): Promise<void> {
    // A match is returned as it is, with no proposal sent.
    if (this.view === 'select') return this.closeModal(beer);
    const reply = await this.qv.attempt(
      () => this.beerSvc.proposeBarcode(beer.bid, this.params.barcode),
      'Could not associate beer with barcode',
    );
    // Without a reply the modal stays open and nothing is confirmed, so the user can try again or
    // pick another beer.
    if (!reply) return;
    this.toastSvc.toast('Got it! The barcode you scanned has been associated with this beer.');
    await this.closeModal(beer);
  }

  protected async reportProblem({ bid }: ListedBeer): Promise<void> {
    const access_token = await this.qv.getAccessToken();
    await this.qv.visitURL(withQuery(siteUrl('/beer/propose_barcode', bid), { access_token, barCode: this.params.barcode }));
  }

  /** The box is drawn first, and the stack has moved the focus to the heading. */
  private focusSearch(): void {
    // `searchBar()` is read when the timer fires, not when it is set, so a bar drawn in the
    // meantime is found. If there is none, nothing happens.
    setTimeout(() => this.searchBar()?.selectText(), 100);
  }
}
