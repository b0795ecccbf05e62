import { Component, Input } from '@angular/core';
import { Icon } from '../../theme/icon';

/** What stands where there is nothing to show: one sentence and, behind it, at most one button that leads on. */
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
