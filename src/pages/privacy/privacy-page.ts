/*
 * Lets the user change three privacy switches and open the list of blocked users. One settings
 * request, made through ServerSwitches when the page initialises, supplies the switches and the
 * blocked count. After that each switch saves its own change through updateAccountSettings,
 * independently of the others. If the first load yields nothing, the page closes instead of
 * offering switches without known values.
 */
import { Component, OnInit, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { report } from '../../core/api/report';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { UserSettings } from '../../core/records';
import { ServerSwitches, formFlag } from '../../core/settings/server-setting';
import { injectClosePage } from '../../navigation/close-page';
import { PageStack } from '../../navigation/page-stack';

/** Who can see, find and comment on the user. */
@Component({
  selector: 'page-privacy',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" iosText="Account" />
        <ion-title>Privacy</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section
        heading="Account"
        text="When enabled, your activity will not show up in public places on the web and app, including Beer, Brewery and Venue feeds, Loyal Patrons, and Top Drinkers."
      >
        <switch-row [checked]="accountPrivate.value" (checkedChange)="accountPrivate.change($event)">
          {{ 'make_account_private' | translate }}
        </switch-row>
      </settings-section>
      <settings-section
        heading="User Search"
        text="When disabled, your account will not be searchable. Friends will still be able to find you via searching their friends."
      >
        <switch-row [checked]="accountSearch.value" (checkedChange)="accountSearch.change($event)">
          {{ 'make_account_not_searchable' | translate }}
        </switch-row>
      </settings-section>
      <settings-section>
        <switch-row [checked]="allowBreweryComments.value" (checkedChange)="allowBreweryComments.change($event)">
          {{ 'allow_breweries_to_comment' | translate }}
        </switch-row>
      </settings-section>
      <settings-section>
        <button link-row [count]="user_block_count" (click)="viewUserBlockedPage()">{{ 'blocked_users' | translate }}</button>
      </settings-section>
    </ion-content>
  `,
})
export class PrivacyPage implements OnInit {
  /**
   * Obtained in a field initialiser because injection works only while the page is being
   * constructed. The resulting function can then be called after the await in load.
   */
  private readonly closePage = injectClosePage();
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  /**
   * Holds the single request that the switches share. Each add call supplies a function to read
   * the value from the settings, one to save a new value, and report as the last argument.
   */
  private readonly switches = new ServerSwitches<UserSettings>(() => this.userSvc.settings());
  /**
   * The flag is read as is_private from the top level of the settings but saved under another
   * name, account_private. The double negation turns a number or a missing value into a plain
   * boolean.
   */
  protected readonly accountPrivate = this.switches.add(
    ({ is_private }) => !!is_private,
    on => this.userSvc.updateAccountSettings({ account_private: formFlag(on) }),
    report,
  );
  /**
   * This flag sits in the nested settings object and is on only for exactly 1, so 0 or a missing
   * value shows as off. Reading and saving use the same name, and on means the account can be
   * found.
   */
  protected readonly accountSearch = this.switches.add(
    ({ settings }) => settings.is_search === 1,
    on => this.userSvc.updateAccountSettings({ is_search: formFlag(on) }),
    report,
  );
  /** The server keeps the opposite: whether the user has opted out. */
  protected readonly allowBreweryComments = this.switches.add(
    ({ settings }) => settings.is_oc_opt === 0,
    on => this.userSvc.updateAccountSettings({ oc_privacy: formFlag(!on) }),
    report,
  );
  /**
   * Stays 0 until load has the server's number, so the row has a count to show from the first
   * render.
   */
  protected user_block_count = 0;

  constructor() {
    trackPageViews('PrivacyPage');
  }

  ngOnInit(): void {
    void this.load();
  }

  protected viewUserBlockedPage(): void {
    void this.stack.push('UserBlockPage');
  }

  private async load(): Promise<void> {
    // Going through switches.load, not the service directly, makes one request serve both the
    // switches and the count below. A falsy result from attempt is treated as failure and leads to
    // closePage.
    const settings = await this.qv.attempt(() => this.switches.load(), 'Could not perform this action');
    if (settings) this.user_block_count = settings.user_block_count;
    else await this.closePage();
  }
}
