import { Directive, ElementRef, Input, OnChanges, inject } from '@angular/core';
import { LinkInterceptorService } from '../../core/links/link-interceptor-service';
import { safeMarkup } from '../../core/links/safe-markup';

/** The only way to put HTML on a page: `<p [serverText]="badge.badge_description"></p>`. Its links do not navigate away from the app. */
@Directive({ selector: '[serverText]' })
export class ServerText implements OnChanges {
  @Input({ required: true }) serverText?: string;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    inject(LinkInterceptorService).intercept(this.host);
  }

  ngOnChanges(): void {
    this.host.replaceChildren(...safeMarkup(this.serverText ?? ''));
  }
}
