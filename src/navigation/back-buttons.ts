import { Component, Input, OnInit, inject } from '@angular/core';
import { Icon } from '../theme/icon';
import { PageStack } from './page-stack';

/** Goes back one page; hidden on the first page of a stack. Put it in the toolbar's start slot. */
@Component({
  selector: 'qv-back-button',
  imports: [Icon],
  template: `
    @if (shown) {
      <button type="button" class="ib" aria-label="Back" (click)="stack.leave()">
        <qv-icon name="back" />
        @if (iosText) {
          <span class="back-text" aria-hidden="true">{{ iosText }}</span>
        }
      </button>
    }
  `,
})
export class BackButton implements OnInit {
  /** Shown beside the arrow on iOS only. */
  @Input() iosText?: string;

  protected readonly stack = inject(PageStack);
  protected shown = false;

  async ngOnInit(): Promise<void> {
    this.shown = this.stack.opening || (await this.stack.canGoBack());
  }
}

/** Closes the modal, unless `mayClose` of one of its pages refuses. */
@Component({
  selector: 'qv-close-button',
  imports: [Icon],
  template: `
    <button type="button" class="ib" aria-label="Close" (click)="close()">
      <qv-icon name="close" />
    </button>
  `,
})
export class CloseButton {
  private readonly stack = inject(PageStack);

  protected async close(): Promise<void> {
    if (await this.stack.mayClose()) await this.stack.closeModal();
  }
}
