/*
 * Shows one beer of a menu with its servings, prices and a mark for new beers, and opens the
 * beer's page on a click. The rules for newness and for hiding servings are plain functions
 * outside the component, which only feeds them its item and the current time. A serving without a
 * price but with a telling type is listed by its type alone.
 */
import { Component, Input, inject } from '@angular/core';
import { Tappable } from '../../components/controls/tappable';
import { BeerItem } from '../../components/rows/beer-item';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ApiService } from '../../core/api/api-service';
import type { ListedMenuItem } from '../../core/data/menu-service';
import type { MenuContainer, MenuItem, Venue } from '../../core/records';
import { Formats } from '../../core/settings/formats';
import { PageStack } from '../../navigation/page-stack';

/**
 * Both functions accept an item without containers: it is not new and has no servings to list.
 */
type Served = Partial<Pick<MenuItem, 'containers'>>;

/**
 * The comparison with this limit is strict. A missing or unreadable date parses to NaN, and as any
 * comparison with NaN is false, such a beer is not new.
 */
const isNewMilliseconds = 2 * 60 * 60 * 1000;

/** The first serving decides, even one that is not shown. */
export const isItemNew = ({ containers }: Served, now: number): boolean =>
  now - Date.parse(containers?.[0]?.created_at ?? '') < isNewMilliseconds;

/**
 * The text 'N/A' marks a missing price. Any other text counts as a price, "0.00" included.
 */
const hasPrice = ({ price }: MenuContainer) => price.value !== 'N/A';

/** The servings that say anything, in the venue's order. */
export const sortedContainers = ({ containers = [] }: Served): MenuContainer[] =>
  containers.filter(container => hasPrice(container) || container.serving_type !== 'Other');

/** A beer on a menu, with its servings and prices. */
@Component({
  selector: 'menu-item',
  imports: [BeerItem, DateFormatPipe, Tappable],
  template: `
    <beer-item qvTap [beer]="item.beer" [hasVenue]="venue" [hasHad]="item.beer.has_had" [isNew]="isNew" (click)="viewBeer()">
      @if (showCreatedAt && item.created_at) {
        <p class="s3">{{ item.created_at | dateFormat }} at {{ item.created_at | dateFormat: 'h:mm a' }}</p>
      }
      <ul class="prices">
        @for (container of containers; track container) {
          @if (hasPrice(container)) {
            <li>
              {{ container.serving_type }} <i></i> <b>{{ container.price.currency_symbol }} {{ container.price.value }}</b>
            </li>
          } @else {
            <li class="s2">Serving Type: {{ container.serving_type }}</li>
          }
        }
      </ul>
    </beer-item>
  `,
})
export class MenuItemComponent {
  @Input({ required: true }) item!: ListedMenuItem;
  @Input({ required: true }) venue!: Venue;
  /** Shows when the beer was put on the menu. */
  @Input() showCreatedAt = false;

  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly formats = inject(Formats);

  /**
   * Templates reach only members of the class, hence this reference to the module's function.
   */
  protected readonly hasPrice = hasPrice;

  protected get isNew(): boolean {
    return isItemNew(this.item, this.formats.minute());
  }

  /**
   * Filtering makes a new array on each read but keeps the container objects, by which the
   * template tracks its rows.
   */
  protected get containers(): MenuContainer[] {
    return sortedContainers(this.item);
  }

  protected viewBeer(): void {
    this.qv.trackEventView('beerViewViaMenu');
    void this.stack.push('BeerPage', { beer: this.item.beer });
  }
}
