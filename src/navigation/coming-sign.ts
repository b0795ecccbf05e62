/** From then on a wait is felt. A sign that came sooner would flicker with code that the browser has kept. */
const FELT_MS = 100;
const BLANK = 'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw==';

/** Shows that something is coming while its code is fetched. Needs no code of Ionic's overlays, which may be what is missing. */
export function showComing<T>(code: Promise<T>): Promise<T> {
  let end = () => {};
  const timer = setTimeout(() => {
    // The start page has a spinner of its own.
    if (document.querySelector('page-loading')) return;
    const sign = Object.assign(document.createElement('div'), { className: 'coming', role: 'status' });
    sign.innerHTML = '<ion-spinner aria-label="Loading"></ion-spinner>';
    document.body.append(sign);
    const resumePictures = pausePictures();
    end = () => {
      sign.remove();
      resumePictures();
    };
  }, FELT_MS);
  return code.finally(() => {
    clearTimeout(timer);
    end();
  });
}

/**
 * Takes the feed's missing pictures out of the browser's queue, in which the code would wait behind them. A low `fetchpriority` would let
 * them wait for code that nobody has asked for, too.
 */
function pausePictures(): () => void {
  const missing = Array.from(document.querySelectorAll<HTMLImageElement>('checkin-feed img')).filter(picture => !picture.complete);
  for (const picture of missing) picture.srcset = BLANK;
  return () => missing.forEach(picture => picture.removeAttribute('srcset'));
}
