/*
 * Draws a face as a stack of flat shapes on a square of 200. The hair, cap and beard pieces carry
 * no main colour of their own; they take it from the group that drawPortrait wraps around them.
 * The order of the layers does the rest: back hair lies under the head, while beard, front hair,
 * eyes, mouth and glasses follow on top. The silhouette takes no face and has the same result at
 * each call.
 */
import type { Face } from '../world/types';
import { svg } from './svg';

/**
 * Shared by three cuts. It spans x 66 to 134, exactly the width of the head's ellipse, so a change
 * to either needs the other.
 */
const fringe = 'M66 82c0-26 14-38 34-38s34 12 34 38c-8-16-20-24-38-26-10 4-24 12-30 26z';

/** Hair behind the head, and hair over the forehead. */
const cuts: Record<Face['cut'], [behind: string, front: string]> = {
  short: ['', '<path d="M62 84c-4-36 14-52 40-52s42 16 37 52c-4-14-10-22-14-24-16 6-34 6-48 0-6 4-11 10-15 24z"/>'],
  long: ['<path d="M54 150c-6-40-6-118 46-118s52 78 46 118c-14 8-78 8-92 0z"/>', `<path d="${fringe}"/>`],
  curls: [
    '<circle cx="70" cy="58" r="24"/><circle cx="100" cy="44" r="26"/><circle cx="130" cy="58" r="24"/><circle cx="60" cy="86" r="19"/><circle cx="140" cy="86" r="19"/>',
    `<path d="${fringe}"/>`,
  ],
  bun: ['<circle cx="100" cy="30" r="17"/><path d="M60 92c-6-40 12-56 40-56s46 16 40 56z"/>', `<path d="${fringe}"/>`],
  bob: [
    '<path d="M56 116c-8-52 2-84 44-84s52 32 44 84c-2 8-22 8-24 0H80c-2 8-22 8-24 0z"/>',
    '<path d="M65 84c-2-30 12-42 35-42s37 12 35 42c-3-10-6-17-11-21H76c-5 4-8 11-11 21z"/>',
  ],
  waves: [
    '<path d="M62 60c-14 10-4 20-10 30s4 18-2 28 12 22 24 14h52c12 8 30-4 24-14s4-18-2-28 4-20-10-30c-8-36-68-36-76 0z"/>',
    '<path d="M66 84c-4-28 12-42 36-42s36 16 32 42c-4-16-12-24-22-28-12 10-34 8-46 28z"/>',
  ],
  bald: ['<path d="M64 98c-8-14-6-30 2-36h68c8 6 10 22 2 36z"/>', ''],
  cap: [
    '',
    '<circle cx="100" cy="26" r="10"/><path d="M62 74c-2-32 14-44 38-44s40 12 38 44z"/><rect x="58" y="64" width="84" height="17" rx="8"/><g fill="#000" opacity=".16"><path d="M66 64h4v17h-4zM78 64h4v17h-4zM90 64h4v17h-4zM102 64h4v17h-4zM114 64h4v17h-4zM126 64h4v17h-4z"/></g>',
  ],
};

/**
 * The full beard reaches y 136, four below the chin at 132. The mouth is painted later and stays
 * visible on it.
 */
const beards = {
  full: '<path d="M67 96c2 8 10 10 16 8 10-5 24-5 34 0 6 2 14 0 16-8 2 26-14 40-33 40S65 122 67 96z"/>',
  moustache: '<path d="M100 101c6-4 16-3 21 5-7 5-16 4-21 0-5 4-14 5-21 0 5-8 15-9 21-5z"/>',
};

/** A person in a square that is also good as a circle. */
export function drawPortrait({ skin, hair, cut, beard, glasses, shirt, ground }: Face): string {
  // Either half may be empty, which just leaves an empty group: short and cap have nothing behind,
  // bald has nothing in front.
  const [behind, front] = cuts[cut];
  // A cap is dyed like the shirt, not like the hair. As this cut has no back hair, the hair colour
  // then shows only in a beard.
  const beanie = cut === 'cap';
  // The shoulders run down to 210 so that the edge cuts them flat. The last layer lights the left
  // side and darkens the right, where the stop without a colour falls back to black.
  return svg(
    200,
    200,
    `<defs><linearGradient id="g" x1="0" y1="0" x2="1" y2="1"><stop stop-color="${ground[0]}"/><stop offset="1" stop-color="${ground[1]}"/></linearGradient>` +
      '<linearGradient id="l" x1="0" x2="1"><stop stop-color="#fff" stop-opacity=".22"/><stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset="1" stop-opacity=".28"/></linearGradient></defs>' +
      `<path fill="url(#g)" d="M0 0h200v200H0z"/><g fill="${hair}">${behind}</g>` +
      `<path fill="${shirt}" d="M20 210c4-44 34-58 80-58s76 14 80 58z"/><path fill="${skin}" d="M84 118h32v34c0 12-32 12-32 0z"/>` +
      `<path opacity=".14" d="M84 126c8 10 24 10 32 0v10c-8 8-24 8-32 0z"/><ellipse cx="100" cy="90" rx="34" ry="42" fill="${skin}"/>` +
      `<g fill="${hair}">${beard ? beards[beard] : ''}</g><g fill="${beanie ? shirt : hair}">${front}</g>` +
      '<g fill="#2A1A12"><circle cx="86" cy="88" r="3.4"/><circle cx="114" cy="88" r="3.4"/></g>' +
      '<path d="M89 110q11 8 22 0" fill="none" stroke="#7A2F22" stroke-width="4" stroke-linecap="round"/>' +
      (glasses
        ? '<g fill="#fff" fill-opacity=".18" stroke="#33261E" stroke-width="3"><circle cx="85" cy="88" r="11.500"/><circle cx="115" cy="88" r="11.500"/><path fill="none" d="M96.500 86q3.500-3 7 0"/></g>'
        : '') +
      '<path fill="url(#l)" d="M0 0h200v200H0z"/>',
  );
}

/** For people who have not uploaded a picture. */
export function drawSilhouette(): string {
  return svg(
    200,
    200,
    '<path fill="#EFEAE1" d="M0 0h200v200H0z"/><g fill="#BDB2A2"><ellipse cx="100" cy="82" rx="34" ry="38"/><path d="M28 200c4-44 34-60 72-60s68 16 72 60z"/></g>',
  );
}
