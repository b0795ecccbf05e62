/*
 * Shows up to five tiles from an array of photos. The first four open the viewer through the
 * shared helper, while a tap on the fifth only emits an event, so the parent decides where "all
 * photos" leads. With four photos or fewer there is no fifth tile, and the event never fires.
 */
import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import type { Photo } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { MoreArrow } from '../rows/more-arrow';
import { PluralizePipe } from '../text/text-pipes';
import { viewPhoto } from './view-photo';

/** Four photos that open in the viewer, and a fifth tile that opens all of them. */
@Component({
  selector: 'photo-summary-row',
  imports: [MoreArrow, PluralizePipe],
  template: `
    @for (photo of photos.slice(0, 5); track photo.photo_id) {
      <button type="button" class="tap" [class.all]="$index === 4" (click)="$index === 4 ? viewMorePhotos() : viewPhoto(photo)">
        <img
          [src]="photo.photo.photo_img_sm"
          [alt]="$index === 4 ? 'more ' + (altBase | pluralize: 2) : altBase + ' ' + ($index + 1)"
          loading="lazy"
          decoding="async"
        />
        @if ($index === 4) {
          <more-arrow />
        }
      </button>
    }
  `,
})
export class PhotoSummaryRow {
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  @Input({ required: true }) photos!: Photo[];
  /** The base of each photo's alt text. */
  @Input() altBase = 'photo';
  @Output() readonly onLoadMore = new EventEmitter<void>();

  protected viewPhoto(photo: Photo): void {
    // The viewer gets the whole array, not just the tiles drawn: with 12 photos, a tap on the
    // third opens at index 2 of 12.
    viewPhoto(this.overlays, this.stack, this.photos, photo);
  }

  protected viewMorePhotos(): void {
    this.onLoadMore.emit();
  }
}
