import { Component, Input } from '@angular/core';
import { Icon } from '../../theme/icon';

/** Picks the row that it ends. The page listens for its clicks. */
@Component({
  selector: 'add-button',
  imports: [Icon],
  template: '<button type="button" class="ib" [attr.aria-label]="\'add \' + name"><qv-icon name="plus" /></button>',
})
export class AddButton {
  @Input({ required: true }) name!: string;
}
