/*
 * Shows the first few friends who attend an event, each with a mark for going or maybe. A tap on a
 * face opens that friend's account from here, while both "See All" and the count of the remaining
 * friends emit `viewAll` and leave the navigation to the parent.
 */
import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { Avatar } from '../../components/people/avatar';
import { openAccount } from '../../components/people/open-account';
import type { Event } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';

/**
 * Derived from the event record, so it follows changes there; `NonNullable` is needed because the
 * list can be absent from an event.
 */
type Guest = NonNullable<Event['friends_attending']>['items'][number];

/**
 * With 9 friends, 6 faces and a "+3" button appear; with exactly 6 there is no button.
 */
const SHOWN = 6;

/** The card with the friends who attend. */
@Component({
  selector: 'event-guests',
  imports: [Avatar, Icon],
  host: { class: 'card' },
  template: `
    <div class="cardhead">
      <h2>Friends</h2>
      <button type="button" class="aside" (click)="viewAll.emit()">See All</button>
    </div>
    <div class="cardpad">
      <div class="faces">
        @for (friend of friends.slice(0, shown); track friend.user.uid) {
          <button type="button" class="hit" (click)="viewFriend(friend)">
            <qv-avatar [user]="friend.user" [alt]="'friend ' + friend.user.first_name + ' ' + friend.user.last_name" />
            <span class="state">
              @if (friend.attend_type === 1) {
                <qv-icon class="i14" name="going-on" label="going" />
              } @else {
                <qv-icon class="i14" name="interested-on" label="maybe" />
              }
            </span>
          </button>
        }
        @if (friends.length > shown) {
          <button type="button" class="others hit" (click)="viewAll.emit()">+{{ friends.length - shown }}</button>
        }
      </div>
    </div>
  `,
})
export class EventGuests {
  @Input({ required: true }) friends!: Guest[];
  @Output() readonly viewAll = new EventEmitter<void>();

  private readonly stack = inject(PageStack);

  /**
   * Templates can read members of the class but not constants of the module.
   */
  protected readonly shown = SHOWN;

  protected viewFriend({ user }: Guest): void {
    openAccount(this.stack, user);
  }
}
