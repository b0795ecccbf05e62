import { Component, Input, OnInit, ViewChild, ViewEncapsulation, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { SearchBar } from '../../components/controls/search-bar';
import { SegmentBar } from '../../components/controls/segment-bar';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiService } from '../../core/api/api-service';
import { whileAlive, whileShown } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { DiscoverSearch } from './discover-search';
import { SearchView } from './search-view';
import { StartView } from './start-view';

/** The Discover tab: the start view and, once the search box is tapped, the search. */
@Component({
  selector: 'page-discover',
  imports: [PAGE_FRAME, SearchBar, SearchView, SegmentBar, StartView],
  providers: [DiscoverSearch],
  templateUrl: './discover-page.html',
  styleUrl: './discover-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class DiscoverPage implements OnInit {
  @Input() params: { searchForBeer?: boolean; scanForBeer?: boolean } | undefined;

  protected readonly search = inject(DiscoverSearch);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);

  protected readonly segments = [
    { value: 'beer', text: 'Beer' },
    { value: 'brewery', text: 'Brewery' },
    { value: 'venue', text: 'Venue' },
  ] as const;
  protected readonly refresh = () => this.startView.load(true);

  @ViewChild(SearchBar) protected searchBar!: SearchBar;
  @ViewChild(StartView) private startView!: StartView;
  @ViewChild(IonContent) private content!: IonContent;

  constructor() {
    whileShown('recent:beer', ({ bid }) => this.search.remember('Beer', bid));
    // An instance that another page opened for a search has parameters, and ignores the tab's events.
    whileAlive('discover:tab', () => !this.params && this.stepBack('back'));
    whileAlive('discover:scan', () => !this.params && this.scan());
    whileAlive('discover:focus', () => !this.params && this.stack.popToRoot(false).then(() => this.focusSoon()));
  }

  ngOnInit(): void {
    this.search.isOpen = !!this.params?.searchForBeer;
  }

  ionViewWillEnter(): void {
    this.search.readSettings().catch(error => this.qv.logError(error));
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('DiscoverPage');
    if (this.params?.searchForBeer) this.focusSoon();
  }

  /** Unlike a tap on the tab or on the cancel button, back also resets the search to beers. */
  stepBack(by: 'back' | 'tab'): boolean {
    if (!this.search.isOpen || this.params?.searchForBeer) return false;
    if (by === 'back') this.search.segment = 'beer';
    this.closeSearch();
    return true;
  }

  protected async openSearch(): Promise<void> {
    if (this.search.isOpen) return;
    this.search.isOpen = true;
    await this.content.scrollToTop();
  }

  /** A page that was pushed for a search ends with it. */
  protected closeSearch(): void {
    if (this.params?.searchForBeer) return void this.stack.pop();
    this.search.close();
    void this.content.scrollToTop();
  }

  protected scan(): void {
    void this.stack.push('BarcodeBeerListPage');
  }

  /** The box takes the focus only once it is on screen. */
  private focusSoon(): void {
    setTimeout(() => this.searchBar.focus(), 50);
  }
}
