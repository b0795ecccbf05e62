import { Directive, ElementRef, inject } from '@angular/core';

/**
 * For controls that replace each other, such as suggestions and what was chosen: when a keyboard has used one that is then gone, the first
 * of those around it gets the focus.
 */
@Directive({ selector: '[qvKeepFocus]', host: { '(click)': 'check($event)' } })
export class KeepFocus {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected check({ detail, target }: MouseEvent): void {
    const isByKeyboard = detail === 0;
    setTimeout(() => {
      if (isByKeyboard && !(target as Element).isConnected) this.host.querySelector('button')?.focus();
    });
  }
}
