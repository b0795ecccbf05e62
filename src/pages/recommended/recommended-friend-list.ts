import { Component, Input } from '@angular/core';
import type { UserEntry } from '../../core/records';

/** More friends than this would make the sentence too long. */
const MOST_NAMED = 5;

/** Says in one sentence which friends recently had a beer. */
@Component({
  selector: 'recommended-friend-list',
  styles: ':host:empty { display: none; }',
  template: `
    @if (sentence) {
      <p class="s2">{{ sentence }}</p>
    }
  `,
})
export class RecommendedFriendList {
  protected sentence = '';

  @Input() set friends(friends: UserEntry[] | undefined) {
    this.sentence = sentenceFor((friends ?? []).map(({ user }) => `${user.first_name} ${user.last_name}`.trim()));
  }
}

export function sentenceFor(names: string[]): string {
  if (!names.length || names.length > MOST_NAMED) return '';
  if (names.length === 1) return `Your friend ${names[0]} had this recently.`;
  if (names.length === 2) return `Your friends ${names.join(' and ')} had this recently.`;
  return `Your friends ${names.slice(0, -1).join(', ')}, and ${names.at(-1)} recently had this.`;
}
