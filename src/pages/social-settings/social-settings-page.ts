/*
 * Lets the user link and unlink social accounts and choose what is posted to each. One load of the
 * user settings feeds both the account names and the posting switches, so linking or unlinking
 * ends in a reload of these settings and of the stored user record. Each switch is built once from
 * a table of postings, and rows are shown only for networks with a linked account. Check-in
 * switches also keep a copy on the phone, which is updated on a change and again if saving fails.
 */
import { Component, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import type { AccountSettings, SocialType } from '../../core/data/account-service';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackCreationAndViews } from '../../core/phone/page-views';
import type { Flag, UserSettings } from '../../core/records';
import { ServerSetting, ServerSwitches, formFlag } from '../../core/settings/server-setting';
import { SettingKey, SettingsService } from '../../core/settings/settings-service';
import { FacebookService, connectFailure, isFacebookCancel } from '../../core/sharing/social-connectors';
import { SocialNetwork, SocialNetworks } from '../../core/sharing/social-networks';

/**
 * Describes one switch: which account it needs, where its value is read and under which name it is
 * sent. To add a switch, add an entry of this kind to one of the sections.
 */
interface Posting {
  network: SocialType;
  label: string;
  /**
   * The name used when sending. It can differ from the name in the loaded settings: the Swarm row
   * sends checkins_to_4sq but reads checkin_to_foursquare.
   */
  field: keyof AccountSettings;
  read(settings: UserSettings['settings']): Flag | undefined;
  /** The copy on the phone, which a new check-in starts from. */
  mirror?: SettingKey<boolean>;
}

type PostingRow = Posting & { setting: ServerSetting<boolean> };

/** Links and unlinks social accounts, and sets what is posted to them. */
@Component({
  selector: 'page-social-settings',
  imports: [SETTINGS_PAGE],
  templateUrl: './social-settings-page.html',
  styleUrl: './social-settings-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class SocialSettingsPage implements OnInit {
  protected readonly networks = inject(SocialNetworks);
  private readonly facebookSvc = inject(FacebookService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly userSvc = inject(UserService);

  /**
   * Must stay above sections, and below the injected services: fields are initialised in order,
   * and building the sections already calls add on this object and reads keys from settingsSvc.
   */
  private readonly switches = new ServerSwitches<UserSettings>(() => this.userSvc.settings());
  protected readonly settings = loader(() => this.switches.load(), "Could not load the user's settings");
  protected readonly sections = [
    this.section('Badges', [
      { network: 'twitter', label: 'Post badges to Twitter', field: 'badges_to_twitter', read: ({ badge }) => badge?.badges_to_twitter },
      {
        network: 'facebook',
        label: 'Post badges to Facebook',
        field: 'badges_to_facebook',
        read: ({ badge }) => badge?.badges_to_facebook,
      },
    ]),
    this.section('Check-ins', [
      {
        network: 'twitter',
        label: 'Post check-ins to Twitter',
        field: 'checkins_to_twitter',
        read: ({ checkin }) => checkin?.checkin_to_twitter,
        mirror: this.settingsSvc.CHECKINS_TO_TWITTER,
      },
      {
        network: 'facebook',
        label: 'Post check-ins to Facebook',
        field: 'checkins_to_facebook',
        read: ({ checkin }) => checkin?.checkin_to_facebook,
        mirror: this.settingsSvc.CHECKINS_TO_FACEBOOK,
      },
      {
        network: 'foursquare',
        label: 'Post check-ins to Swarm',
        field: 'checkins_to_4sq',
        read: ({ checkin }) => checkin?.checkin_to_foursquare,
        mirror: this.settingsSvc.CHECKINS_TO_SWARM,
      },
    ]),
  ];
  /**
   * True from the tap on connect until linking and the reload after it are done.
   */
  private isLinking = false;

  constructor() {
    trackCreationAndViews('SocialSettingsPage');
  }

  ngOnInit(): void {
    void this.settings.load();
  }

  /** The name of the linked account; empty if there is none. */
  protected accountOn(network: SocialType): string {
    // Also empty until the settings have loaded, so no posting rows count as linked before that.
    return this.settings.value?.contact[network] ?? '';
  }

  /**
   * Keeps the rows whose network has an account name. With only Twitter linked, the check-in
   * section shrinks from three rows to one. The switches of hidden rows stay registered.
   */
  protected linked(rows: PostingRow[]): PostingRow[] {
    return rows.filter(row => this.accountOn(row.network));
  }

  protected change(row: PostingRow, on: boolean): void {
    void row.setting.change(on);
    // Runs without waiting for the server. If the server call fails, the failure callback set up
    // in section updates the copy again from the value that the switch then holds.
    this.updateMirror(row);
  }

  protected async connect(network: SocialNetwork): Promise<void> {
    // A second tap, on the same or another network, is ignored while one is being linked.
    if (this.isLinking) return;
    this.isLinking = true;
    // Only Facebook gets a handler of its own. A cancel by the user makes the left side true, so
    // nothing more happens; any other error ends the Facebook session so that the next try starts
    // afresh.
    const onError = network.id === 'facebook' ? (error: unknown) => isFacebookCancel(error) || this.logoutFacebook() : undefined;
    // Reloads only if linking succeeded, and under the loading indicator, because the account name
    // on the page comes from the settings.
    if (await this.networks.link(network, onError)) await this.qv.loading.during(() => this.reload());
    this.isLinking = false;
  }

  protected async removeSocial(socialType: SocialType): Promise<void> {
    if (!(await this.qv.confirm('Warning', 'Are you sure you want to remove this social account?', 'Yes', 'No'))) return;
    // The reload is chained to the removal, so it does not start before the server has answered.
    await this.qv.attempt(
      () => this.userSvc.removeSocial(socialType).then(() => this.reload()),
      error => {
        this.qv.handleError(error, 'Could not remove Social Network');
        // The account may be removed all the same.
        if (!isRefusal(error)) void this.reload();
      },
    );
  }

  /** The stored user record names the linked accounts too: a new check-in looks there. */
  private async reload(): Promise<void> {
    // The two requests do not depend on each other and run at the same time. The promise rejects
    // if either one fails.
    await Promise.all([this.settings.load(), this.userSvc.refresh()]);
  }

  private async logoutFacebook(): Promise<void> {
    try {
      await this.facebookSvc.logout();
      // Reached only if the logout worked, so the user is asked to try again. If the logout itself
      // fails, the general message for a failed connection is shown instead.
      this.qv.handleError(undefined, 'Your Facebook session has been invalidated. Please try again.');
    } catch (error) {
      this.qv.handleError(error, connectFailure('Facebook'));
    }
  }

  private section(heading: string, postings: Posting[]): { heading: string; rows: PostingRow[] } {
    const rows = postings.map(posting => {
      // The failure callback refers to the row being built. That works because it runs later, once
      // the constant is set. The value is read through Number because a flag can be text: '0'
      // becomes 0 and so false, while a plain double negation would make it true. A missing flag
      // becomes NaN and is false too.
      const row: PostingRow = {
        ...posting,
        setting: this.switches.add(
          ({ settings }) => !!Number(posting.read(settings)),
          on => this.userSvc.updateAccountSettings({ [posting.field]: formFlag(on) }),
          () => this.updateMirror(row),
        ),
      };
      return row;
    });
    return { heading, rows };
  }

  private updateMirror({ mirror, setting }: PostingRow): void {
    // Badge postings have no mirror and are skipped. A failed write is only logged, so it does not
    // disturb the switch.
    if (mirror) this.settingsSvc.local(mirror, setting.value).catch(error => this.qv.logError(error));
  }
}
