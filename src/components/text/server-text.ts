import { Directive, ElementRef, Input, OnChanges, SecurityContext, inject } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { LinkInterceptorService } from '../../core/links/link-interceptor-service';

/** A text of the server with its markup: `<p [serverText]="badge.badge_description"></p>`. Its links leave the app open. */
@Directive({ selector: '[serverText]' })
export class ServerText implements OnChanges {
  @Input({ required: true }) serverText?: string;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly linkInterceptorSvc = inject(LinkInterceptorService);
  private readonly sanitizer = inject(DomSanitizer);

  ngOnChanges(): void {
    this.host.innerHTML = this.sanitizer.sanitize(SecurityContext.HTML, this.serverText ?? '') ?? '';
    this.linkInterceptorSvc.intercept(this.host);
  }
}
