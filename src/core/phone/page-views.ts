import { inject } from '@angular/core';
import { PageLifecycle } from '../../navigation/page-lifecycle';
import { AnalyticsService } from './analytics-service';

/** Reports a page view each time the page is entered. Call it in the page's constructor. */
export function trackPageViews(name: string | (() => string)): void {
  const analyticsSvc = inject(AnalyticsService);
  inject(PageLifecycle).on('ionViewDidEnter', () => analyticsSvc.trackPage(typeof name === 'string' ? name : name()));
}
