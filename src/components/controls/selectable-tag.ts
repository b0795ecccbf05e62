import { Component, Input } from '@angular/core';
import { Tappable } from './tappable';

/** A flavour tag. The page handles the taps. */
@Component({
  selector: 'tag',
  hostDirectives: [Tappable],
  host: { role: 'button', class: 'tag', '[class.selected]': 'selected', '[attr.aria-pressed]': 'selected' },
  template: '{{ text }}<i class="sign" aria-hidden="true"></i>',
})
export class SelectableTag {
  @Input({ required: true }) text!: string;
  @Input() selected = false;
}
