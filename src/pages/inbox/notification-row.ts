import { Component, Input } from '@angular/core';
import { Avatar } from '../../components/people/avatar';
import { AvatarCluster } from '../../components/people/avatar-cluster';
import { RowPicture } from '../../components/rows/row-picture';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { TruncatePipe } from '../../components/text/text-pipes';
import type { Notification } from '../../core/records';
import { InboxFriendList } from './inbox-friend-list';
import { actionText, removeLinks } from './notification-texts';

/** What somebody did with a check-in, or a promotion that the user has unlocked. */
@Component({
  selector: 'notification-row',
  imports: [Avatar, AvatarCluster, DateFormatPipe, InboxFriendList, RowPicture, TruncatePipe],
  host: { class: 'row story' },
  template: `
    @if (notification.notification_type === 'promo') {
      <row-picture [src]="notification.meta.promo_image?.image" />
    } @else if (notification.users.length > 3) {
      <avatar-cluster [people]="notification.users" />
    } @else if (notification.users[0]; as first) {
      <qv-avatar [user]="first.user" alt="" />
    }
    <div class="t">
      @if (notification.notification_type === 'promo') {
        <h2>{{ notification.meta.promo_name }}</h2>
        <p>{{ removeLinks(notification.meta.promo_description) | truncate: 1500 }}</p>
      } @else if (actionText(notification); as action) {
        <p>
          @if (notification.notification_type === 'toast' || notification.notification_type === 'comment') {
            <inbox-friend-list [friends]="notification.users" [count]="notification.count" />
          } @else if (notification.users[0]; as first) {
            <b>{{ first.user.first_name }} {{ first.user.last_name }}</b>
          }
          {{ action }} <b>{{ notification.meta.beer?.beer_name }}</b> by <b>{{ notification.meta.brewery?.brewery_name }}</b>.
        </p>
      }
      <p class="s3">{{ notification.created_at | dateFormat }}</p>
    </div>
  `,
})
export class NotificationRow {
  @Input({ required: true }) notification!: Notification;

  protected readonly actionText = actionText;
  protected readonly removeLinks = removeLinks;
}
