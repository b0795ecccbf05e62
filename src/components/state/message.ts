import { Component, Input } from '@angular/core';
import { Icon } from '../../theme/icon';

/** An empty or error state: one sentence, optionally followed by one button. */
@Component({
  selector: 'qv-message',
  imports: [Icon],
  host: { class: 'msg' },
  template: `
    @if (kind === 'empty') {
      <qv-icon class="art" name="empty" />
    } @else {
      <qv-icon class="sad" name="sad" />
    }
    <ng-content />
  `,
})
export class Message {
  @Input() kind: 'empty' | 'error' = 'empty';
}
