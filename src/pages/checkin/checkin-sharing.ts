/*
 * Fills the on/off sharing switches of the CheckinData record, first from the remembered settings
 * through setDefaults and later from the buttons in networks. Twitter and Foursquare share one
 * path: a tap looks for a linked account, and if there is none it asks, connects and remembers the
 * result. Facebook goes by its write permission instead, which is checked and, if needed, renewed
 * before the switch goes on.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CheckinData, onOff } from '../../core/data/checkin-data';
import { UserService } from '../../core/data/user-service';
import { SettingsService } from '../../core/settings/settings-service';
import {
  FacebookService,
  FoursquareConnectService,
  TwitterConnectService,
  connectFailure,
  isFacebookCancel,
} from '../../core/sharing/social-connectors';
import { Overlays } from '../../navigation/overlays';

type Linkable = 'twitter' | 'foursquare';

/** Which social networks a new check-in is shared to, and the linking of their accounts. */
@Injectable()
export class CheckinSharing {
  private readonly data = inject(CheckinData);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly userSvc = inject(UserService);
  private readonly facebookSvc = inject(FacebookService);
  private readonly overlays = inject(Overlays);
  private readonly connectors = { twitter: inject(TwitterConnectService), foursquare: inject(FoursquareConnectService) };
  /**
   * Requested once on creation, and every later check awaits the same object. The defaults stand
   * in for a missing user or contact, so there is always an object to read from. link() writes
   * into it, so a new link counts at once without a second request.
   */
  private readonly whenContact = this.qv.getUser().then(user => ({ facebook: '', twitter: '', foursquare: '', ...user?.contact }));
  /**
   * The remembered setting, kept apart from data.foursquare: switching one check-in off must not
   * change what startSwarm restores for the next venue.
   */
  private checkinsToSwarm = false;

  /** In the order of their buttons. The app of Foursquare is called Swarm. */
  readonly networks = [
    { field: 'twitter', name: 'Twitter', toggle: () => this.toggle('twitter', 'Twitter', 'Twitter') },
    { field: 'facebook', name: 'Facebook', toggle: () => this.toggleFacebook() },
    { field: 'foursquare', name: 'Foursquare', toggle: () => this.toggle('foursquare', 'Swarm', 'Foursquare') },
  ] as const;

  /**
   * Facebook comes last because it may ask a question and wait for the answer; the other switches
   * are set by then. An error is only logged, and the switches set before it keep their values.
   */
  async setDefaults(): Promise<void> {
    const { CHECKINS_TO_FACEBOOK, CHECKINS_TO_TWITTER, CHECKINS_TO_SWARM } = this.settingsSvc;
    try {
      const [facebook, twitter, swarm] = await this.settingsSvc.localMulti(CHECKINS_TO_FACEBOOK, CHECKINS_TO_TWITTER, CHECKINS_TO_SWARM);
      this.data.twitter = onOff(twitter);
      this.checkinsToSwarm = swarm;
      if (this.data.foursquare_id) this.startSwarm();
      if (facebook) await this.startFacebook();
    } catch (error) {
      this.qv.logError(error);
    }
  }

  /** Swarm only takes check-ins at a venue, so its switch is reset for each venue. */
  startSwarm(): void {
    this.data.foursquare = onOff(this.checkinsToSwarm);
  }

  private async toggleFacebook(): Promise<void> {
    // Switching off needs no permission, so it returns before any check.
    if (this.data.facebook === 'on') return void (this.data.facebook = 'off');
    await this.qv.attempt(
      () => this.openFacebook(),
      error => this.showFacebookFailure(error),
    );
  }

  private async toggle(network: Linkable, app: string, site: string): Promise<void> {
    // The order matters: an account already in the contact record goes straight to 'on', and only
    // otherwise is the user asked to connect. If link() returns false the switch stays as it was.
    if (this.data[network] === 'on') this.data[network] = 'off';
    else if ((await this.whenContact)[network] || (await this.link(network, app, site))) this.data[network] = 'on';
  }

  private async link(network: Linkable, app: string, site: string): Promise<boolean> {
    const question = 'This social account is not connected. Would you like to connect this account to share this check-in?';
    if (!(await this.qv.confirm('Account Not Connected', question, 'Connect'))) return false;
    try {
      const result = await this.connectors[network].connect();
      // toggle() only tests whether this entry has a value, so any non-empty text would do. A
      // 'closed' result shows no message and just counts as not linked.
      if (result === 'success') (await this.whenContact)[network] = 'linked';
      else if (result !== 'closed') this.qv.handleError(undefined, connectFailure(app, result));
      return result === 'success';
    } catch (error) {
      this.qv.handleError(error, connectFailure(site));
      return false;
    }
  }

  private async startFacebook(): Promise<void> {
    // A check that fails counts as permission, so a lost connection does not bring up the question
    // below. openFacebook lets the same error through, because there the user has just tapped the
    // button.
    const mayPublish = await this.mayPublish().catch(error => {
      this.qv.logError(error);
      return true;
    });
    if (mayPublish) return void (this.data.facebook = 'on');
    const question =
      'Automatic sharing to Facebook needs to be updated. Do you want to continue to automatically post to Facebook after check-in?';
    const choices = [
      { text: 'No', value: false },
      { text: 'Yes', value: true },
    ];
    const answer = await this.overlays.alert({ header: 'Facebook Sharing', message: question, choices });
    // Dismissing the question answers nothing, so it comes again with the next check-in.
    if (answer?.value) {
      // Caught here so that the user sees the failure; otherwise setDefaults would only log it.
      await this.renewFacebook().catch(error => this.showFacebookFailure(error));
    } else if (answer) {
      // The setting on the phone is cleared first. If the account update then fails, setDefaults
      // still finds it off next time and does not ask again.
      await this.settingsSvc.local(this.settingsSvc.CHECKINS_TO_FACEBOOK, false);
      await this.userSvc.updateAccountSettings({ badges_to_facebook: '0', checkins_to_facebook: '0' });
    }
  }

  private async openFacebook(): Promise<void> {
    if (await this.mayPublish()) this.data.facebook = 'on';
    else await this.renewFacebook();
  }

  private async mayPublish(): Promise<boolean> {
    return (await this.facebookSvc.checkWritePermission((await this.whenContact).facebook)) === 'authorized';
  }

  private async renewFacebook(): Promise<void> {
    const { accessToken, facebookCallResponse: profile } = await this.facebookSvc.writePermissions();
    // Not awaited: the switch depends on the permission just granted, not on storing the profile,
    // so a failure here is logged and sharing still goes on.
    if (profile) this.userSvc.addSocial('facebook', accessToken, profile.id, profile.name).catch(error => this.qv.logError(error));
    this.data.facebook = 'on';
  }

  private showFacebookFailure(error: unknown): void {
    const { errorMessage } = error as { errorMessage?: string };
    if (isFacebookCancel(error)) return;
    const detail = errorMessage ? ` (${errorMessage})` : '';
    this.qv.handleError(error, `We could not link your Facebook account with Quorvel. Please try again.${detail}`);
  }
}
