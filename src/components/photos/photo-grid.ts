/*
 * Draws a tile for each photo in a paged list and opens the viewer at the tapped one. It hands the
 * viewer the paged list itself, not a copy of the items.
 */
import { Component, Input, inject } from '@angular/core';
import type { PagedList } from '../../core/lists/paged-list';
import type { Photo } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { viewPhoto } from './view-photo';

/** Photos as square tiles, three in a row. The page loads further ones. */
@Component({
  selector: 'photo-grid',
  template: `
    @for (photo of photos; track photo.photo_id) {
      <button type="button" class="tap" (click)="viewPhoto(photo)">
        <img [src]="photo.photo.photo_img_md" [alt]="'photo ' + ($index + 1)" loading="lazy" decoding="async" />
      </button>
    }
  `,
})
export class PhotoGrid {
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  @Input({ required: true }) photos!: PagedList<Photo>;

  protected viewPhoto(photo: Photo): void {
    // Without `this.`, the name means the imported function, so the method does not call itself.
    viewPhoto(this.overlays, this.stack, this.photos, photo);
  }
}
