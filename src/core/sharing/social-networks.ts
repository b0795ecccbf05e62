/*
 * Offers the networks that can be linked as one list, and runs the linking for whichever is passed
 * to `link`. The connectors differ: the web ones resolve to a result word, while Facebook resolves
 * to nothing or rejects, so its entry is adapted to the same form. `link` checks the platform,
 * asks for confirmation where there is a warning, connects, and turns each outcome into a boolean.
 */
import { Injectable, inject } from '@angular/core';
import { Platform } from '../../platform/platform';
import { ApiService } from '../api/api-service';
import type { SocialType } from '../data/account-service';
import { ConnectResult, FacebookService, FoursquareConnectService, TwitterConnectService, connectFailure } from './social-connectors';

export interface SocialNetwork {
  id: SocialType;
  /**
   * Shown to the user in failure messages, and may differ from `id`: "foursquare" appears as
   * "Swarm".
   */
  name: string;
  /** To be confirmed before linking. */
  warning?: string;
  connect(): Promise<ConnectResult>;
}

/** The networks whose accounts the user can link. */
@Injectable({ providedIn: 'root' })
export class SocialNetworks {
  private readonly facebookSvc = inject(FacebookService);
  private readonly foursquareSvc = inject(FoursquareConnectService);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly twitterSvc = inject(TwitterConnectService);

  /**
   * Facebook's `connect` has no result word, so its completion is mapped to "success", also when
   * the account was linked before; its rejections go on to `link`.
   */
  readonly all: SocialNetwork[] = [
    {
      id: 'twitter',
      name: 'Twitter',
      warning: 'Badges will automatically share when you link your Twitter account. You can disable this below after linking.',
      connect: () => this.twitterSvc.connect(),
    },
    { id: 'facebook', name: 'Facebook', connect: () => this.facebookSvc.connect().then(() => 'success') },
    { id: 'foursquare', name: 'Swarm', connect: () => this.foursquareSvc.connect() },
  ];

  /** Resolves to whether the linking succeeded. The user is told of a failure, unless `onError` takes over. */
  async link(network: SocialNetwork, onError?: (error: unknown) => void): Promise<boolean> {
    if (!this.platform.isDevice) {
      this.qv.handleError(undefined, 'Unable to link via the web.');
      return false;
    }
    // Declining is the user's choice, so it ends with `false` and no message.
    if (network.warning && !(await this.qv.confirm('Warning', network.warning, 'Ok'))) return false;
    try {
      const result = await network.connect();
      // "closed" stays silent because the user shut the window. Other words, such as "dupe" or
      // "error", are reported here and do not reach `onError`.
      if (result !== 'success' && result !== 'closed') this.qv.handleError(undefined, connectFailure(network.name, result));
      return result === 'success';
    } catch (error) {
      // Reached by a rejection, for instance a cancelled Facebook sign-in; `onError` lets the
      // caller treat that case differently.
      this.qv.handleFailure(error, onError ?? connectFailure(network.name));
      return false;
    }
  }
}
