/*
 * Draws the small square pictures: badges, beer styles, brewery logos, venue categories and
 * serving styles. Most of them place a sign from the shared drawings on a coloured ground, while
 * styles use a glass and serving styles use line icons kept here. Functions that take a plain name
 * return undefined for one they do not know, so the caller has to handle a missing picture.
 */
import { memberNamed } from '../collections';
import type { BadgeFacts } from '../world/badges';
import { Random } from '../world/random';
import type { Style } from '../world/styles';
import type { Brewery } from '../world/types';
import { drawGlass } from './glasses';
import { palettes } from './palettes';
import { signs } from './signs';
import { mix, svg } from './svg';
import { things } from './things';

/**
 * Signs take precedence over things of the same name, and the star stands in for an art found in
 * neither.
 */
const draw = (art: string, a: string, b: string, g: string) => (signs[art] ?? things[art] ?? signs.star)({ a, b, g });

const faded = ['#CFC8BC', '#E6E0D5', '#AFA699'];

export function drawBadge({ art, colours }: BadgeFacts, isLocked: boolean): string {
  // A locked badge keeps its shape and swaps its three colours for the greys, in the same order:
  // ground, field, sign.
  const [ground, field, sign] = isLocked ? faded : colours;
  // The border of the field reaches 82.5 from the centre (80 plus half of 5), which leaves a ring
  // of the ground colour 13.5 wide.
  return svg(
    200,
    200,
    `<circle cx="100" cy="100" r="96" fill="${ground}"/><circle cx="100" cy="100" r="80" fill="${field}" stroke="${sign}" stroke-width="5"/>` +
      `<g transform="translate(100 100) scale(1.02)">${draw(art, sign, mix(sign, field, 0.42), field)}</g>`,
  );
}

/** Indexes into the shapes of `drawGlass`. */
const usualGlass: Record<Style['family'], number> = { hop: 0, malt: 0, dark: 0, lager: 3, wheat: 2, abbey: 1, sour: 1, strong: 4 };

/** A beer style: a glass of it, on a ground tinted with its colour. */
export function drawStyle({ family, colour }: Style): string {
  // No Random is passed, so the glass has no bubbles. One glass to a drawing means that a fixed id
  // prefix is enough.
  const glass = drawGlass(usualGlass[family], colour, 's');
  // The wheat glass is 250 high. At 0.68 it would measure 170 and touch the top edge, as it stands
  // at y 170; at 0.55 it measures 137.5, close to the pint's 196 × 0.68 = 133.
  const scale = family === 'wheat' ? 0.55 : 0.68;
  return svg(
    200,
    200,
    `<path fill="${mix('#C9B99B', colour, 0.12)}" d="M0 0h200v200H0z"/><g transform="translate(100 170) scale(${scale})">${glass}</g>`,
  );
}

/** A brewery's sign in a ring, on the colour of the house. */
export function drawLogo({ name, art }: Brewery): string {
  // The suffix gives the logo a text of its own to draw from, apart from other pictures made from
  // the bare name.
  const [g, a, b, c] = new Random(`${name} logo`).pick(palettes);
  return svg(
    200,
    200,
    `<path fill="${g}" d="M0 0h200v200H0z"/><circle cx="100" cy="100" r="78" fill="${c}"/><circle cx="100" cy="100" r="78" fill="none" stroke="${a}" stroke-width="6"/>` +
      `<g transform="translate(100 100) scale(.94)">${draw(art, a, b, c)}</g>`,
  );
}

/**
 * Keys are the slugs that `drawCategory` receives. The first value must name a sign or a thing, or
 * the star is drawn in its place.
 */
const kinds: Record<string, [art: string, colour: string]> = {
  pub: ['glass', '#A8652A'],
  bar: ['lamp', '#5A3E7A'],
  brewery: ['barrel', '#8A5A1C'],
  'bottle-shop': ['bottle', '#2F6B57'],
  festival: ['star', '#C04E3A'],
  restaurant: ['spoon', '#B4433F'],
  bistro: ['spoon', '#8A3B54'],
  'seafood-restaurant': ['fish', '#2F6482'],
  'tea-room': ['cup', '#A0586B'],
  cafe: ['cup', '#6B4A35'],
  bakery: ['wheat', '#B98322'],
  park: ['tree', '#3F7B50'],
  campground: ['tree', '#4F6B3A'],
  garden: ['leaf', '#5A8C3E'],
  'beer-garden': ['hop', '#3F7B50'],
  beach: ['shell', '#3E8A9C'],
  'train-station': ['clock', '#44546A'],
  hotel: ['key', '#6A5A85'],
  'music-venue': ['keys', '#2C3A57'],
  nightclub: ['moon', '#3D2B5C'],
  barbecue: ['fire', '#B8481F'],
  'street-food': ['fire', '#C46A1E'],
  'pizza-place': ['lemon', '#C0562E'],
  cinema: ['curtain', '#8A2E34'],
  stadium: ['star', '#2C5A8A'],
  museum: ['boat', '#2F5D6B'],
  'grocery-store': ['cherry', '#5B7F35'],
  'sandwich-place': ['wheat', '#9A6A2C'],
  'bowling-alley': ['button', '#35506A'],
  residence: ['house', '#7A6A58'],
};

/** The sign of a kind of venue. */
export function drawCategory(slug: string): string | undefined {
  // An unknown slug becomes an empty array, which leaves both parts undefined and ends in the
  // return below.
  const [art, colour] = memberNamed(kinds, slug) ?? [];
  if (!art || !colour) return undefined;
  return svg(
    100,
    100,
    `<rect width="100" height="100" fill="${colour}"/><g transform="translate(50 50) scale(.64)">${draw(art, '#FFFFFF', mix(colour, '#FFFFFF', 0.62), colour)}</g>`,
  );
}

/**
 * Paths on a grid of 24 by 24, the size given to `svg` below. They are stroked and not filled, so
 * open lines such as a fill level can share a path with the outline.
 */
const vessels: Record<string, string> = {
  draft: '<path d="M7 5h10l-1.200 15H8.200zM7.400 9.500h9.200"/>',
  bottle: '<path d="M10.500 3h3v5c0 1.500 2 2.500 2 5v8h-7v-8c0-2.500 2-3.500 2-5zM8.500 14.500h7"/>',
  can: '<path d="M8.500 3.500h7L17 6v12l-1.500 2.500h-7L7 18V6zM7 7h10"/>',
  taster: '<path d="M8.500 8h7l-.800 11H9.300zM8.800 12h6.400"/>',
  cask: '<path d="M7.500 4.500h9c2 4.500 2 10.500 0 15h-9c-2-4.500-2-10.500 0-15zM6.400 9h11.200M6.400 15h11.200"/>',
  growler: '<path d="M9.500 3h4v4c2.500 1 4 3 4 6v8h-12v-8c0-3 1.500-5 4-6zM13.500 5.500c4 0 6 1.500 6 5"/>',
  crowler: '<path d="M7 3h10l1.500 2.500v13L17 21H7l-1.500-2.500v-13zM5.500 7h13M5.500 17h13"/>',
};

/** Line icons of the serving styles, like the app's own. */
export function drawVessel(name: string): string | undefined {
  const lines = memberNamed(vessels, name);
  // For an unknown name `&&` passes the undefined on.
  return (
    lines && svg(24, 24, `<g fill="none" stroke="#5C5047" stroke-width="2" stroke-linecap="round" stroke-linejoin="round">${lines}</g>`, 4)
  );
}
