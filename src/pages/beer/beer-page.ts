import { Component, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { LoadFailure } from '../../components/state/load-failure';
import { Message } from '../../components/state/message';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { QvCard } from '../../components/controls/qv-card';
import { Refresher } from '../../components/state/refresher';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Skeleton } from '../../components/state/skeleton';
import { TrackClick } from '../../components/controls/track-click';
import { ApiResponse } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { buildSettings } from '../../core/build-settings';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { CheckinPagedList, ListRequests } from '../../core/lists/list-requests';
import { ListLoader, PagedList } from '../../core/lists/paged-list';
import { withQuery } from '../../core/api/paths';
import { Beer, Checkin } from '../../core/records';
import { ShareService } from '../../core/sharing/share-service';
import { BackButton } from '../../navigation/back-buttons';
import { Overlays } from '../../navigation/overlays';
import { Icon } from '../../theme/icon';
import { BeerFacts } from './beer-facts';
import { BeerHead } from './beer-head';
import { KnownBeer } from './known-beer';

type Segment = 'friends' | 'all';

/** One beer. */
@Component({
  selector: 'page-beer',
  imports: [
    BackButton,
    BeerFacts,
    BeerHead,
    CenteredSpinner,
    Icon,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadFailure,
    Message,
    PagedFeed,
    QvCard,
    Refresher,
    SegmentBar,
    Skeleton,
    TrackClick,
  ],
  templateUrl: './beer-page.html',
})
export class BeerPage implements OnInit {
  /** The barcode that was scanned, when it led here. */
  @Input() params!: { beer: KnownBeer; is_rec?: boolean; barcode?: string };

  private readonly beerSvc = inject(BeerService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly lists = inject(ListRequests);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly shareSvc = inject(ShareService);

  protected barcode?: string;
  protected failure?: 'unknown beer' | 'other';
  protected segment: Segment = 'friends';
  protected readonly segments = [
    { value: 'friends', text: 'Friends' },
    { value: 'all', text: 'All' },
  ] as const;
  protected readonly details = new ListLoader<Beer>();
  protected readonly friendsCheckins = new ListLoader<CheckinPagedList>();
  protected readonly allCheckins = { list: new PagedList<Checkin>(), loading: false };

  /** What is known of the beer so far. */
  protected get beer(): KnownBeer {
    return this.details.list ?? this.params.beer;
  }

  ngOnInit(): void {
    this.barcode = this.params.barcode;
    void this.load();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('BeerPage');
  }

  ionViewDidLeave(): void {
    this.barcode = undefined;
  }

  protected readonly load = async (): Promise<void> => {
    if (this.failure === 'other') this.failure = undefined;
    try {
      await this.details.load(async () => {
        const near = await this.geolocationSvc.optionalPosition();
        return this.beerSvc.info(this.beer.bid, near?.latitude, near?.longitude);
      });
      this.failure = undefined;
      const { checkins } = this.beer;
      if (checkins) this.allCheckins.list = this.lists.embeddedCheckins(checkins);
      void this.loadFriendsCheckins();
    } catch (error) {
      const isUnknown = error instanceof ApiResponse && error.meta.error_detail === 'This Beer ID is invalid.';
      this.failure = isUnknown ? 'unknown beer' : 'other';
      this.qv.handleError(error, 'Could not load beer details.');
    }
  };

  protected async loadFriendsCheckins(): Promise<void> {
    try {
      await this.friendsCheckins.load(() => this.beerSvc.checkins(this.beer.bid, 'friends'));
      if (!this.friendsCheckins.list?.length) this.segment = 'all';
    } catch (error) {
      this.qv.handleError(error);
    }
  }

  protected choose(segment: Segment): void {
    this.segment = segment;
    this.qv.trackEventView(segment === 'all' ? 'BeerPage:ToggleAllCheckins' : 'BeerPage:ToggleFriendsCheckins');
  }

  protected async pageActions(): Promise<void> {
    const { bid, beer_name = 'Beer' } = this.beer;
    const action = await this.overlays.sheet(beer_name, [
      { text: 'Share', value: () => this.share() },
      { text: 'Propose an Edit', value: () => this.qv.visitURL(`${buildSettings.webSite}/beer/propose_edit/${bid}`) },
      { text: 'Flag as Duplicate', value: () => this.qv.visitURL(`${buildSettings.webSite}/beer/propose_dupe/${bid}`) },
      { text: 'Cancel' },
    ]);
    await action?.();
  }

  protected visitProposeBarcode(barCode: string): void {
    void this.qv.visitURL(withQuery(`${buildSettings.webSite}/beer/propose_barcode/${this.beer.bid}`, { barCode }));
  }

  private async share(): Promise<void> {
    this.qv.trackEventView('BeerPage:Share');
    try {
      // A search hit or a link does not tell all that the address needs.
      const { beer_name, brewery, beer_slug, bid } = this.beer.beer_slug ? this.beer : await this.beerSvc.infoCompact(this.beer.bid);
      const text = `${beer_name} ${brewery?.brewery_name} on Quorvel `;
      await this.shareSvc.shareLink(text, `${buildSettings.webSite}/b/${beer_slug}/${bid}`, 'Share This Beer');
    } catch (error) {
      this.qv.handleError(error, 'Could not share the beer.');
    }
  }
}
