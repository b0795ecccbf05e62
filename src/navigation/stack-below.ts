import { Injectable, inject } from '@angular/core';
import { PageStack } from './page-stack';
import { PageName, ParamsOf } from './page-types';

/**
 * A `PageStack` for full-screen viewers: `push` closes the viewer and opens the page on the stack below it. Provide it with `providers:
 * [StackBelow, { provide: PageStack, useExisting: StackBelow }]`.
 */
@Injectable()
export class StackBelow implements Pick<PageStack, 'push' | 'closeModal' | 'leaveViewer' | 'mayClose'> {
  /** The stack of the page that opened the viewer. */
  stack!: PageStack;

  private readonly own = inject(PageStack, { skipSelf: true });

  async push<N extends PageName>(name: N, ...params: ParamsOf<N>): Promise<boolean> {
    await this.own.closeModal();
    return this.stack.push(name, ...params);
  }

  closeModal(): Promise<void> {
    return this.own.closeModal();
  }

  leaveViewer(): Promise<void> {
    return this.own.closeModal();
  }

  mayClose(): Promise<boolean> {
    return this.own.mayClose();
  }
}
