import { Component, Input, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { venueAddressLine } from '../../components/rows/address-line';
import { BeerItem } from '../../components/rows/beer-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { RowPicture } from '../../components/rows/row-picture';
import { DateFormatPipe, RelativeTimePipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import type { VenueUpdate } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** The beers or events that a followed venue has added: the first three, and a link to all. */
@Component({
  selector: 'venue-update-card',
  imports: [BeerItem, DateFormatPipe, MoreArrow, PluralizePipe, RelativeTimePipe, RowPicture, Tappable],
  host: { class: 'card' },
  templateUrl: './venue-update-card.html',
})
export class VenueUpdateCard {
  @Input({ required: true }) update!: VenueUpdate;

  protected readonly stack = inject(PageStack);
  protected readonly venueAddressLine = venueAddressLine;
}
