const KINDS = ['Modal', 'Alert', 'ActionSheet', 'Popover', 'Loading'];

/**
 * While overlays are open, only the topmost can be read by a screen reader and reached with Tab. What lies below it is inert. That
 * restyles a whole page, so it happens when the overlay does not start to move.
 */
export function disableCoveredLayers(app: Element): void {
  const open = new Set<EventTarget | null>();
  const update = () => {
    let isCovered = false;
    for (const layer of [...app.children].reverse() as HTMLElement[]) {
      layer.inert = isCovered && layer.localName !== 'ion-toast';
      isCovered ||= open.has(layer);
    }
  };
  for (const kind of KINDS) {
    app.addEventListener(`ion${kind}DidPresent`, ({ target }) => {
      open.add(target);
      // Only then has Ionic made the overlay itself usable, which it does even below another one.
      queueMicrotask(update);
    });
    app.addEventListener(`ion${kind}WillDismiss`, ({ target }) => {
      open.delete(target);
      // Once the overlay moves: from then on taps meet what it covered.
      requestAnimationFrame(() => setTimeout(update));
    });
    // At the latest before the focus returns.
    app.addEventListener(`ion${kind}DidDismiss`, update);
  }
}
