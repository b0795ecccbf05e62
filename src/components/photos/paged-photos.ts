import { Component, Input } from '@angular/core';
import type { PhotoPagedList } from '../../core/lists/list-requests';
import type { Loader } from '../../core/lists/loader';
import { Loaded } from '../state/loaded';
import { Message } from '../state/message';
import { PhotoGrid } from './photo-grid';

/** The content of a page of photos: the grid with its next pages, or the state of the load. */
@Component({
  selector: 'paged-photos',
  imports: [Loaded, Message, PhotoGrid],
  template: `
    <qv-loaded skeleton="tiles" more="Could not load next page of photos." [of]="of">
      @if (of.value; as photos) {
        <photo-grid [photos]="photos" />
      }
      <qv-message empty><p>No Photos</p></qv-message>
    </qv-loaded>
  `,
})
export class PagedPhotos {
  @Input({ required: true }) of!: Loader<PhotoPagedList>;
}
