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

  viewDiscoverPage(): void {
    void this.stack.push('DiscoverPage', { searchForBeer: true });
  }
}
