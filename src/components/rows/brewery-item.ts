/*
 * Draws one brewery as a row whose optional parts are switched by inputs. The location has three
 * forms, each with its own switch, so turning on several shows several lines. The line with the
 * country comes from `breweryLocationLine`, the other two from `place`. The "more" button opens
 * the shared action sheet of `ItemActions`, which calls back here to open the brewery's page.
 */
import { Component, Input, inject } from '@angular/core';
import type { Brewery, BreweryDetails } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { RatingLine } from '../controls/rating-line';
import { addressLine, breweryLocationLine } from './address-line';
import { ItemActions } from './item-actions';
import { MoreArrow } from './more-arrow';
import { MoreButton } from './more-button';
import { RowPicture } from './row-picture';

/** The row of one brewery. Taps and slots work as in `BeerItem`. */
@Component({
  selector: 'brewery-item',
  imports: [MoreArrow, MoreButton, RatingLine, RowPicture],
  host: { class: 'row' },
  template: `
    <row-picture [src]="brewery.brewery_label" [large]="showOpenImage && (brewery.brewery_label_hd || brewery.brewery_label)" />
    <div class="body">
      <div class="top">
        <div class="t">
          <span class="name">{{ brewery.brewery_name }}</span>
          @if (showBreweryType) {
            <span class="s2">{{ brewery.brewery_type }}</span>
          }
          @if (showLocation) {
            <span class="s2">{{ formattedLocation() }}</span>
          }
          @if (showSingleLineLocation) {
            <span class="s2">{{ formattedLocationSingleLine() }}</span>
          }
          @if (showLocationSearch) {
            <span class="s2">{{ formattedLocationSingleLineSearch() }}</span>
          }
          @if (!showSingleLineLocation) {
            <span class="s2 cut">{{ brewery.country_name }}</span>
          }
          <ng-content select="[slot=custom-content-subheader]" />
        </div>
        @if (showMore) {
          <more-button (open)="breweryActions()" />
        }
        <ng-content select="[slot=custom-content-header]" />
        @if (isDetailPush) {
          <more-arrow />
        }
      </div>
      @if (showRating && brewery.rating?.rating_score; as score) {
        <rating-line [rating]="score"><span class="s2">Avg</span></rating-line>
      }
      <ng-content />
    </div>
  `,
})
export class BreweryItem {
  private readonly actions = inject(ItemActions);
  private readonly stack = inject(PageStack);

  /**
   * The HD label is optional; the full-size picture falls back to the ordinary label without it.
   */
  @Input({ required: true }) brewery!: Brewery & Partial<Pick<BreweryDetails, 'brewery_label_hd'>>;
  @Input() showBreweryType = false;
  /** Address, city and state. */
  @Input() showLocation = false;
  /** City, state and country in one line, instead of the country alone. */
  @Input() showSingleLineLocation = false;
  /** City and state. */
  @Input() showLocationSearch = false;
  /**
   * Even when on, a missing score or a score of 0 shows no rating line.
   */
  @Input() showRating = false;
  /** A tap on the label opens it full size. */
  @Input() showOpenImage = false;
  /**
   * Off by default, unlike in `BeerItem`.
   */
  @Input() showMore = false;
  /** A chevron at the end. */
  @Input() isDetailPush = false;

  /**
   * "3 Quay", "Porthaven" and "CW" give "3 Quay Porthaven, CW". The country stays on its own line
   * below unless the single-line form is on.
   */
  protected formattedLocation(): string {
    return this.place(true);
  }

  /**
   * Adds the country after a space, but a location that is ready text is returned as it is,
   * without the country.
   */
  protected formattedLocationSingleLine(): string {
    return breweryLocationLine(this.brewery);
  }

  protected formattedLocationSingleLineSearch(): string {
    return this.place();
  }

  protected breweryActions(): void {
    // Held from the moment of the tap, so "Details" opens this brewery even if the row is given
    // another while the sheet is up.
    const { brewery } = this;
    // `as const` keeps the type as the literal "brewery", which `offer` requires; a plain string
    // would not compile.
    const item = { item_id: brewery.brewery_id, item_type: 'brewery' } as const;
    void this.actions.offer(brewery.brewery_name, item, () => void this.stack.push('BreweryPage', { brewery }));
  }

  /**
   * Shared by the forms with and without the street. The empty text passed for the street is
   * dropped by `addressLine`, so no leading space remains.
   */
  private place(withAddress = false): string {
    // Widened to admit ready text. Text or a missing location returns on the next line, before any
    // field is read.
    const location: Brewery['location'] | string | undefined = this.brewery.location;
    if (typeof location !== 'object') return location ?? '';
    return addressLine(withAddress ? location.brewery_address : '', location.brewery_city, location.brewery_state);
  }
}
