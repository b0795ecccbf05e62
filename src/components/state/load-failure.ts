import { Component, EventEmitter, Input, Output } from '@angular/core';
import { QvCard } from '../controls/qv-card';
import { Message } from './message';

/** Shown instead of content that failed to load. The error itself has already been shown. */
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
