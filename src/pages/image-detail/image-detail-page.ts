import { Component, Input, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { darkenStatusBar } from '../../components/photos/dark-status-bar';
import { PinchZoom } from '../../components/photos/pinch-zoom';
import { ApiService } from '../../core/api/api-service';
import { CloseButton } from '../../navigation/back-buttons';

/** One picture, as large as the screen. */
@Component({
  selector: 'page-image-detail',
  imports: [CloseButton, IonContent, IonHeader, IonToolbar, PinchZoom],
  host: { class: 'viewer' },
  template: `
    <ion-header>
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

  private readonly qv = inject(ApiService);

  constructor() {
    darkenStatusBar();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('ImageDetailPage');
  }
}
