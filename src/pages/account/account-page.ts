/*
 * Shows a menu whose rows push further pages onto the stack that this page is on, and lets the
 * user log out. The toolbar button and the last row run the same method and differ only in the
 * `source` they pass. That method asks first, then tracks which button was used and publishes
 * `user:logout`; the page itself does nothing further to end the session.
 */
import { Component, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { trackPageViews } from '../../core/phone/page-views';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';

/** The menu of the pages that change the account, and the sign-out. */
@Component({
  selector: 'page-account',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" iosText="Settings" />
        <ion-title>Account</ion-title>
        <button slot="end" type="button" class="btn text" (click)="performLogOut('navBar')">Log Out</button>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section>
        <button link-row (click)="stack.push('EditProfilePage')">{{ 'profile' | translate }}</button>
        <button link-row (click)="stack.push('ChangeUsernamePage')">{{ 'change_username' | translate }}</button>
        <button link-row (click)="stack.push('ChangePasswordPage')">{{ 'change_password' | translate }}</button>
        <button link-row (click)="stack.push('PrivacyPage')">{{ 'privacy' | translate }}</button>
        <button link-row (click)="stack.push('BadgeSettingsPage')">{{ 'badges' | translate }}</button>
        <button link-row (click)="stack.push('ListSettingsPage')">{{ 'lists' | translate }}</button>
        <button link-row (click)="stack.push('SocialSettingsPage')">{{ 'social_accounts' | translate }}</button>
      </settings-section>
      <settings-section>
        <button action-row (click)="performLogOut('button')">Log Out</button>
      </settings-section>
    </ion-content>
  `,
})
export class AccountPage {
  protected readonly stack = inject(PageStack);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);

  constructor() {
    trackPageViews('AccountPage');
  }

  protected async performLogOut(source: 'navBar' | 'button'): Promise<void> {
    // The question doubles as the key given to `unlessOpen`, so both buttons ask under the same
    // key.
    const subHeader = 'Are you sure you want to log out of Quorvel? You will need to sign in again to use Quorvel.';
    // Cancel carries no value, so only "Log Out" gives the truthy answer that gets past the check
    // below.
    const choices = [{ text: 'Cancel' }, { text: 'Log Out', value: true }];
    if (!(await this.overlays.unlessOpen(subHeader, () => this.overlays.alert({ subHeader, choices })))) return;
    // Tracked before the topic is published, so the call is made before any subscriber reacts to
    // the logout. A tap in the toolbar gives `userLogout:navBar`.
    this.qv.trackEventView(`userLogout:${source}`);
    this.events.publish('user:logout');
  }
}
