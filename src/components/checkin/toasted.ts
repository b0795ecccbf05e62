import { Component, Input, inject } from '@angular/core';
import type { Id, Toast, User } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { openAccount } from '../people/open-account';

export function displayFullName(user: User): string {
  return user.last_name ? `${user.first_name} ${user.last_name}` : user.first_name;
}

/** Who toasted a check-in: up to four by name, the others as a count. */
@Component({
  selector: 'toasted',
  template: `
    <span class="i i20 toast-sign on" aria-hidden="true"></span>
    @if (named.length) {
      <span>
        @for (toast of named; track toast.user.uid) {
          <button type="button" class="hit" (click)="viewToaster(toast.user, $event)">{{ displayFullName(toast.user) }}</button>{{
            after($index)
          }}
        }
        @if (others) {
          <button type="button" class="hit" (click)="viewToasterList($event)">{{ others }} {{ others === 1 ? 'other' : 'others' }}</button>
        }
        toasted this.
      </span>
    }
  `,
})
export class Toasted {
  private readonly stack = inject(PageStack);
  protected readonly displayFullName = displayFullName;

  /** The newest toasts; there may be more. */
  @Input({ required: true }) toasts!: Toast[];
  @Input({ required: true }) checkinId!: Id;
  @Input({ required: true }) totalCount!: number;

  protected get named(): Toast[] {
    const named = this.toasts.slice(0, 4);
    return named.length <= this.totalCount ? named : [];
  }

  protected get others(): number {
    return this.totalCount - this.named.length;
  }

  /** Two names are joined by "and" even when others follow. */
  protected after(index: number): string {
    const last = this.named.length - (this.others ? 0 : 1);
    if (index === last) return '';
    return index === last - 1 || this.named.length <= 2 ? ' and' : ',';
  }

  protected viewToaster(user: User, event: Event): void {
    event.stopPropagation();
    openAccount(this.stack, user);
  }

  protected viewToasterList(event: Event): void {
    event.stopPropagation();
    void this.stack.push('ToastedListPage', { checkinId: this.checkinId, toasts: this.toasts });
  }
}
