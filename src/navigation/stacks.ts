import { Injectable } from '@angular/core';
import type { PageStack } from './page-stack';

/** The stacks on screen: the selected tab's (or the sign-in's), and above it those of the open modals. */
@Injectable({ providedIn: 'root' })
export class Stacks {
  main?: PageStack;
  modals: PageStack[] = [];
  /** The index of the selected tab; undefined while nobody is signed in. */
  tab?: number;

  /** The stack that the user sees and works on. */
  get active(): PageStack | undefined {
    return this.modals.at(-1) ?? this.main;
  }
}
