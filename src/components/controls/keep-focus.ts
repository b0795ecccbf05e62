import { Directive, ElementRef, Injector, afterNextRender, inject } from '@angular/core';

/**
 * For controls that replace each other, such as suggestions and what was chosen: when a keyboard has used one that is then gone or hidden,
 * the first button around it gets the focus.
 */
@Directive({ selector: '[qvKeepFocus]', host: { '(click)': 'check($event)' } })
export class KeepFocus {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);

  protected check({ detail, target }: MouseEvent): void {
    const isByKeyboard = detail === 0;
    const keep = () => {
      if (!isShown(target as Element)) [...this.host.querySelectorAll('button')].find(isShown)?.focus();
    };
    if (isByKeyboard) afterNextRender({ read: keep }, { injector: this.injector });
  }
}

const isShown = (element: Element): boolean => element.getClientRects().length > 0;
