import { Component, Input } from '@angular/core';

/** The shape of what is coming: two check-in cards or six rows. */
@Component({
  selector: 'qv-skeleton',
  host: { 'aria-busy': 'true' },
  template: `
    @if (of === 'cards') {
      @for (_ of [1, 2]; track $index) {
        <div class="card ci waiting">
          <div class="who">
            <span class="sk av"></span>
            <span class="t"><span class="sk line-m"></span><span class="sk line-s"></span></span>
          </div>
          <div class="box">
            <div class="row">
              <span class="sk lb"></span>
              <span class="t"><span class="sk line-l"></span><span class="sk line-s"></span></span>
            </div>
            <div class="more"><span class="sk line-xl"></span><span class="sk stars"></span></div>
          </div>
        </div>
      }
    } @else {
      @for (_ of [1, 2, 3, 4, 5, 6]; track $index) {
        <div class="row">
          <span class="sk lb"></span>
          <span class="t"><span class="sk line-l"></span><span class="sk line-s"></span></span>
        </div>
      }
    }
  `,
})
export class Skeleton {
  @Input() of: 'cards' | 'rows' = 'rows';
}
