import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { contentBase } from '../../core/build-settings';
import { UserService } from '../../core/data/user-service';
import { siteUrl } from '../../core/links/site-url';
import { loader } from '../../core/lists/loader';
import { SocialNetwork, SocialNetworks } from '../../core/sharing/social-networks';
import { Files } from '../../platform/files';
import { Platform } from '../../platform/platform';
import { Share } from '../../platform/share';

const INVITATION = 'Join me on Quorvel to discover new beers and places! ';

/** Links the user's accounts on other networks, and shares the invitation. */
@Injectable()
export class Networks {
  private readonly files = inject(Files);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly socialNetworks = inject(SocialNetworks);
  private readonly systemShare = inject(Share);
  private readonly userSvc = inject(UserService);
  private readonly justLinked = new Set<SocialNetwork>();

  readonly settings = loader(() => this.userSvc.settings(), 'Could not load settings');
  readonly all = this.socialNetworks.all;

  isLinked(network: SocialNetwork): boolean {
    return this.justLinked.has(network) || !!this.settings.value?.contact[network.id];
  }

  /** Resolves to whether the account is linked now. The user is told of a failure. */
  async link(network: SocialNetwork): Promise<boolean> {
    if (await this.socialNetworks.link(network)) this.justLinked.add(network);
    return this.isLinked(network);
  }

  async inviteFriends(): Promise<void> {
    if (!this.platform.isDevice) return this.qv.handleError(undefined, 'Unable to invite via the web.');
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
}
