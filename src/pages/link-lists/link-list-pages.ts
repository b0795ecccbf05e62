import { Component, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { trackPageViews } from '../../core/phone/page-views';

// The settings pages that only list links to the web. Titles and texts are translation keys.
const imports = [SETTINGS_PAGE];
const templateUrl = './link-list-page.html';

@Component({ selector: 'page-follow-us', imports, templateUrl })
export class FollowUsPage {
  protected readonly qv = inject(ApiService);
  protected readonly title = 'follow_us';
  protected readonly links = [
    { text: 'twitter', url: `${buildSettings.twitterSite}/${buildSettings.socialName}` },
    { text: 'facebook', url: `${buildSettings.facebookSite}/${buildSettings.socialName}` },
    { text: 'instagram', url: `${buildSettings.instagramSite}/${buildSettings.socialName}` },
  ];

  constructor() {
    trackPageViews('FollowUsPage');
  }
}

@Component({ selector: 'page-help', imports, templateUrl })
export class HelpPage {
  protected readonly qv = inject(ApiService);
  protected readonly title = 'help';
  protected readonly links = [
    { text: 'knoweldge_base_articles', url: `${buildSettings.helpSite}/knowledge-base` },
    { text: 'system_status', url: buildSettings.statusPage },
    { text: 'contact_support', url: `${buildSettings.shortLinks}/support` },
  ];

  constructor() {
    trackPageViews('HelpPage');
  }
}
