import { Component, Input } from '@angular/core';

/** An input with a floating label, for dark backgrounds: `<label nightField="Username"><input /></label>`. */
@Component({
  selector: 'label[nightField]',
  host: { class: 'night-field' },
  template: '<ng-content select="qv-icon" /><span class="value"><ng-content /><span class="label">{{ nightField }}</span></span>',
})
export class NightField {
  @Input({ required: true }) nightField!: string;
}
