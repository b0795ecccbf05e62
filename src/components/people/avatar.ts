import { Component, Input } from '@angular/core';
import type { User } from '../../core/records';

type Pictured = Pick<User, 'first_name' | 'last_name' | 'user_avatar'> & Partial<Pick<User, 'is_supporter'>>;

/** The round picture of a person; supporters wear a gold ring and a ribbon. */
@Component({
  selector: 'qv-avatar',
  host: { class: 'av', '[class.sup]': 'user.is_supporter' },
  template: `<img
    [src]="(user.user_avatar !== failedUrl && user.user_avatar) || 'assets/icons/placeholder-avatar.svg'"
    [alt]="alt ?? 'User ' + user.first_name + ' ' + user.last_name + ' profile image'"
    decoding="async"
    (error)="failedUrl = user.user_avatar"
    (recovered)="failedUrl = undefined"
  />`,
})
export class Avatar {
  @Input({ required: true }) user!: Pictured;
  @Input() alt?: string;
  /** Not a flag, because a refreshed list can give this avatar another user. */
  protected failedUrl?: string;
}
