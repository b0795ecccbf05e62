import type { NgZone } from '@angular/core';
import type { EventBus } from '../navigation/events';

const ROUND_MS = 4000;
/** The rounds after its loss in which a picture is fetched again. One that is missing for good is not asked for after the last. */
const TRIES = [1, 2, 4, 8];

/**
 * Pictures and map tiles that could not be fetched are fetched again: a few times at growing distances, and when the network is back. A
 * component that shows a placeholder meanwhile listens for `(recovered)`; in place of all others nothing is drawn.
 */
export function recoverLostPictures(events: EventBus, zone: NgZone): void {
  /** The address of each lost picture. Pages drop their pictures at any time, so nothing here may hold them. */
  const lost = new WeakMap<HTMLImageElement, string>();
  /** For how many rounds each address has been missed, however many pictures have it. */
  let missed = new Map<string, number>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  const putBack = (picture: HTMLImageElement, address: string) => {
    lost.delete(picture);
    picture.dispatchEvent(new Event('recovered'));
    // Without a placeholder the address is still there, and setting it again starts the request.
    if (picture.src === address) picture.src = address;
  };
  const fetchAgain = (address: string) => {
    // Until it has arrived, what stands in its place stays.
    const probe = new Image();
    probe.onload = () => {
      for (const picture of [...document.images]) if (lost.get(picture) === address) putBack(picture, address);
    };
    probe.src = address;
  };
  const retry = () => {
    clearTimeout(timer);
    timer = undefined;
    covered.disconnect();
    const before = missed;
    missed = new Map();
    for (const picture of [...document.images]) {
      const address = lost.get(picture);
      if (!address) continue;
      if (picture.getClientRects().length) missed.set(address, (before.get(address) ?? 0) + 1);
      else covered.observe(picture);
    }
    for (const [address, rounds] of missed) {
      if (TRIES.includes(rounds)) fetchAgain(address);
      if (rounds < Math.max(...TRIES)) timer ??= setTimeout(retry, ROUND_MS);
    }
  };

  /** Pictures on covered pages wait until one of them is seen. */
  const covered = zone.runOutsideAngular(
    () => new IntersectionObserver(entries => entries.some(({ isIntersecting }) => isIntersecting) && retry()),
  );
  zone.runOutsideAngular(() =>
    // In the capture phase, before a placeholder takes the picture's address away.
    document.addEventListener(
      'error',
      ({ target }) => {
        if (!(target instanceof HTMLImageElement)) return;
        target.classList.add('lost');
        target.addEventListener('load', show);
        if (!target.src.startsWith('http')) return;
        lost.set(target, target.src);
        timer ??= setTimeout(retry, ROUND_MS);
      },
      true,
    ),
  );
  events.subscribe('system:network-correct', () => {
    missed.clear();
    zone.runOutsideAngular(retry);
  });
}

/** Whatever a picture has loaded, be it a placeholder. */
const show = ({ target }: Event): void => (target as HTMLImageElement).classList.remove('lost');
