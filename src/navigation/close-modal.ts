import { inject } from '@angular/core';
import { MODAL } from './page-stack';

/** Closes the modal that holds the page. Without a result it counts as cancelled. */
export type CloseModal<R> = (result?: R) => Promise<void>;

/**
 * Declares what a modal's page returns: `readonly closeModal = injectCloseModal<Country>()`. The member must be public and have this
 * name, since `Overlays.modal` takes its result type from it.
 */
export function injectCloseModal<R>(): CloseModal<R> {
  const holder = inject(MODAL, { optional: true });
  return async result => void (await holder?.modal.dismiss(result, 'done'));
}
