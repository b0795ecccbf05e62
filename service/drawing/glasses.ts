/*
 * Builds glasses, bottles and cans as SVG fragments without a frame, which the caller moves and
 * scales into place. Everything stands on 0,0 and grows upwards, so heights are negative y values.
 * A glass is a set of outlines from a table, coloured by gradients that are derived from the
 * colour of the beer. Shapes are painted from back to front, so the order of the joined strings is
 * part of the result.
 */
import type { Random } from '../world/random';
import { lightness, mix } from './svg';

interface Shape {
  /** Outline of the glass, standing on 0,0, and of the beer in it. */
  outline: string;
  /**
   * Its top edge has to agree with the y of `foam`: both are -168 for the pint.
   */
  beer: string;
  /** Where the foam lies: left, right, top of the beer, height of the foam. */
  foam: [left: number, right: number, y: number, height: number];
  /** How far down bubbles rise from. */
  depth: number;
  /**
   * Painted first, behind the glass.
   */
  handle?: string;
  /**
   * A glass with a stem also gets a light line along its foot.
   */
  stem?: string;
}

/**
 * Callers choose a shape by its position here, so a new one belongs at the end; inserted earlier,
 * it would shift the glasses of the styles.
 */
const shapes: Shape[] = [
  // pint
  {
    outline: 'M-44-196H44L33-8q-1 8-9 8h-48q-8 0-9-8z',
    beer: 'M-42.500-168H42.500L31-14q-1 6-7 6h-48q-6 0-7-6z',
    foam: [-44, 44, -168, 30],
    depth: 130,
  },
  // tulip
  {
    outline: 'M-40-196c6 28-14 40-14 74 0 34 24 50 46 50h16c22 0 46-16 46-50 0-34-20-46-14-74z',
    beer: 'M-42-164c-6 14-10 26-10 42 0 32 22 46 44 46h16c22 0 44-14 44-46 0-16-4-28-10-42z',
    foam: [-42, 42, -164, 30],
    depth: 62,
    stem: 'M-8-74H8c-2 30-2 48 4 60 10 4 26 6 28 14h-80c2-8 18-10 28-14 6-12 6-30 4-60z',
  },
  // tall wheat beer glass
  {
    outline: 'M-42-250c-4 50 16 80 14 130-1 40-8 70-6 112q0 8 8 8h52q8 0 8-8c2-42-5-72-6-112-2-50 18-80 14-130z',
    beer: 'M-42-214c0 34 15 58 16 94 0 40-8 70-6 108q0 5 6 5h52q6 0 6-5c2-38-6-68-6-108 1-36 16-60 16-94z',
    foam: [-43, 43, -214, 44],
    depth: 170,
  },
  // mug
  {
    outline: 'M-48-180h96v172q0 8-8 8h-80q-8 0-8-8z',
    beer: 'M-42-152h84v140q0 5-6 5h-72q-6 0-6-5z',
    foam: [-50, 50, -152, 34],
    depth: 112,
    handle: 'M48-150h22q26 0 26 28v58q0 28-26 28H48v-16h18q14 0 14-14v-54q0-14-14-14H48z',
  },
  // snifter
  {
    outline: 'M-34-150c-10 22-24 34-24 62 0 30 26 46 50 46h16c24 0 50-16 50-46 0-28-14-40-24-62z',
    beer: 'M-52-108c-4 8-4 14-4 20 0 28 24 42 48 42h16c24 0 48-14 48-42 0-6 0-12-4-20z',
    foam: [-50, 50, -108, 13],
    depth: 44,
    stem: 'M-8-44H8c-2 16-1 24 6 30 10 4 24 6 26 14h-80c2-8 16-10 26-14 7-6 8-14 6-30z',
  },
];

