const CONTROL = 'button, a, ion-button, .tap';

/**
 * A list closes up when one of its rows goes, so the second tap of a double tap would meet the next row: its "Remove", or its "Accept".
 * Likewise a step of the introduction gives way to the next, with its "Allow" in the same place. Such a tap was not meant for it and does
 * nothing.
 */
export function ignoreStrayTaps(): void {
  let used: Element | null = null;
  const listen = (tap: MouseEvent) => {
    // `detail` counts the taps that follow each other quickly in one place.
    if (tap.detail < 2) used = (tap.target as Element).closest(CONTROL);
    else if (used && !used.getClientRects().length) {
      tap.preventDefault();
      tap.stopImmediatePropagation();
    }
  };
  document.addEventListener('click', listen, { capture: true });
}
