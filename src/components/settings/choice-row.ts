import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { Overlays } from '../../navigation/overlays';
import { MoreArrow } from '../rows/more-arrow';
import { SettingOption, findOption } from './options';

/** A row that shows a value and opens a sheet with the options. */
@Component({
  selector: 'button[choice-row]',
  imports: [MoreArrow],
  host: { type: 'button', class: 'row tap one-line choice-row', 'aria-haspopup': 'dialog', '(click)': 'choose()' },
  template: `
    <span class="t name">{{ label }}</span>
    @let shown = valueText ?? chosen?.text;
    <span class="value" [class.unset]="!shown">{{ shown || 'Select' }}</span>
    <more-arrow class="down" />
  `,
})
export class ChoiceRow<V> {
  /** Also the heading of the sheet. */
  @Input({ required: true }) label!: string;
  @Input({ required: true }) options!: readonly SettingOption<V>[];
  @Input({ required: true }) value: unknown;
  /** Shown in place of the option's text, where the value may be none of the options. */
  @Input() valueText?: string;
  /** Not emitted when the current option is chosen again. */
  @Output() readonly valueChange = new EventEmitter<V>();

  private readonly overlays = inject(Overlays);

  protected get chosen(): SettingOption<V> | undefined {
    return findOption(this.options, this.value);
  }

  protected async choose(): Promise<void> {
    const choices = this.options.map(option => ({ text: option.text, value: option, checked: option === this.chosen }));
    const option = await this.overlays.sheet(this.label, [...choices, { text: 'Cancel' }]);
    if (option && option.value !== this.chosen?.value) this.valueChange.emit(option.value);
  }
}
