/*
 * Signs the user in with a name and password or through Facebook. Both ways end by setting an
 * access token and then publishing 'user:login'. A Facebook account that the server does not know
 * leads to the page for a new account instead, and is remembered in `userLoginMeta`, so that a
 * later password login from here passes it on with the event. Each action that needs the network
 * first asks `isOffline`, which tells the user itself.
 */
import { Component, ViewEncapsulation, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { NightField } from '../../components/controls/night-field';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { passwordResetUrl } from '../../core/links/site-url';
import { fromFacebookUser } from '../../core/records/models';
import { FacebookService, isFacebookCancel } from '../../core/sharing/social-connectors';
import { EventBus, Topics } from '../../navigation/events';
import { PageStack } from '../../navigation/page-stack';
import { Network } from '../../platform/network';
import { Platform } from '../../platform/platform';
import { StatusBar } from '../../platform/status-bar';

/**
 * Shown as it is, or followed by the plugin's own reason in brackets if the error carries an
 * `errorMessage`.
 */
const FACEBOOK_FAILED = 'We had a hard time logging in with Facebook. Please try again.';

@Component({
  selector: 'page-login',
  imports: [PAGE_FRAME, FormsModule, NightField],
  templateUrl: './login-page.html',
  styleUrl: './login-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class LoginPage {
  private readonly events = inject(EventBus);
  private readonly facebookSvc = inject(FacebookService);
  private readonly network = inject(Network);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);
  private readonly statusBar = inject(StatusBar);
  private readonly userSvc = inject(UserService);

  protected username = '';
  protected password = '';
  protected showPassword = false;

  /** A Facebook account that is not linked yet. It is linked to whoever signs in next from this page. */
  private userLoginMeta: Topics['user:login'] = {};

  /**
   * Ionic calls this on every entry, so the status bar turns black again when the user comes back
   * from a page pushed on top.
   */
  ionViewDidEnter(): void {
    this.qv.trackPage('LoginPage');
    void this.statusBar.colour('#000000');
  }

  /**
   * An empty string counts as missing; a name or password of spaces alone passes.
   */
  protected isFormValid(): boolean {
    return !!this.username && !!this.password;
  }

  /** The submit button may still be disabled in the DOM when Enter follows the last letter at once. */
  protected enter(event: Event): void {
    if (this.isFormValid()) void this.login(event);
  }

  /**
   * `preventDefault` has to come before the first `await`: once the handler has yielded, the
   * browser would already have submitted the form. A call while the loading overlay is on is
   * dropped, before the network is even asked.
   */
  protected async login(event: Event): Promise<void> {
    event.preventDefault();
    if (this.qv.loading.isOn || (await this.isOffline())) return;
    if (!this.isFormValid()) return this.qv.displayError('A username and password are required to sign in.', 'Error');
    await this.qv.attempt(async () => {
      // The token is set before the event goes out, so that whoever listens can already make calls
      // as this user.
      await this.qv.setAccessToken(await this.userSvc.auth(this.username, this.password));
      this.events.publish('user:login', this.userLoginMeta);
    }, 'Could not log in.');
  }

  protected async loginWithFacebook(): Promise<void> {
    if (!this.platform.isDevice) return this.qv.displayError('Facebook auth is only available on the device.');
    if (await this.isOffline()) return;
    // Forgets an account from an earlier attempt, which would otherwise be linked at the next
    // login.
    this.userLoginMeta = {};
    try {
      await this.connectFacebook();
    } catch (error) {
      const reason = (error as { errorMessage?: string } | undefined)?.errorMessage;
      // Backing out of Facebook's dialog is a choice, not a failure, and stays without a message.
      if (isFacebookCancel(error)) return;
      this.qv.handleError(error, reason ? `${FACEBOOK_FAILED} (${reason})` : FACEBOOK_FAILED);
    }
  }

  protected async forgotPassword(): Promise<void> {
    if (!(await this.isOffline())) await this.qv.visitURL(passwordResetUrl);
  }

  protected async viewCreateAccount(): Promise<void> {
    if (!(await this.isOffline())) await this.stack.push('CreateAccountPage');
  }

  /**
   * Facebook's own login runs before the loading overlay comes up; the calls to the server run
   * under it. `isSecondAttempt` limits the recursion to one retry.
   */
  private async connectFacebook(isSecondAttempt = false): Promise<void> {
    const { accessToken } = await this.facebookSvc.login();
    await this.qv.loading.during(async () => {
      const { access_token, email } = await this.userSvc.checkSocial('facebook', accessToken);
      // A token means that the account is linked already, so the event carries an empty object:
      // there is nothing to link.
      if (access_token) {
        await this.qv.setAccessToken(access_token);
        return this.events.publish('user:login', {});
      }
      // A failed call is logged and does not reject here, so it takes the same retry as an empty
      // profile.
      const profile = await this.userSvc.facebookCall(accessToken).catch(error => this.qv.logError(error));
      if (!profile) {
        // Ends up in the `catch` of `loginWithFacebook`; having no `errorMessage`, it shows the
        // plain sentence.
        if (isSecondAttempt) throw new Error('Facebook does not say who this is.');
        // The phone's stored Facebook session may no longer be valid.
        await this.facebookSvc.logout();
        return await this.connectFacebook(true);
      }
      // Kept in the field as well as passed to the next page, since the user may come back and
      // sign in with a password instead.
      this.userLoginMeta.addsocial = {
        socialType: 'facebook',
        socialToken: accessToken,
        accountId: profile.id,
        accountName: profile.name,
      };
      await this.stack.push('CreateAccountPage', {
        userData: fromFacebookUser(profile),
        userLoginMeta: this.userLoginMeta,
        facebookData: !!profile.id,
        emailCheck: !!email,
      });
    });
  }

  /**
   * Only the type 'none' counts as offline. The message is shown here, so callers just stop on
   * true.
   */
  private async isOffline(): Promise<boolean> {
    const isOffline = (await this.network.type()) === 'none';
    if (isOffline) await this.qv.displayError('You do not appear to have a network connection. Please try again.', 'Error');
    return isOffline;
  }
}
