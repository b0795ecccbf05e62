import { NgTemplateOutlet } from '@angular/common';
import { Component, Input, inject } from '@angular/core';
import { RatingLine } from '../../components/controls/rating-line';
import { BeerItem } from '../../components/rows/beer-item';
import { BreweryItem } from '../../components/rows/brewery-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { RowPicture } from '../../components/rows/row-picture';
import { VenueItem } from '../../components/rows/venue-item';
import { Message } from '../../components/state/message';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import type { Brewery, DateText, Url, Venue } from '../../core/records';
import type { ListedBeer } from '../../core/records/models';
import { PageStack } from '../../navigation/page-stack';

/** A beer, brewery or venue is drawn as its shared row; anything else from its picture and texts. */
export interface StatisticsRow {
  beer?: ListedBeer;
  brewery?: Brewery;
  venue?: Venue;
  picture?: Url;
  pictureShape?: 'round' | 'icon';
  name?: string;
  detail?: string;
  /** The number of check-ins, or of ratings where the row has an average. */
  count: number;
  average?: number;
  /** The date of the latest check-in. */
  date?: DateText;
  /** What a tap does, if anything. */
  open?: (stack: PageStack) => Promise<unknown>;
}

/** The rows of a top list or a ratings list. */
@Component({
  selector: 'statistics-list',
  imports: [BeerItem, BreweryItem, DateFormatPipe, Message, MoreArrow, NgTemplateOutlet, PluralizePipe, RatingLine, RowPicture, VenueItem],
  templateUrl: './statistics-list.html',
  styleUrl: './statistics-list.css',
})
export class StatisticsList {
  @Input({ required: true }) rows!: StatisticsRow[];

  protected readonly stack = inject(PageStack);
}
