import { Component, Input } from '@angular/core';
import type { UserEntry } from '../../core/records';
import { joinNames } from './notification-texts';

/** The names of those who toasted or commented. */
@Component({ selector: 'inbox-friend-list', template: '{{ names }}' })
export class InboxFriendList {
  @Input({ required: true }) friends!: UserEntry[];
  /** How many acted, which can be more than `friends` holds. */
  @Input({ required: true }) count!: number;

  protected get names(): string {
    return joinNames(this.friends, this.count);
  }
}
