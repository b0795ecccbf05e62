import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { contentBase } from '../../core/build-settings';
import { UserService } from '../../core/data/user-service';
import { siteUrl } from '../../core/links/site-url';
import { loader } from '../../core/lists/loader';
import {
  ConnectResult,
  FacebookService,
  FoursquareConnectService,
  TwitterConnectService,
  connectFailure,
} from '../../core/sharing/social-connectors';
import { Files } from '../../platform/files';
import { Platform } from '../../platform/platform';
import { Share } from '../../platform/share';

export interface Network {
  id: 'twitter' | 'facebook' | 'foursquare';
  name: string;
  /** To be confirmed before linking. */
  warning?: string;
  connect(): Promise<ConnectResult>;
}

const INVITATION = 'Join me on Quorvel to discover new beers and places! ';

/** Links the user's accounts on other networks, and shares the invitation. */
@Injectable()
export class Networks {
  private readonly facebookSvc = inject(FacebookService);
  private readonly files = inject(Files);
  private readonly foursquareSvc = inject(FoursquareConnectService);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly systemShare = inject(Share);
  private readonly twitterSvc = inject(TwitterConnectService);
  private readonly userSvc = inject(UserService);
  private readonly justLinked = new Set<Network>();

  readonly settings = loader(() => this.userSvc.settings(), 'Could not load settings');
  readonly all: Network[] = [
    {
      id: 'twitter',
      name: 'Twitter',
      warning: 'Badges will automatically share when you link your Twitter account. You can disable this below after linking.',
      connect: () => this.twitterSvc.connect(),
    },
    { id: 'facebook', name: 'Facebook', connect: () => this.facebookSvc.connect().then(() => 'success') },
    { id: 'foursquare', name: 'Swarm', connect: () => this.foursquareSvc.connect() },
  ];

  isLinked(network: Network): boolean {
    return this.justLinked.has(network) || !!this.settings.value?.contact[network.id];
  }

  /** Resolves to whether the account is linked now. The user is told of a failure. */
  async link(network: Network): Promise<boolean> {
    if (!this.platform.isDevice) this.qv.handleError(undefined, 'Unable to link via the web.');
    else if (!network.warning || (await this.qv.confirm('Warning', network.warning, 'Ok'))) await this.connect(network);
    return this.isLinked(network);
  }

  async inviteFriends(): Promise<void> {
    if (!this.platform.isDevice) return this.qv.handleError(undefined, 'Unable to invite via the web.');
    if (this.qv.loading.isOn) return; // a second tap
    try {
      // The share sheet takes local files only.
      const picture = await this.qv.loading.during(() => this.files.download(`${contentBase}/share/joinme.jpg`, 'joinme.jpg'));
      const url = withQuery(siteUrl('/'), { invite: true });
      await this.systemShare.share({ title: INVITATION, text: INVITATION, files: [picture], url, dialogTitle: 'Invite your Friends' });
      this.qv.trackEventView('inviteFriendsShare');
    } catch (error) {
      this.qv.handleError(error, 'Could not invite friends.');
    }
  }

  private async connect(network: Network): Promise<void> {
    try {
      const result = await network.connect();
      if (result === 'success') this.justLinked.add(network);
      else if (result !== 'closed') this.qv.handleError(undefined, connectFailure(network.name, result));
    } catch (error) {
      this.qv.handleError(error, connectFailure(network.name));
    }
  }
}
