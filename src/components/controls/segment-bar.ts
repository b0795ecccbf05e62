import { Component, EventEmitter, Input, Output } from '@angular/core';

export interface SegmentOption<V> {
  value: V;
  text: string;
  /** Shows a red dot beside the label. */
  news?: boolean;
}

/** A row of text tabs, one of which is selected. Emits only when the selection changes. */
@Component({
  selector: 'qv-segment',
  host: { role: 'tablist' },
  template: `
    @for (option of options; track option.value) {
      <button
        type="button"
        role="tab"
        [attr.aria-selected]="option.value === value"
        [attr.aria-label]="option.news ? option.text + ', new' : null"
        [class.news]="option.news"
        (click)="choose(option.value)"
      >
        <span>{{ option.text }}</span>
      </button>
    }
  `,
})
export class SegmentBar<V extends string> {
  @Input({ required: true }) options!: readonly SegmentOption<V>[];
  @Input({ required: true }) value!: V;
  @Output() readonly valueChange = new EventEmitter<V>();

  protected choose(value: V): void {
    if (value !== this.value) this.valueChange.emit((this.value = value));
  }
}
