/*
 * Feeds a list that loads on with numbers, to show loading, one failure and the end. The loader of
 * a page calls page() for the following one until the next key is null.
 */
import { Component } from '@angular/core';
import { LoadMore } from '../../src/components/state/load-more';
import { QvCard } from '../../src/components/controls/qv-card';
import { PagedList } from '../../src/core/lists/paged-list';

/** Pages of three rows, of which the fifth fails once. */
@Component({
  selector: 'show-lists',
  imports: [LoadMore, QvCard],
  template: `
    <h3 class="lab">List that loads on</h3>
    <qv-card>
      @for (row of list; track row) {
        <div class="row">Row {{ row }}</div>
      }
    </qv-card>
    <qv-load-more [list]="list" failure="Could not load next page." />
  `,
})
export class Lists {
  /**
   * Set before the throw, so a second attempt at the same page goes through.
   */
  private hasFailed = false;
  readonly list = this.page(0);

  /**
   * Rows 0, 1 and 2 are followed by 3, and so on up to 90, 91 and 92, whose next key is null.
   */
  private page(first: number): PagedList<number> {
    return new PagedList([first, first + 1, first + 2], first < 90 ? first + 3 : null, async next => {
      await new Promise(done => setTimeout(done, 100));
      if (next === 60 && !this.hasFailed) {
        this.hasFailed = true;
        throw new Error('No.');
      }
      return this.page(Number(next));
    });
  }
}
