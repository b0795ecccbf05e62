import { Component, Input, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { SearchBar } from '../../components/controls/search-bar';
import { SegmentBar } from '../../components/controls/segment-bar';
import { PAGE_FRAME } from '../../components/page-frame';
import { MissingPart } from '../../components/state/missing-part';
import { ApiService } from '../../core/api/api-service';
import { SEARCH_SEGMENTS } from '../../core/search/catalogue-search';
import { whileAlive, whileShown } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { DiscoverScan } from './discover-scan';
import { DiscoverSearch } from './discover-search';
import { SearchView } from './search-view';
import { StartView } from './start-view';

/** The Discover tab: the start view and, once the search box is tapped, the search. */
@Component({
  selector: 'page-discover',
  imports: [PAGE_FRAME, MissingPart, SearchBar, SearchView, SegmentBar, StartView],
  providers: [DiscoverScan, DiscoverSearch],
  templateUrl: './discover-page.html',
  styleUrl: './discover-page.css',
  encapsulation: ViewEncapsulation.None,
  host: { '(keydown.escape)': 'escape()' },
})
export class DiscoverPage implements OnInit {
  /** Another page opens an instance of its own, which only searches. */
  @Input() params: { searchForBeer?: boolean; scanForBeer?: boolean } | undefined;

  protected readonly scanner = inject(DiscoverScan);
  protected readonly search = inject(DiscoverSearch);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);

  protected readonly segments = SEARCH_SEGMENTS;
  protected readonly refresh = () => this.startView().load(true);

  private readonly searchBar = viewChild.required(SearchBar);
  private readonly startView = viewChild.required(StartView);
  private readonly content = viewChild.required(IonContent);

  constructor() {
    whileShown('recent:beer', ({ bid }) => this.search.remember('Beer', bid));
    // These are for the instance of the tab. Coming from another tab resets the search, as back does.
    whileAlive('discover:tab', () => !this.params && this.stepBack('back'));
    whileAlive('discover:scan', () => !this.params && this.stack.popToRoot(false).then(() => this.scanForBeer()));
    whileAlive('discover:focus', () => !this.params && this.stack.popToRoot(false).then(() => this.focusSoon()));
  }

  ngOnInit(): void {
    this.search.isOpen = !!this.params;
    if (this.params?.scanForBeer) void this.stack.opened.then(() => this.scanForBeer());
  }

  ionViewWillEnter(): void {
    this.search.readSettings().catch(error => this.qv.logError(error));
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('DiscoverPage');
    if (this.params?.searchForBeer) this.focusSoon();
  }

  /** Unlike a tap on the open tab or on the cancel button, back also resets the search to beers. */
  stepBack(by: 'back' | 'tab'): boolean {
    if (!this.search.isOpen || this.params) return false;
    if (by === 'back') this.search.segment = 'beer';
    this.closeSearch();
    return true;
  }

  protected async openSearch(): Promise<void> {
    if (this.search.isOpen) return;
    this.search.isOpen = true;
    await this.content().scrollToTop();
  }

  protected focusSearch(): void {
    void this.openSearch();
    this.searchBar().focus();
  }

  /** From a result, which is hidden with the search. The box itself handles its own Escape. */
  protected escape(): void {
    if (!this.search.isOpen) return;
    this.closeSearch();
    this.searchBar().focus();
  }

  /** A page that was pushed for a search ends with it. */
  protected closeSearch(): void {
    if (this.params) return void this.stack.pop();
    this.search.close();
    void this.content().scrollToTop();
  }

  /** Scans a product at once. A beer that the scan does not find can then be searched. */
  private scanForBeer(): void {
    this.search.isOpen = true;
    this.search.segment = 'beer';
    void this.scanner.processBarcode();
  }

  /** The box takes the focus only once it is on screen. */
  private focusSoon(): void {
    setTimeout(() => void this.qv.loading.gone().then(() => this.focusSearch()), 50);
  }
}
