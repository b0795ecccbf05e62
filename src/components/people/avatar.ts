import { Component, Input } from '@angular/core';
import type { User } from '../../core/records';

type Pictured = Pick<User, 'first_name' | 'last_name' | 'user_avatar'> & Partial<Pick<User, 'is_supporter'>>;

/** The round picture of a person; supporters wear a gold ring and a ribbon. */
@Component({
  selector: 'qv-avatar',
  host: { class: 'av', '[class.sup]': 'user.is_supporter' },
  template: `<img
    [src]="(!failed && user.user_avatar) || 'assets/icons/placeholder-avatar.svg'"
    [alt]="alt ?? 'User ' + user.first_name + ' ' + user.last_name + ' profile image'"
    loading="lazy"
    decoding="async"
    (error)="failed = true"
  />`,
})
export class Avatar {
  @Input({ required: true }) user!: Pictured;
  @Input() alt?: string;
  protected failed = false;
}
