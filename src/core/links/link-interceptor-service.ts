import { Injectable, inject } from '@angular/core';
import { Stacks } from '../../navigation/stacks';
import { Links } from './links';

/** Makes links and mentions in texts from the server open the right place. To be called again when the text has changed. */
@Injectable({ providedIn: 'root' })
export class LinkInterceptorService {
  private readonly links = inject(Links);
  private readonly stacks = inject(Stacks);

  /** Links that lead out of the app. */
  intercept(element: HTMLElement): void {
    onTap(
      element.querySelectorAll<HTMLAnchorElement>('a[rel="link-out"]'),
      link => void this.links.visitURL(link.getAttribute('href') ?? ''),
    );
  }

  interceptUser(element: HTMLElement): void {
    onTap(element.querySelectorAll<HTMLElement>('span[rel="deep-link-user"]'), mention => {
      const username = mention.querySelector<HTMLElement>('[title]')?.title;
      if (username) void this.stacks.active?.push('ProfilePage', { username });
    });
  }
}

function onTap<E extends HTMLElement>(elements: NodeListOf<E>, open: (element: E) => void): void {
  for (const element of elements) {
    // One handler each, however often the text is gone through.
    element.onclick = event => {
      event.preventDefault();
      event.stopPropagation();
      open(element);
    };
  }
}
