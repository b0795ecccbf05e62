import { town, type Point } from '../world/geo';
import { svg } from './svg';

/** Skerrymouth from above, with a pin in the middle. 40000 units are a degree of latitude. */
export function drawMap(at: Point): string {
  const x = (at.lng - town.lng) * 22700;
  const y = -(at.lat - town.lat) * 40000;
  const streets = [-700, -520, -360, -210, -80]
    .map((across, i) => `<path d="M${across}-900q${40 - i * 20} 500-${20 + i * 6} 900t30 900"/>`)
    .join('');
  const lanes = [-620, -450, -290, -140, 0, 150, 310, 470, 640]
    .map((down, i) => `<path d="M-900 ${down + 30}q450-${50 + (i % 3) * 14} ${880 + (i % 2) * 30}-${10 + i * 3}"/>`)
    .join('');
  return svg(
    640,
    640,
    `<path fill="#F1ECE1" d="M0 0h640v640H0z"/><g transform="translate(${(320 - x).toFixed(1)} ${(320 - y).toFixed(1)})">` +
      '<path fill="#DCE7C9" d="M-620-420q120-90 210 0t-20 200-200-40zM-420 240q160-60 220 60t-90 150-190-70z"/>' +
      `<g fill="none" stroke="#FFFFFF"><g stroke-width="9">${lanes}</g><g stroke-width="15">${streets}</g></g>` +
      '<path fill="#B9D3DD" d="M1600-1600H40q70 500-20 800t40 480 30 300-60 380 30 600l-20 700h1560z"/><path fill="#F1ECE1" d="M10-20h190v22H10zM20 130h120v18H20z"/>' +
      '<path fill="none" stroke="#E8DDC4" stroke-width="14" d="M40-1600q70 500-20 800t40 480 30 300-60 380 30 600"/></g>' +
      '<ellipse cx="320" cy="322" rx="14" ry="5" fill="#1F1813" fill-opacity=".3"/><path fill="#1F1813" d="M320 320c-8-18-30-32-30-56a30 30 0 0 1 60 0c0 24-22 38-30 56z"/><circle cx="320" cy="264" r="12" fill="#CB9928"/>',
    1,
  );
}
