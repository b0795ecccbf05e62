import { Component, Input, booleanAttribute, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import type { Relationship, User } from '../../core/records';
import { Icon } from '../../theme/icon';

/** The button that sends a friend request, at the end of a user's row. It changes the user's `relationship` in place. */
@Component({
  selector: 'add-friend-button',
  imports: [Icon],
  styles: ':host { display: contents; }',
  template: `
    @if (user.relationship === 'none' || user.relationship === 'unknown') {
      <button type="button" class="ib gold" aria-label="Add friend" (click)="addFriend($event)"><qv-icon name="person-add" /></button>
    } @else if (showPending && (user.relationship === 'pending_them' || user.relationship === 'pending_you')) {
      <span class="ib quiet"><qv-icon name="clock" label="Pending" /></span>
    }
  `,
})
export class AddFriendButton {
  @Input({ required: true }) user!: User;
  /** Shows a mark for a pending request, instead of nothing. */
  @Input({ transform: booleanAttribute }) showPending = false;

  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);

  /** Loads the relationship first: search hits do not include pending requests. */
  protected async addFriend(tap: Event): Promise<void> {
    tap.stopPropagation();
    const { user } = this;
    const relationship = await this.qv.attempt(() => this.userSvc.userRelationship(user.user_name), 'Could not add friend.');
    switch (relationship) {
      case 'none':
        return this.send(user, 'pending_them', this.userSvc.addFriend(user.uid), 'Could not add friend.');
      case 'pending_you':
        return this.send(user, 'friends', this.userSvc.acceptFriendRequest(user.uid), 'Could not accept friend.');
      case 'pending_them':
        user.relationship = relationship;
        return this.qv.handleError(undefined, "You have already requested to be this user's friend.");
      // Nobody is told that a request was ignored.
      case 'ignored_you':
      case 'ignored_them':
        user.relationship = 'pending_them';
        return;
      case 'self':
      case 'friends':
        user.relationship = relationship;
    }
  }

  private async send(user: User, expected: Relationship, request: Promise<unknown>, failure: string): Promise<void> {
    user.relationship = expected;
    try {
      await request;
    } catch (error) {
      user.relationship = 'none';
      this.qv.handleError(error, failure);
    }
  }
}
