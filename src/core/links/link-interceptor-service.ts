import { Injectable, inject } from '@angular/core';
import { Stacks } from '../../navigation/stacks';
import { Links } from './links';
import { MENTION } from './safe-markup';

/** Makes the links and mentions that `safeMarkup` draws open the right place. */
@Injectable({ providedIn: 'root' })
export class LinkInterceptorService {
  private readonly links = inject(Links);
  private readonly stacks = inject(Stacks);

  /** Holds for whatever is drawn inside `element`, now or later. */
  intercept(element: HTMLElement, beforeOpening?: () => void): void {
    const open = (event: Event) => {
      const link = (event.target as Element).closest<HTMLElement>(`a, ${MENTION}`);
      if (!link || !element.contains(link)) return;
      event.preventDefault();
      // The text may stand in a card that opens something else.
      event.stopPropagation();
      beforeOpening?.();
      if (link.matches(MENTION)) void this.stacks.active?.push('ProfilePage', { username: link.title });
      else void this.links.visitURL(link.getAttribute('href') ?? '');
    };
    element.addEventListener('click', open);
    element.addEventListener('keydown', event => event.key === 'Enter' && open(event));
  }
}
