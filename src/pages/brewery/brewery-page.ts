import { Component, Input, OnInit, inject } from '@angular/core';
import { FeedHead } from '../../components/checkin/feed-head';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiService } from '../../core/api/api-service';
import { BreweryService } from '../../core/data/brewery-service';
import { siteUrl } from '../../core/links/site-url';
import { ListRequests } from '../../core/lists/list-requests';
import { loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { onUnitChange } from '../../core/settings/formats';
import { ShareService } from '../../core/sharing/share-service';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { BreweryCards } from './brewery-cards';
import { BreweryHead } from './brewery-head';
import type { KnownBrewery } from './known-brewery';

/** One brewery. */
@Component({
  selector: 'page-brewery',
  imports: [PAGE_FRAME, BreweryCards, BreweryHead, FeedHead, PagedFeed],
  templateUrl: './brewery-page.html',
})
export class BreweryPage implements OnInit {
  @Input() params!: { brewery: KnownBrewery };

  private readonly brewerySvc = inject(BreweryService);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly lists = inject(ListRequests);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly shareSvc = inject(ShareService);
  private readonly stack = inject(PageStack);

  protected segment: 'friends' | 'all' = 'friends';
  protected readonly segments = [
    { value: 'friends', text: 'Friends' },
    { value: 'all', text: 'Global' },
  ] as const;
  protected readonly details = loader(async () => {
    const near = await this.geolocationSvc.optionalPosition();
    return this.brewerySvc.info(this.breweryId, near?.latitude, near?.longitude);
  }, 'Could not load brewery details.').onLoaded(() => {
    void this.allCheckins.update();
    void this.friendsCheckins.update();
  });
  protected readonly friendsCheckins = loader(() => this.brewerySvc.checkins(this.breweryId, 'friends')).onLoaded(checkins => {
    if (!checkins.length) this.segment = 'all';
  });
  /** Usually the first page comes with the brewery's details. */
  protected readonly allCheckins = loader(async () => {
    const { checkins } = this.details.value ?? {};
    return checkins ? this.lists.embeddedCheckins(checkins) : this.brewerySvc.checkins(this.breweryId);
  });

  /** What is known of the brewery so far. */
  protected get brewery(): KnownBrewery {
    return this.details.value ?? this.params.brewery;
  }

  /** Links carry it as text. */
  private get breweryId(): number {
    return Number(this.params.brewery.brewery_id);
  }

  constructor() {
    trackPageViews('BreweryPage');
    onUnitChange(() => this.details.value?.nearby && void this.details.load());
  }

  ngOnInit(): void {
    void this.details.load();
  }

  protected viewDetails(): void {
    void this.stack.push('BreweryDetailPage', { brewery: { ...this.brewery, brewery_id: this.breweryId } });
  }

  protected async pageActions(name: string): Promise<void> {
    const action = await this.overlays.sheet(name, [
      { text: 'Share', value: () => this.share(name) },
      { text: 'Add To List', value: () => this.addToList() },
      { text: 'Propose an Edit', value: () => this.qv.visitURL(siteUrl('/brewery/propose_edit', this.breweryId)) },
      { text: 'Flag as Duplicate', value: () => this.qv.visitURL(siteUrl('/brewery/propose_dupe', this.breweryId)) },
      { text: 'Cancel' },
    ]);
    await action?.();
  }

  private async addToList(): Promise<void> {
    this.qv.trackEventView('BreweryPage:AddToList');
    await this.overlays.modal('AddToListPage', { item: { item_id: this.breweryId, item_type: 'brewery' } });
  }

  private async share(name: string): Promise<void> {
    this.qv.trackEventView('BreweryPage:Share');
    try {
      // Search hits lack the slug that the URL needs.
      const { brewery_slug } = this.brewery.brewery_slug ? this.brewery : await this.brewerySvc.infoCompact(this.breweryId);
      await this.shareSvc.shareFullLink(`${name} on Quorvel`, siteUrl('/w', brewery_slug, this.breweryId));
    } catch (error) {
      this.qv.logError(error);
    }
  }
}
