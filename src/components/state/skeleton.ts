import { Component, Input } from '@angular/core';

/** Two check-in cards, a page's head card, flavour labels, photo tiles, a card of badges, or six rows: of things, of people, or of one line each. */
export type SkeletonShape = 'cards' | 'head' | 'tags' | 'tiles' | 'badges' | 'rows' | 'people' | 'lines';

/** A loading placeholder. */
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
    } @else if (of === 'head') {
      <div class="card subject">
        <div class="art"></div>
        <div class="what">
          <span class="sk lb"></span>
          <div class="names">
            <span class="t"><span class="sk line-l"></span><span class="sk line-s"></span></span>
          </div>
        </div>
        <div class="acts"><span class="sk btn"></span><span class="sk btn"></span></div>
      </div>
    } @else if (of === 'tags') {
      <div class="list-head"><span class="sk line-s"></span></div>
      <div class="tags">
        @for (width of [5, 7, 6, 7, 5, 8, 6, 8, 5, 7, 6]; track $index) {
          <span class="sk tag" [style.width.rem]="width"></span>
        }
      </div>
    } @else if (of === 'lines') {
      @for (_ of [1, 2, 3, 4, 5, 6]; track $index) {
        <div class="row one-line"><span class="sk line-m"></span></div>
      }
    } @else if (of === 'badges') {
      <div class="card">
        <div class="cardhead"><span class="sk line-m"></span></div>
        <div class="badge-grid">
          @for (_ of [1, 2, 3]; track $index) {
            <span class="badge-tile"><span class="sk disc"></span><span class="sk line-s"></span></span>
          }
        </div>
      </div>
    } @else if (of === 'tiles') {
      <div class="tiles">
        @for (_ of [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]; track $index) {
          <span class="sk"></span>
        }
      </div>
    } @else {
      @for (_ of [1, 2, 3, 4, 5, 6]; track $index) {
        <div class="row">
          <span class="sk" [class]="of === 'people' ? 'av' : 'lb'"></span>
          <span class="t"><span class="sk line-l"></span><span class="sk line-s"></span></span>
        </div>
      }
    }
  `,
})
export class Skeleton {
  /**
   * Left out, it gives six rows with an `lb` picture. The card variants that `Loaded` accepts,
   * such as `people-in-card`, do not arrive here: it passes `people` and puts the card around the
   * skeleton itself.
   */
  @Input() of: SkeletonShape = 'rows';
}
