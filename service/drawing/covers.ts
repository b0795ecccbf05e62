/*
 * Draws the wide pictures at the head of a profile as SVG text. Positions and colours come from a
 * Random made from a text, so the order of the draws matters: a call added or moved shifts the
 * numbers that later shapes receive.
 */
import { Random } from '../world/random';
import { palettes } from './palettes';
import { signs } from './signs';
import { svg } from './svg';
import { things } from './things';

/** A wide picture of the coast for the head of a profile. */
export function drawCover(name: string): string {
  const random = new Random(`cover ${name}`);
  const [g, a, b, c, t] = random.pick(palettes);
  // The curve spans 300 + 300 + 200 = 800 units, past the width of 750, and then drops 300 to
  // close below the edge.
  const hill = (y: number, colour: string) =>
    `<path fill="${colour}" d="M0 ${y}q${random.integer(80, 160)}-${random.integer(30, 70)} 300-${random.integer(0, 30)}t300 ${random.integer(-20, 20)} 200 0v300H0z"/>`;
  const put = (art: string, x: number, y: number, size: number) =>
    `<g transform="translate(${x} ${y}) scale(${size})">${(signs[art] ?? things[art])({ a, b, g })}</g>`;
  // Later shapes cover earlier ones: the building stands between the first and second hill, so the
  // second can hide its foot.
  return svg(
    750,
    400,
    `<path fill="${g}" d="M0 0h750v400H0z"/><circle cx="${random.integer(110, 260)}" cy="${random.integer(90, 150)}" r="58" fill="${a}"/>${put('gull', random.integer(340, 420), 90, 0.8)}` +
      `${hill(230, c)}${put(random.pick(['lighthouse', 'windmill', 'house', 'tree']), random.integer(470, 640), 170, 1)}${hill(270, a)}${hill(330, t)}`,
    1,
  );
}

/** For profiles without a picture: rings that glasses left. */
export function drawDefaultCover(): string {
  const random = new Random('rings');
  const rings = Array.from(
    { length: 16 },
    () => `<circle cx="${random.integer(0, 750)}" cy="${random.integer(0, 400)}" r="${random.integer(34, 74)}"/>`,
  ).join('');
  return svg(
    750,
    400,
    `<path fill="#EFEAE1" d="M0 0h750v400H0z"/><g fill="none" stroke="#CB9928" stroke-opacity=".22" stroke-width="8">${rings}</g>`,
    1,
  );
}
