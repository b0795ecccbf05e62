import { ElementRef, inject } from '@angular/core';
import { PageStack } from './page-stack';

/**
 * Lets a page close itself: `private readonly closePage = injectClosePage()`. Use it after a response, where `pop` would hit whatever
 * page is on top by then. The only page of a modal closes the modal; a page that has already left does nothing.
 */
export function injectClosePage(): () => Promise<void> {
  const stack = inject(PageStack);
  const page = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  return () => stack.remove(page);
}
