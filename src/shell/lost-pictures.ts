import type { NgZone } from '@angular/core';
import type { EventBus } from '../navigation/events';

const FIRST_WAIT_MS = 4000;
/** A picture that is missing for good is not asked for again after this. */
const LAST_WAIT_MS = 32_000;

/**
 * Pictures and map tiles that could not be fetched are fetched again: a few times at growing distances, and when the network is back. A
 * component that shows a placeholder meanwhile listens for `(recovered)`.
 */
export function recoverLostPictures(events: EventBus, zone: NgZone): void {
  const lost = new Map<HTMLImageElement, string>();
  let wait = FIRST_WAIT_MS;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const fetchAgain = (picture: HTMLImageElement, address: string) => {
    // Until it has arrived, what stands in its place stays.
    const probe = new Image();
    probe.onload = () => {
      wait = FIRST_WAIT_MS;
      putBack(picture, address);
    };
    probe.onerror = () => remember(picture, address);
    probe.src = address;
  };
  const retry = () => {
    clearTimeout(timer);
    timer = undefined;
    const pictures = [...lost];
    lost.clear();
    for (const [picture, address] of pictures) {
      if (picture.getClientRects().length) fetchAgain(picture, address);
      else if (picture.isConnected) {
        // On a covered page: the browser fetches it when it is seen.
        picture.loading = 'lazy';
        putBack(picture, address);
      }
    }
  };
  const remember = (picture: HTMLImageElement, address: string) => {
    lost.set(picture, address);
    if (timer || wait > LAST_WAIT_MS) return;
    timer = setTimeout(retry, wait);
    wait *= 2;
  };

  zone.runOutsideAngular(() =>
    // In the capture phase, before a placeholder takes the picture's address away.
    document.addEventListener(
      'error',
      ({ target }) => target instanceof HTMLImageElement && target.src.startsWith('http') && remember(target, target.src),
      true,
    ),
  );
  events.subscribe('system:network-correct', () => {
    wait = FIRST_WAIT_MS;
    zone.runOutsideAngular(retry);
  });
}

function putBack(picture: HTMLImageElement, address: string): void {
  picture.dispatchEvent(new Event('recovered'));
  // Without a placeholder the address is still there, and setting it again starts the request.
  if (picture.src === address) picture.src = address;
}
