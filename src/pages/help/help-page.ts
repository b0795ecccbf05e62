import { Component, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { trackPageViews } from '../../core/phone/page-views';

/** Links to the help site. */
@Component({
  selector: 'page-help',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ 'help' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section>
        @for (link of links; track link.text) {
          <button link-row (click)="qv.visitURL(link.url)">{{ link.text | translate }}</button>
        }
      </settings-section>
    </ion-content>
  `,
})
export class HelpPage {
  protected readonly qv = inject(ApiService);
  protected readonly links = [
    { text: 'knoweldge_base_articles', url: `${buildSettings.helpSite}/knowledge-base` },
    { text: 'system_status', url: buildSettings.statusPage },
    { text: 'contact_support', url: `${buildSettings.shortLinks}/support` },
  ];

  constructor() {
    trackPageViews('HelpPage');
  }
}