/** A full glass that stands on 0,0, with bubbles if `random` is given. The ids of its gradients begin with `id`. */
export function drawGlass(which: number, colour: string, id: string, random?: Random): string {
  // `which` must be an index of the table, as anything else leaves nothing to take apart and
  // throws.
  const { outline, beer, foam, depth, handle, stem } = shapes[which];
  const [left, right, y, height] = foam;
  // Dark beers let light through at their rim only.
  const black = lightness(colour) < 0.25;
  // Colours the two sides of the glass. Black beers are darkened more strongly, and their bright
  // middle turns reddish brown where others turn pale gold.
  const dark = mix(colour, '#1A0C05', black ? 0.6 : 0.42);
  const bright = black ? mix(colour, '#7A3614', 0.22) : mix(colour, '#FFE9A8', 0.35);
  // Without `random` the length is 0 and nothing is drawn. In a pint, bubbles lie from -168 + 12 =
  // -156 down to about -168 + 130 = -38.
  const bubbles = Array.from(
    { length: random ? 26 : 0 },
    () =>
      `<circle cx="${random?.integer(-28, 28)}" cy="${y + (random?.integer(12, depth) ?? 0)}" r="${random?.pick([0.9, 1.2, 1.6, 2.2])}"/>`,
  ).join('');
  const cream = mix('#FFF6E2', colour, 0.14);
  // Five evenly spaced points across the foam, for the pint -44, -22, 0, 22 and 44. They set the
  // widths of the bumps on its upper edge.
  const bumps = Array.from({ length: 5 }, (_, i) => left + ((right - left) / 4) * i);
  // For the pint -168 - 30 = -198, just above the rim at -196, so the foam stands over the glass.
  const top = y - height;
  // The beer is painted twice, once with the colours from side to side and once with light from
  // above. The foam starts 5 below the surface and hides that edge; its bumps rise by 10 and 2 and
  // fall by 2 and 10, so both sides end level. Glasses that share a document need different ids,
  // or they would refer to the same gradients.
  return (
    `<defs><linearGradient id="${id}b" x1="0" x2="1"><stop stop-color="${dark}"/><stop offset=".22" stop-color="${colour}"/><stop offset=".58" stop-color="${bright}"/><stop offset="1" stop-color="${dark}"/></linearGradient>` +
    `<linearGradient id="${id}v" x1="0" y1="0" x2="0" y2="1"><stop stop-color="#FFE7A0" stop-opacity="${black ? 0.05 : 0.28}"/><stop offset=".5" stop-color="#FFE7A0" stop-opacity="0"/><stop offset="1" stop-color="#3A1404" stop-opacity=".38"/></linearGradient>` +
    `<linearGradient id="${id}f" x1="0" x2="1"><stop stop-color="${mix(cream, '#8A6A4A', 0.4)}"/><stop offset=".3" stop-color="${cream}"/><stop offset=".7" stop-color="${cream}"/><stop offset="1" stop-color="${mix(cream, '#8A6A4A', 0.45)}"/></linearGradient></defs>` +
    (handle ? `<path d="${handle}" fill="#FFF3DC" fill-opacity=".3" stroke="#fff" stroke-opacity=".4" stroke-width="2"/>` : '') +
    (stem
      ? `<path d="${stem}" fill="#FFE9C4" fill-opacity=".3"/><path d="M-34-3h68" stroke="#fff" stroke-opacity=".5" stroke-width="3" stroke-linecap="round"/>`
      : '') +
    `<path d="${outline}" fill="#FFF3DC" fill-opacity=".16" stroke="#fff" stroke-opacity=".34" stroke-width="1.500"/><path d="${beer}" fill="url(#${id}b)"/><path d="${beer}" fill="url(#${id}v)"/>` +
    `<g fill="#FFF4D2" fill-opacity="${black ? 0.14 : 0.55}">${bubbles}</g>` +
    `<path fill="url(#${id}f)" d="M${left + 1} ${y + 5}V${top + 8}q2-12 ${bumps[1] - left - 2}-10t${bumps[2] - bumps[1]}-2 ${bumps[3] - bumps[2]} 2 ${bumps[4] - bumps[3] - 1} 10V${y + 5}q-${(right - left) / 2} 9-${right - left - 2} 0z"/>` +
    `<path d="M${left + 12} ${y + 14}q4 50 6 ${depth * 0.62}" fill="none" stroke="#fff" stroke-opacity=".42" stroke-width="7" stroke-linecap="round"/>` +
    `<path d="M${right - 10} ${y + 18}q-2 40-4 ${depth * 0.7}" fill="none" stroke="#fff" stroke-opacity=".24" stroke-width="4" stroke-linecap="round"/>`
  );
}

/** A bottle or a can that stands on 0,0; `label` is drawn onto it in a square of 100. */
export function drawContainer(kind: 'bottle' | 'can', colour: string, label: string, id: string): string {
  // Stops without a colour are black by default, so this darkens both sides and leaves a pale
  // streak at 0.28.
  const shine = `<defs><linearGradient id="${id}" x1="0" x2="1"><stop stop-opacity=".5"/><stop offset=".28" stop-color="#fff" stop-opacity=".22"/><stop offset=".5" stop-opacity="0"/><stop offset="1" stop-opacity=".55"/></linearGradient></defs>`;
  const body =
    kind === 'can'
      ? 'M-38-6V-148q0-8 8-14h60q8 6 8 14V-6q-4 6-10 6h-56q-6 0-10-6z'
      : 'M-37-8V-140c0-34 22-38 23-70v-34h28v34c1 32 23 36 23 70V-8q0 8-8 8h-58q-8 0-8-8z';
  const ground = kind === 'can' ? '#D9D8D3' : mix('#3A1D0B', colour, 0.12);
  // The width of the body: -38 to 38 for the can, -37 to 37 for the bottle.
  const size = kind === 'can' ? 76 : 74;
  // The nested frame scales a label of 200 by 200 units, by 0.38 on a can, and cuts off what hangs
  // over. The shading goes on last, so that it darkens the label along with the body. The cap ends
  // at -240 and overlaps the neck, whose top is at -244.
  return (
    `${shine}<path d="${body}" fill="${ground}"/><svg x="${-size / 2}" y="${kind === 'can' ? -126 : -112}" width="${size}" height="${size}" viewBox="0 0 200 200">${label}</svg>` +
    (kind === 'can'
      ? '<ellipse cy="-162" rx="30" ry="5" fill="#F1F0EC"/>'
      : `<path d="M-16-256h32v16h-32z" fill="${mix(colour, '#C9A24A', 0.5)}"/>`) +
    `<path d="${body}" fill="url(#${id})"/>`
  );
}
