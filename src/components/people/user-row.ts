import { Component, Input } from '@angular/core';
import type { User } from '../../core/records';
import { Avatar } from './avatar';

/**
 * The row of one person: `<user-row qvTap [user]="user" (click)="…">`. Projected content goes at the end, `[slot=line]` below the names.
 */
@Component({
  selector: 'user-row',
  imports: [Avatar],
  host: { class: 'row' },
  template: `
    <qv-avatar [user]="user" alt="" />
    <span class="t">
      <span class="name">{{ user.first_name }} {{ user.last_name }}</span>
      <span class="s2">{{ user.user_name }}</span>
      <ng-content select="[slot=line]" />
    </span>
    <ng-content />
  `,
})
export class UserRow {
  @Input({ required: true }) user!: User;
}
