import { Component, EventEmitter, Input, Output } from '@angular/core';
import { QvCard } from '../controls/qv-card';
import { Message } from './message';

/** Stands in the place of what could not be loaded. The user has been told why. */
@Component({
  selector: 'load-failure',
  imports: [Message, QvCard],
  template: `
    <qv-card>
      <qv-message kind="error">
        <p>{{ text ?? 'Something has gone wrong.' }}</p>
        <button type="button" class="btn line" (click)="retry.emit()">Try again?</button>
      </qv-message>
    </qv-card>
  `,
})
export class LoadFailure {
  @Input() text?: string;

  @Output() retry = new EventEmitter<void>();
}
