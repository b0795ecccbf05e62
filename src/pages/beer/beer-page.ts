/*
 * Shows one beer, beginning with the record or bare id it was opened with and moving to the full
 * details once they load. `ngOnInit` starts `details`, and each successful load runs
 * `loadCheckins`, which updates both check-in lists. That order is needed because `allCheckins`
 * takes its first page out of `details.value`. The `beer` getter joins the two sources, so sharing
 * and the page's actions work before and after loading. Failed loads end in `fail`, which tells an
 * invalid id from other errors.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { FeedHead } from '../../components/checkin/feed-head';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { QvCard } from '../../components/controls/qv-card';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiResponse } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { BeerService } from '../../core/data/beer-service';
import { siteUrl } from '../../core/links/site-url';
import { ListRequests } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { BeerDetails } from '../../core/records';
import { onUnitChange } from '../../core/settings/formats';
import { ShareService } from '../../core/sharing/share-service';
import { Overlays } from '../../navigation/overlays';
import { BeerFacts } from './beer-facts';
import { BeerHead } from './beer-head';
import { KnownBeer, canBeShown } from './known-beer';

type Segment = 'friends' | 'all';

/** One beer. */
@Component({
  selector: 'page-beer',
  imports: [PAGE_FRAME, BeerFacts, BeerHead, FeedHead, PagedFeed, QvCard, TrackClick],
  templateUrl: './beer-page.html',
  styleUrl: './beer-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class BeerPage implements OnInit {
  /** `barcode` is set when a scan opened this page. */
  @Input() params!: { beer: KnownBeer; is_rec?: boolean; barcode?: string };

  private readonly beerSvc = inject(BeerService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly lists = inject(ListRequests);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly shareSvc = inject(ShareService);

  protected readonly canBeShown = canBeShown;
  protected barcode?: string;
  /** The server does not know this id. */
  protected isUnknown = false;
  /**
   * Starts with the friends, and `friendsCheckins` switches to "all" if they have none.
   */
  protected segment: Segment = 'friends';
  protected readonly segments = [
    { value: 'friends', text: 'Friends' },
    { value: 'all', text: 'All' },
  ] as const;
  protected readonly details = loader(
    async (): Promise<BeerDetails> => {
      // The details request waits for this. Without a position `near` is undefined, and the beer
      // is requested without coordinates.
      const near = await this.geolocationSvc.optionalPosition();
      return this.beerSvc.info(this.params.beer.bid, near?.latitude, near?.longitude);
    },
    error => this.fail(error),
  ).onLoaded(() => this.loadCheckins());
  /**
   * Sets `segment` directly and not through `choose`, so that the automatic switch is not tracked
   * as a tap. It runs after each load of this list, so a reload without friends' check-ins
   * switches again.
   */
  protected readonly friendsCheckins = loader(() => this.beerSvc.checkins(this.params.beer.bid, 'friends')).onLoaded(checkins => {
    if (!checkins.length) this.segment = 'all';
  });
  /** The first page is embedded in the beer's details. */
  protected readonly allCheckins = loader(async () => {
    // Details without embedded check-ins give an undefined value and not an empty list.
    const checkins = this.details.value?.checkins;
    return checkins && this.lists.embeddedCheckins(checkins);
  });

  /** What is known of the beer so far. */
  protected get beer(): KnownBeer {
    // After `fail` has cleared the details, this falls back to what the page was opened with.
    return this.details.value ?? this.params.beer;
  }

  constructor() {
    trackPageViews('BeerPage');
    // Reloads only if the loaded details have a `nearby` part. Before the first load, or without
    // that part, a change of unit requests nothing.
    onUnitChange(() => this.details.value?.nearby && void this.details.load());
  }

  ngOnInit(): void {
    this.barcode = this.params.barcode;
    void this.details.load();
  }

  ionViewDidLeave(): void {
    // Also runs when another page covers this one, so the barcode is gone when the user comes
    // back.
    this.barcode = undefined;
  }

  protected choose(segment: Segment): void {
    this.segment = segment;
    this.qv.trackEventView(segment === 'all' ? 'BeerPage:ToggleAllCheckins' : 'BeerPage:ToggleFriendsCheckins');
  }

  protected async pageActions(): Promise<void> {
    // A page opened with only an id has no name yet, and the sheet is then titled "Beer".
    const { bid, beer_name = 'Beer' } = this.beer;
    const action = await this.overlays.sheet(beer_name, [
      { text: 'Share', value: () => this.share() },
      { text: 'Propose an Edit', value: () => this.qv.visitURL(siteUrl('/beer/propose_edit', bid)) },
      { text: 'Flag as Duplicate', value: () => this.qv.visitURL(siteUrl('/beer/propose_dupe', bid)) },
      { text: 'Cancel' },
    ]);
    // The sheet gives back the `value` of the chosen entry, which is a function to run. "Cancel"
    // has none, so the `?.` skips the call.
    await action?.();
  }

  protected visitProposeBarcode(barCode: string): void {
    void this.qv.visitURL(withQuery(siteUrl('/beer/propose_barcode', this.beer.bid), { barCode }));
  }

  private loadCheckins(): void {
    this.isUnknown = false;
    void this.allCheckins.update();
    void this.friendsCheckins.update();
  }

  /** If the id has become invalid, the previously loaded content is cleared. */
  private fail(error: unknown): void {
    // Compares the server's exact wording. With any other text the error counts as an ordinary
    // failure, and the loaded details stay on the page.
    this.isUnknown = error instanceof ApiResponse && error.meta.error_detail === 'This Beer ID is invalid.';
    if (this.isUnknown) this.details.value = undefined;
    this.qv.handleError(error, 'Could not load beer details.');
  }

  private async share(): Promise<void> {
    this.qv.trackEventView('BeerPage:Share');
    try {
      // Search hits and links lack the slug that the URL needs, and rows of a brewery's page may lack the brewery.
      const isEnough = this.beer.beer_slug && this.beer.brewery;
      // The compact record is requested only if the slug or the brewery is missing. This is also
      // why `brewery!` holds for the beer at hand.
      const { beer_name, brewery, beer_slug, bid } = isEnough ? this.beer : await this.beerSvc.infoCompact(this.beer.bid);
      const text = `${beer_name} ${brewery!.brewery_name} on Quorvel `;
      await this.shareSvc.shareLink(text, siteUrl('/b', beer_slug, bid), 'Share This Beer', 'Could not share beer');
    } catch (error) {
      this.qv.handleError(error, 'Could not share the beer.');
    }
  }
}
