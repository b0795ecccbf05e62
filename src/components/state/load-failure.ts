import { Component, EventEmitter, Output } from '@angular/core';
import { Message } from './message';
import { QvCard } from '../controls/qv-card';

/** Stands in the place of what could not be loaded. The user has been told why. */
@Component({
  selector: 'load-failure',
  imports: [Message, QvCard],
  template: `
    <qv-card>
      <qv-message kind="error">
        <p>Something has gone wrong.</p>
        <button type="button" class="btn line" (click)="retry.emit()">Try again?</button>
      </qv-message>
    </qv-card>
  `,
})
export class LoadFailure {
  @Output() retry = new EventEmitter<void>();
}
