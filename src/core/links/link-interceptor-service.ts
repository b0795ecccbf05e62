import { Injectable, inject } from '@angular/core';
import { Stacks } from '../../navigation/stacks';
import { Links } from './links';
import { MENTION } from './safe-markup';

/** Handles clicks on the links and mentions that `safeMarkup` creates. */
@Injectable({ providedIn: 'root' })
export class LinkInterceptorService {
  private readonly links = inject(Links);
  private readonly stacks = inject(Stacks);

  /** Applies to all content of `element`, including what is added later. */
  intercept(element: HTMLElement, beforeOpening?: () => void): void {
    const open = (event: Event) => {
      const link = (event.target as Element).closest<HTMLElement>(`a, ${MENTION}`);
      if (!link || !element.contains(link)) return;
      event.preventDefault();
      // The text may be inside a card with its own click handler.
      event.stopPropagation();
      beforeOpening?.();
      if (link.matches(MENTION)) void this.stacks.active?.push('ProfilePage', { username: link.title });
      else void this.links.visitURL(link.getAttribute('href') ?? '');
    };
    element.addEventListener('click', open);
    element.addEventListener('keydown', event => event.key === 'Enter' && open(event));
  }
}
