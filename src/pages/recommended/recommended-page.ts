/*
 * Lists recommended beers, each with a sentence about the friends who had it. The list comes
 * either from the opener, through the parameters, or from the server, for the present position if
 * there is one. In both cases it ends up in the same loader, from which the template draws the
 * rows, further pages and the pull to refresh. A tap opens the beer's page and marks it as
 * recommended.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import type { PagedList } from '../../core/lists/paged-list';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { ListedBeer } from '../../core/records/models';
import { PageStack } from '../../navigation/page-stack';
import { RecommendedFriendList } from './recommended-friend-list';

/** Beers that the user may like, with the friends who had them. */
@Component({
  selector: 'page-recommended',
  imports: [PAGE_FRAME, BeerItem, QvCard, RecommendedFriendList, Tappable],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Recommended</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="beers.reload" />
      <qv-loaded skeleton="rows-in-card" more="Could not load next page of recommendations." [of]="beers">
        <qv-card>
          @for (beer of beers.value; track beer) {
            <beer-item
              qvTap
              [beer]="beer"
              [hasHad]="beer.has_had"
              [isRecommended]="true"
              (click)="stack.push('BeerPage', { beer, is_rec: true })"
            >
              <recommended-friend-list [friends]="beer.friends" />
            </beer-item>
          }
        </qv-card>
      </qv-loaded>
    </ion-content>
  `,
})
export class RecommendedPage implements OnInit {
  /** The opener's own list: what it removes from it disappears here too. */
  @Input() params: { beers?: PagedList<ListedBeer> } | undefined;

  private readonly geolocationSvc = inject(GeolocationService);
  private readonly userSvc = inject(UserService);
  protected readonly stack = inject(PageStack);

  /**
   * Asks for the position anew at each run instead of keeping one, so a later load can follow a
   * user who has moved.
   */
  protected readonly beers = loader(async () => {
    const near = await this.geolocationSvc.optionalPosition();
    // The position is optional. Without one both coordinates are undefined, and the request is
    // still made.
    return this.userSvc.recommended(near?.latitude, near?.longitude);
  }, 'Could not get recommended beers');

  constructor() {
    trackPageViews('RecommendedPage');
  }

  ngOnInit(): void {
    // A list that was handed over is put into the loader as the same object and not fetched again.
    // Copying it would cut the tie to the opener's removals. An opener that passes no list gets a
    // normal first load.
    if (this.params?.beers) this.beers.set(this.params.beers);
    else void this.beers.load();
  }
}
