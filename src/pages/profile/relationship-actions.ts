/*
 * Carries out what the viewer can do with the shown user: friend requests, blocking, alerts,
 * groups and reporting. It works on the record in the page's Profile. Friend requests change that
 * record before the server has answered, and restore it after a failure. Since a load may run at
 * the same time, such changes end with a check that fetches the details again if the two
 * overlapped. The options sheet is built from the relationship and block status of the moment.
 */
import { Injectable, inject } from '@angular/core';
import { Blocking } from '../../components/people/blocking';
import { FriendAlerts } from '../../components/people/friend-alerts';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { GroupService } from '../../core/data/group-service';
import { UserService } from '../../core/data/user-service';
import { siteUrl } from '../../core/links/site-url';
import { ToastService } from '../../core/phone/toast-service';
import type { Relationship, SubscribeStatus, User } from '../../core/records';
import { EventBus } from '../../navigation/events';
import { Choice, Overlays } from '../../navigation/overlays';
import { KnownUser, Profile } from './profile';

type Action = () => Promise<void>;

/** What the viewer can do about the user whose profile is shown. */
@Injectable()
export class RelationshipActions {
  private readonly alerts = inject(FriendAlerts);
  private readonly blocking = inject(Blocking);
  private readonly events = inject(EventBus);
  private readonly groupSvc = inject(GroupService);
  private readonly overlays = inject(Overlays);
  private readonly profile = inject(Profile);
  private readonly qv = inject(ApiService);
  private readonly toastSvc = inject(ToastService);
  private readonly userSvc = inject(UserService);

  /** A friend request or its withdrawal is pending. The opposite one has to wait, or it could reach the server first. */
  isRequestPending = false;

  sendFriendRequest(user: User): Promise<void> {
    return this.changeRequest(user, 'pending_them', () => this.userSvc.addFriend(user.uid), 'Could not send the friend request');
  }

  deletePendingFriendRequest(user: User): Promise<void> {
    return this.changeRequest(user, 'none', () => this.userSvc.removePendingFriendRequest(user.uid), 'Could not remove the friend request');
  }

  async acceptFriendRequest({ uid }: User): Promise<void> {
    await this.succeeds(() => this.userSvc.acceptFriendRequest(uid), 'Could not send the friend request');
  }

  toggleBlock({ uid, block_status }: KnownUser, title: string): Promise<void> {
    // The toggle is told the present state, and `blocked_you` alone counts as blocked here. Any
    // other status, even one that makes `Profile.isBlocked` true, is passed as not blocked.
    return this.blocking.toggle(uid, { isBlocked: block_status === 'blocked_you', title, failure: 'Could not perform this action' });
  }

  async changeAlerts(user: User, status: SubscribeStatus): Promise<void> {
    await this.alerts.change(user.uid, status);
    // Has to follow the change, so that a reload asks the server for the state after it.
    await this.reloadIfOverlapped(user);
  }

  async showOptions(): Promise<void> {
    // Waits for the server's block status before the sheet is built. If it is still unknown
    // afterwards, `blockChoice` returns no entry and the sheet appears without one.
    if (!this.profile.isBlockStatusKnown) await this.qv.loading.during(() => this.profile.details.update());
    const { user, username, isFriend, isAuthedProfile } = this.profile;
    // Nobody can report or block themselves. Past this point `username` is set, because a page
    // without one counts as the own profile.
    if (isAuthedProfile) return;
    const report = { text: 'Report User', inPlace: () => this.qv.visitURL(withQuery(siteUrl('/report/user'), { username })) };
    const choices: Choice<Action>[] =
      user && isFriend
        ? [
            report,
            ...this.blockChoice('Un-Block user'),
            { text: 'Add to Group', value: () => this.addToGroup(user) },
            { text: 'Remove Friend', destructive: true, value: () => this.removeFriend(user) },
          ]
        : [...this.blockChoice('Un-Block User'), report];
    // Cancel carries no action, hence the optional call below.
    const action = await this.overlays.sheet('What would you like to do?', [...choices, { text: 'Cancel' }]);
    await action?.();
  }

  private blockChoice(unblockText: string): Choice<Action>[] {
    const { user, isBlockStatusKnown } = this.profile;
    if (!user || !isBlockStatusKnown) return [];
    // Also serves as the title handed to the toggle, so both show the same wording.
    const text = user.block_status === 'blocked_you' ? unblockText : 'Block User';
    return [{ text, value: () => this.toggleBlock(user, text) }];
  }

  private async addToGroup({ uid }: User): Promise<void> {
    const choice = await this.overlays.modal('GroupsPage', { target_id: uid });
    if (!choice) return;
    // A result with `list_name` describes a group yet to be created, with this user as its first
    // member. Otherwise `list_id` names an existing group that the user joins.
    const add = () =>
      'list_name' in choice ? this.groupSvc.create(choice.list_name, [choice.target_id]) : this.groupSvc.addUser(choice.list_id, uid);
    // After a failure neither the toast nor the refresh of the group feed may follow.
    if (!(await this.succeeds(add, 'Could not add the user to this group'))) return;
    this.toastSvc.toast('This user was added to your group!');
    this.events.publish('feed:refreshgroup');
  }

  private async removeFriend({ uid }: User): Promise<void> {
    if (await this.qv.confirmDelete('Delete Friend', 'Are you sure you want to remove this user as a friend?'))
      await this.succeeds(() => this.userSvc.unfriend(uid), 'Could not remove friend.');
  }

  /** Shows the new relationship at once, and the former one again after a failure. */
  private async changeRequest(user: User, next: Relationship, send: () => Promise<unknown>, failure: string): Promise<void> {
    // Kept for the catch block: a request from `none` shows `pending_them` while it is sent, and
    // `none` again if it fails.
    const former = user.relationship;
    user.relationship = next;
    this.isRequestPending = true;
    try {
      await send();
    } catch (error) {
      user.relationship = former;
      this.qv.handleError(error, failure);
    }
    // Reached after a failure too, as the error is caught above. It comes before the reload, so
    // the opposite request need not wait for that as well.
    this.isRequestPending = false;
    await this.reloadIfOverlapped(user);
  }

  /** A load that overlaps an optimistic change replaces the changed record, possibly with the state from before the change. */
  private async reloadIfOverlapped(changed: User): Promise<void> {
    // The first test finds a load that has already replaced the record, the second one that is
    // still running. If neither holds, the optimistic value stands and no request is made.
    if (this.profile.user !== changed || this.profile.details.loading) await this.profile.details.update();
  }

  private async succeeds(send: () => Promise<unknown>, failure: string): Promise<boolean> {
    // A service call may resolve to nothing, which would look like a failure, so success is mapped
    // to true first.
    return !!(await this.qv.attempt(() => send().then(() => true), failure));
  }
}
