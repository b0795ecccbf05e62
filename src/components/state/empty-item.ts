import { Component } from '@angular/core';
import { Icon } from '../../theme/icon';

/** Stands in place of an empty list, with an explanation. Where it can be tapped, the page adds `qvTap`. */
@Component({
  selector: 'empty-item',
  imports: [Icon],
  host: { class: 'row' },
  template: '<qv-icon class="i" name="help" /><div class="t"><ng-content /></div>',
})
export class EmptyItem {}
