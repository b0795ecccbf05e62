import { Component, inject } from '@angular/core';
import type { User } from '../../core/records';
import { EventBus } from '../../navigation/events';
import { whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { Stacks } from '../../navigation/stacks';
import { Avatar } from '../people/avatar';

/** The suggestions for the mention being typed into the page's `comment-input`. */
@Component({
  selector: 'mention-list',
  imports: [Avatar],
  // The press is cancelled so that the field keeps the focus, and the keyboard stays.
  host: { '(mousedown)': '$event.preventDefault()' },
  template: `
    @for (user of users; track user.uid) {
      <button type="button" class="row tap" (click)="choose($event, user)">
        <qv-avatar [user]="user" alt="" />
        <span class="t">
          <span class="name">{{ user.first_name }} {{ user.last_name }}</span>
          <span class="s2">{{ user.user_name }}</span>
        </span>
      </button>
    }
  `,
})
export class MentionList {
  private readonly events = inject(EventBus);
  users: User[] = [];

  constructor() {
    const stack = inject(PageStack);
    const stacks = inject(Stacks);
    // Only on the active stack: a dialog above the page has its own input and list.
    whileAlive('mentions:users', users => (this.users = stack === stacks.active ? users : []));
  }

  protected choose(event: Event, user: User): void {
    event.stopPropagation();
    this.events.publish('mentions:completed', user);
  }
}
