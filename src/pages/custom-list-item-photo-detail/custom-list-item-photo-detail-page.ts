import { AsyncPipe, NgTemplateOutlet } from '@angular/common';
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BeerItem } from '../../components/rows/beer-item';
import { BreweryItem } from '../../components/rows/brewery-item';
import { darkenStatusBar } from '../../components/photos/dark-status-bar';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { MoreButton } from '../../components/rows/more-button';
import { Tappable } from '../../components/controls/tappable';
import { VenueItem } from '../../components/rows/venue-item';
import { ApiService } from '../../core/api/api-service';
import type { CustomListItem } from '../../core/records';
import { CloseButton } from '../../navigation/back-buttons';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { StackBelow } from '../../navigation/stack-below';

/** The user's own photo of something on a list. */
@Component({
  selector: 'page-custom-list-item-photo-detail',
  imports: [
    AsyncPipe,
    BeerItem,
    BreweryItem,
    CloseButton,
    DateFormatPipe,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    MoreButton,
    NgTemplateOutlet,
    Tappable,
    VenueItem,
  ],
  providers: [StackBelow, { provide: PageStack, useExisting: StackBelow }],
  host: { class: 'viewer' },
  templateUrl: './custom-list-item-photo-detail-page.html',
})
export class CustomListItemPhotoDetailPage implements OnInit {
  @Input() params!: { item: CustomListItem; parentNavCtrl: PageStack };

  private readonly qv = inject(ApiService);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(StackBelow);

  constructor() {
    darkenStatusBar();
  }

  ngOnInit(): void {
    this.stack.stack = this.params.parentNavCtrl;
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('CustomListItemPhotoDetailPage');
  }

  protected get item(): CustomListItem {
    return this.params.item;
  }

  protected view(): void {
    const { beer, brewery, item_type, venue } = this.item;
    if (item_type === 'beer' && beer) void this.stack.push('BeerPage', { beer });
    else if (item_type === 'venue') void this.stack.push('VenuePage', { venue });
    else void this.stack.push('BreweryPage', { brewery });
  }

  protected async viewOptions(): Promise<void> {
    const { beer, brewery_name, item_type, venue_name } = this.item;
    const view = () => this.view();
    const [title, ...choices] = {
      beer: [beer?.beer_name, { text: 'Check-in', value: () => void this.checkin() }, { text: 'View Beer', value: view }] as const,
      venue: [venue_name, { text: 'View Venue', value: view }] as const,
      brewery: [brewery_name, { text: 'View Brewery', value: view }] as const,
    }[item_type];
    const action = await this.overlays.sheet(title ?? '', [...choices, { text: 'Cancel' }]);
    action?.();
  }

  private async checkin(): Promise<void> {
    await this.stack.closeModal();
    await this.overlays.modal('CheckinPage', { beer: this.item.beer, fromList: true, listMeta: this.item });
  }
}
