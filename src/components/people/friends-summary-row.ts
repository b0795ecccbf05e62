import { Component, Input, inject } from '@angular/core';
import type { User, UserEntry } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Avatar } from './avatar';

/** Six friends at most, and a button with the number of the others that opens them all. */
@Component({
  selector: 'friends-summary-row',
  imports: [Avatar],
  template: `
    @for (friend of friends?.slice(0, 6); track friend.user.uid) {
      <button type="button" class="hit" (click)="viewFriend($event, friend)">
        <qv-avatar [user]="friend.user" [alt]="'friend ' + friend.user.first_name + ' ' + friend.user.last_name" />
      </button>
    }
    @if (showEmptyItem && friends && friends.length > 6) {
      <button type="button" class="others hit" (click)="viewFriendList($event)">+{{ friends.length - 6 }}</button>
    }
  `,
  host: { '[style.--size]': 'avatarSize' },
})
export class FriendsSummaryRow {
  private readonly stack = inject(PageStack);

  /** Whose friends these are. */
  @Input() user?: User;
  @Input() friends?: UserEntry[];
  @Input() avatarSize = '40px';
  /** They are tagged in a check-in; otherwise they are friends in common. */
  @Input() isTaggedFriends = false;
  @Input() showEmptyItem = true;
  @Input() disableViewingProfile = false;

  protected viewFriend(event: Event, { user }: UserEntry): void {
    event.stopPropagation();
    if (!this.disableViewingProfile) void this.stack.push('ProfilePage', { username: user.user_name });
  }

  protected viewFriendList(event: Event): void {
    event.stopPropagation();
    const { user, friends } = this;
    void this.stack.push('FriendsPage', this.isTaggedFriends ? { user, taggedFriends: friends } : { user, friendsInCommon: friends });
  }
}
