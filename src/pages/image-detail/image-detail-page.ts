import { Component, Input } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { darkenStatusBar } from '../../components/photos/dark-status-bar';
import { PinchZoom } from '../../components/photos/pinch-zoom';
import { trackPageViews } from '../../core/phone/page-views';

/** One picture, as large as the screen. */
@Component({
  selector: 'page-image-detail',
  imports: [PAGE_FRAME, PinchZoom],
  host: { class: 'viewer' },
  template: `
    <ion-header>
      <h1 class="sr-only">Photo</h1>
      <ion-toolbar><qv-close-button slot="end" /></ion-toolbar>
    </ion-header>
    <ion-content [scrollY]="false">
      <div class="picture" pinch-zoom>
        @if (params.photo_url) {
          <img [src]="params.photo_url" alt="full size photo" />
        }
      </div>
    </ion-content>
  `,
})
export class ImageDetailPage {
  @Input() params!: { photo_url?: string | false };

  constructor() {
    trackPageViews('ImageDetailPage');
    darkenStatusBar();
  }
}
