import { inject } from '@angular/core';
import { PageLifecycle } from '../../navigation/page-lifecycle';
import { ApiService } from '../api/api-service';

/** Reports a page view each time the page is entered. Call it in the page's constructor. */
export function trackPageViews(name: string | (() => string)): void {
  const qv = inject(ApiService);
  inject(PageLifecycle).on('ionViewDidEnter', () => qv.trackPage(typeof name === 'string' ? name : name()));
}

/** For pages whose creation counts as a view of its own, so that their first opening reports two. */
export function trackCreationAndViews(name: string): void {
  inject(ApiService).trackPage(name);
  trackPageViews(name);
}
