import { Component } from '@angular/core';
import { Icon } from '../../theme/icon';

/** Stands in place of an empty list, with an explanation. The page may listen for clicks on it. */
@Component({
  selector: 'empty-item',
  imports: [Icon],
  host: { class: 'row tap' },
  template: '<qv-icon class="i" name="help" /><div class="t"><ng-content /></div>',
})
export class EmptyItem {}
