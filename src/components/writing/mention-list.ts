import { Component, ElementRef, inject } from '@angular/core';
import type { User } from '../../core/records';
import { EventBus } from '../../navigation/events';
import { whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { Stacks } from '../../navigation/stacks';
import { Avatar } from '../people/avatar';

let count = 0;

/** The suggestions for the mention being typed into the page's `comment-input`, which has the focus and passes the keys on. */
@Component({
  selector: 'mention-list',
  imports: [Avatar],
  // The press is cancelled so that the field keeps the focus, and the keyboard stays.
  host: { role: 'listbox', 'aria-label': 'Friends', '[id]': 'id', '(mousedown)': '$event.preventDefault()' },
  template: `
    @for (user of users; track user.uid) {
      <button
        type="button"
        role="option"
        class="row tap"
        tabindex="-1"
        [id]="id + '-' + $index"
        [attr.aria-selected]="$index === selected"
        (click)="choose($event, user)"
      >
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
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly id = `mentions-${++count}`;
  users: User[] = [];
  protected selected = 0;

  constructor() {
    const stack = inject(PageStack);
    const stacks = inject(Stacks);
    // Only on the active stack: a dialog above the page has its own input and list.
    whileAlive('mentions:users', users => {
      this.users = stack === stacks.active ? users : [];
      this.selected = 0;
    });
  }

  get selectedId(): string {
    return `${this.id}-${this.selected}`;
  }

  /** Selects the next or the previous friend, and goes on from the other end. */
  select(step: 1 | -1): void {
    this.selected = (this.selected + step + this.users.length) % this.users.length;
    this.host.children[this.selected].scrollIntoView({ block: 'nearest' });
  }

  takeSelected(): void {
    this.events.publish('mentions:completed', this.users[this.selected]);
  }

  protected choose(event: Event, user: User): void {
    event.stopPropagation();
    this.events.publish('mentions:completed', user);
  }
}
