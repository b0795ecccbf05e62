import { Injectable, inject } from '@angular/core';
import { PageStack } from '../../navigation/page-stack';
import { Profile } from './profile';

/** The pages that several parts of a profile lead to. */
@Injectable()
export class ProfileLinks {
  private readonly profile = inject(Profile);
  private readonly stack = inject(PageStack);

  viewBeers(order?: { sort: 'highest_rated' }): void {
    const { user, isAuthedProfile } = this.profile;
    void this.stack.push('UserBeerListPage', { ...order, username: user?.user_name, authUser: isAuthedProfile });
  }

  viewFriends(): void {
    const { user, isAuthedProfile } = this.profile;
    void this.stack.push('FriendsPage', { user, isAuthedProfile });
  }

  /** Leads to all friends of the user. Across a block the service names only those in common. */
  viewFriendsInCommon(): void {
    const { user, isBlocked, friendsInCommon } = this.profile;
    void this.stack.push('FriendsPage', isBlocked ? { user, friendsInCommon } : { user });
  }

  viewDiscoverPage(): void {
    void this.stack.push('DiscoverPage', { searchForBeer: true });
  }
}
