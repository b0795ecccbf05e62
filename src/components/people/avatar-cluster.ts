import { Component, Input } from '@angular/core';
import type { UserEntry } from '../../core/records';
import { Icon } from '../../theme/icon';
import { Avatar } from './avatar';

/** The first four of some people, two by two in the place of one avatar. */
@Component({
  selector: 'avatar-cluster',
  imports: [Avatar, Icon],
  host: { class: 'cluster' },
  template: `
    @for (entry of people?.slice(0, 4); track entry.user.uid) {
      <qv-avatar [user]="entry.user" alt="" />
    } @empty {
      <qv-icon name="user" />
    }
  `,
})
export class AvatarCluster {
  @Input({ required: true }) people?: UserEntry[];
}
