/*
 * Lists a few social networks and opens the chosen profile through `ApiService`.
 */
import { Component, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { trackPageViews } from '../../core/phone/page-views';

/** Links to the makers' profiles on social networks. */
@Component({
  selector: 'page-follow-us',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ 'follow_us' | translate }}</ion-title>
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
export class FollowUsPage {
  /**
   * Protected rather than private, because the template calls `visitURL` on it.
   */
  protected readonly qv = inject(ApiService);
  /**
   * Each `text` is both the translation key of the label and the identity of the row in the loop,
   * so it has to be unique. The address is the network's site, a slash and the shared name, so the
   * site in the build settings should not end with a slash itself.
   */
  protected readonly links = [
    { text: 'twitter', url: `${buildSettings.twitterSite}/${buildSettings.socialName}` },
    { text: 'facebook', url: `${buildSettings.facebookSite}/${buildSettings.socialName}` },
    { text: 'instagram', url: `${buildSettings.instagramSite}/${buildSettings.socialName}` },
  ];

  constructor() {
    trackPageViews('FollowUsPage');
  }
}
