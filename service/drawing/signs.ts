/** Colours of a sign: its body, a second colour, and the ground that shows through. */
export interface Colours {
  a: string;
  b: string;
  /**
   * Used for eyes, stripes and lines in the fish, crab, bee, cat and hop. They look like holes
   * only if this matches what lies behind the sign.
   */
  g: string;
}

/**
 * Returns bare shapes around the origin, so whoever uses them must move and scale them into place.
 */
type Sign = (colours: Colours) => string;

/**
 * Takes whole path elements, not path data. The group turns filling off, which open lines need
 * because SVG would otherwise fill them black.
 */
const stroke = (colour: string, width: number, paths: string) =>
  `<g fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${paths}</g>`;
/**
 * Calls one() with angles in degrees, a full turn split evenly: a count of 6 gives 0, 60 and so on
 * up to 300. It stops a step before 360, so the first piece isn't drawn twice.
 */
const around = (count: number, one: (angle: number) => string, from = 0) =>
  Array.from({ length: count }, (_, i) => one(from + (360 / count) * i)).join('');

/** Flat little pictures around the point 0,0, about 100 wide. Labels, brewery signs and badges are made of them. */
export const signs: Record<string, Sign> = {
  // The rays begin 34 from the centre and the disc ends at 28, which leaves a ring of 6 open
  // between them.
  sun: ({ a, b }) =>
    around(12, turn => `<path fill="${b}" transform="rotate(${turn})" d="M-4-34h8L0-50z"/>`) + `<circle r="28" fill="${a}"/>`,
  moon: ({ a, b }) =>
    `<path fill="${a}" d="M14-42a44 44 0 1 0 26 64A37 37 0 0 1 14-42z"/><g fill="${b}"><circle cx="22" cy="-16" r="5"/><circle cx="38" cy="6" r="3.500"/><circle cx="12" cy="2" r="2.500"/></g>`,
  star: ({ a, b }) => {
    // Ten corners lie 36 degrees apart, so turn / 36 is the corner's number: even ones go to the
    // outer radius, odd ones to the inner. Changing the count means changing the 36 as well. The
    // space after each corner keeps the pairs apart in the list.
    const points = (outer: number, inner: number) => around(10, turn => `${point(turn, (turn / 36) % 2 ? inner : outer)} `, 0);
    return `<polygon fill="${a}" points="${points(50, 22)}"/><polygon fill="${b}" points="${points(22, 10)}"/>`;
  },
  cloud: ({ a, b }) =>
    `<path fill="${a}" d="M-34 18a18 18 0 0 1 2-36 27 27 0 0 1 51-7 21 21 0 0 1 15 43z"/>${stroke(b, 5, '<path d="M-24 32h48M-10 44h30"/>')}`,
  // The same outline as the cloud's, raised by 14 to make room for the drops, which reach down to
  // 40.
  rain: ({ a, b }) =>
    `<path fill="${a}" d="M-34 4a18 18 0 0 1 2-36 27 27 0 0 1 51-7A21 21 0 0 1 34 4z"/>${stroke(b, 5, '<path d="M-22 14l-7 14M-2 14l-12 26M18 14l-7 14M32 16l-8 18"/>')}`,
  // One arm with two twigs is turned six times. The disc comes last to cover the point where the
  // arms cross.
  snow: ({ a, b }) =>
    stroke(
      a,
      6,
      around(6, turn => `<path transform="rotate(${turn})" d="M0 0v-46M0-30l-10-9M0-30l10-9"/>`),
    ) + `<circle r="7" fill="${b}"/>`,
  // Both flames start from the same point at 0,46, so the inner one sits on the base of the outer.
  fire: ({ a, b }) =>
    `<path fill="${a}" d="M0 46c-26 0-36-18-32-38 3-14 14-18 14-36 12 6 16 16 16 24 5-6 6-20 2-34C26-24 36-6 34 12 33 32 20 46 0 46z"/><path fill="${b}" d="M0 46c-12 0-18-9-15-20 2-8 11-11 11-22 12 8 20 18 18 28-1 9-6 14-14 14z"/>`,
  fish: ({ a, b, g }) =>
    `<path fill="${a}" d="M-46 0c14-26 48-28 66-4l24-18c-4 14-4 30 0 44L20 4C2 28-32 26-46 0z"/><path fill="${b}" d="M-10-20c8 12 8 28 0 40 6 0 12-2 17-6 5-8 5-20 0-28-5-4-11-6-17-6z"/><circle cx="-28" cy="-5" r="4" fill="${g}"/>`,
  gull: ({ a, b }) =>
    stroke(a, 9, '<path d="M-46-12c14-18 34-16 46 8 12-24 32-26 46-8"/>') +
    stroke(b, 5, '<path d="M-30 26c8-10 18-9 24 4 6-13 16-14 24-4M14 42c4-5 9-4 12 2 3-6 8-7 12-2"/>'),
  feather: ({ a, b }) =>
    `<path fill="${a}" d="M34-46c12 30-4 66-46 74-10-34 10-66 46-74z"/>${stroke(b, 4, '<path d="M24-32C6-14-12 14-26 46M-4 8l20-3M4-8l22-6M-11 20l14 1"/>')}`,
  crane: ({ a, b }) =>
    `<path fill="${a}" d="M-6 6L-20-46 18-4z"/><path fill="${b}" d="M-6 6L6-40l22 40z"/><path fill="${a}" d="M-6 6l34-6 22-28-10 44L8 34z"/><path fill="${b}" d="M-6 6L-30 2l-12-18-6 8 10 20L8 34z"/>`,
  crab: ({ a, b, g }) =>
    stroke(a, 6, '<path d="M-28 20l-14 14M-16 26l-8 16M28 20l14 14M16 26l8 16M-26 4c-14-4-18-16-14-26M26 4c14-4 18-16 14-26"/>') +
    `<ellipse cy="10" rx="32" ry="22" fill="${a}"/><path fill="${b}" d="M-44-18c-8-12 0-26 10-28l-2 14 10-6c4 12-6 22-18 20zM44-18c8-12 0-26-10-28l2 14-10-6c-4 12 6 22 18 20z"/><g fill="${g}"><circle cx="-10" cy="4" r="4"/><circle cx="10" cy="4" r="4"/></g>`,
  shell: ({ a, b }) =>
    `<path fill="${a}" d="M0 42L-12 34C-50 20-52-20-26-36c18-10 34-10 52 0C52-20 50 20 12 34z"/>${stroke(b, 4, '<path d="M0 36V-40M-5 34L-24-32M5 34l19-66M-10 31l-32-39M10 31l32-39"/>')}`,
  // The order matters here: the round shell covers part of the body, and the spiral has to lie on
  // the shell.
  snail: ({ a, b }) =>
    `<path fill="${b}" d="M-48 40c0-8 10-8 20-10l54-2c6-14 4-30 8-40 6-4 12 0 12 8-2 26-6 44-22 44z"/>${stroke(b, 4, '<path d="M38-12l-2-14M44-10l8-12"/>')}<circle cx="-8" cy="0" r="32" fill="${a}"/>${stroke(b, 5, '<path d="M-8 0c0-8 12-6 12 2 0 12-18 14-24 4-6-14 6-26 18-24 16 2 22 20 14 34"/>')}`,
  // The stripes are plain rectangles, a little wider than the rounded body at some corners: at y
  // 36 a stripe reaches 20 to each side, the body only about 18. The overhang goes unnoticed where
  // the ground has the same colour.
  bee: ({ a, b, g }) =>
    `<g fill="${b}" opacity=".75"><ellipse cx="-16" cy="-24" rx="12" ry="24" transform="rotate(-32 -16-24)"/><ellipse cx="16" cy="-24" rx="12" ry="24" transform="rotate(32 16-24)"/></g><ellipse cy="14" rx="25" ry="32" fill="${a}"/><path fill="${g}" d="M-25 10h50v9h-50zM-20 28h40v8h-40zM-21-6h42v7h-42z"/>`,
  moth: ({ a, b }) =>
    `<path fill="${a}" d="M0-14C-14-44-50-44-48-18c1 18 18 22 34 20C-34 8-36 34-20 38 -6 40 0 24 0 12c0 12 6 28 20 26 16-4 14-30-6-36 16 2 33-2 34-20C50-44 14-44 0-14z"/><g fill="${b}"><circle cx="-28" cy="-18" r="7"/><circle cx="28" cy="-18" r="7"/><path d="M-4-20h8l-2 50h-4z"/></g>${stroke(b, 3, '<path d="M-2-20l-10-18M2-20l10-18"/>')}`,
  cat: ({ a, b, g }) =>
    `<path fill="${a}" d="M-36-44l20 14c10-4 22-4 32 0l20-14 4 42C42 26 22 42 0 42S-42 26-40-2z"/><g fill="${b}"><ellipse cx="-16" cy="-2" rx="7" ry="9"/><ellipse cx="16" cy="-2" rx="7" ry="9"/></g><path fill="${g}" d="M-18-9h3v14h-3zM15-9h3v14h-3zM-6 14H6l-6 7z"/>${stroke(g, 2.5, '<path d="M-24 18l-22-4M-24 24l-20 4M24 18l22-4M24 24l20 4"/>')}`,
  // Takes the body colour alone, so a change of the second colour leaves it as it is.
  bone: ({ a }) =>
    `<path fill="${a}" transform="rotate(-24)" d="M-28-8h56c-4-16 16-20 18-6 12 2 12 26 0 28-2 14-22 10-18-6h-56c4 16-16 20-18 6-12-2-12-26 0-28 2-14 22-10 18 6z"/>`,
  fruit: ({ a, b }) =>
    `<path fill="${a}" d="M0-18c12-12 44-8 46 18 2 24-18 46-34 46-6 0-8-3-12-3s-6 3-12 3c-16 0-36-22-34-46 2-26 34-30 46-18z"/><path fill="${b}" d="M4-20c0-18 16-30 36-28 0 20-14 30-36 28z"/>`,
  cherry: ({ a, b }) =>
    stroke(b, 5, '<path d="M-20 14C-14-14 0-32 26-42M24 18c2-24 2-42 2-60"/>') +
    `<path fill="${b}" d="M26-42c-16-10-34-6-42 6 16 6 34 6 42-6z"/><circle cx="-22" cy="24" r="20" fill="${a}"/><circle cx="24" cy="28" r="20" fill="${a}"/>`,
  leaf: ({ a, b }) =>
    `<path fill="${a}" d="M38-44C46 8 24 42-28 40-46-6-14-42 38-44z"/>${stroke(b, 5, '<path d="M24-30C4-10-18 14-40 46M-6 3h22M-6 3v-22"/>')}`,
  tree: ({ a, b }) =>
    `<path fill="${b}" d="M-5 20H5v28H-5z"/><path fill="${a}" d="M0-50l22 28H12l18 22H18l20 24h-76l20-24h-12l18-22h-10z"/>`,
  // Three pairs of grains sit 20 apart below the one at the top. Each turns around its own centre,
  // given after the angle; without that it would swing around the origin and leave the stalk.
  wheat: ({ a, b }) =>
    stroke(b, 4, '<path d="M0 48V-20"/>') +
    `<g fill="${a}"><ellipse cy="-34" rx="7" ry="14"/>${[-18, 2, 22].map(y => `<ellipse cx="-14" cy="${y}" rx="7" ry="14" transform="rotate(-34 -14 ${y})"/><ellipse cx="14" cy="${y}" rx="7" ry="14" transform="rotate(34 14 ${y})"/>`).join('')}</g>`,
  hop: ({ a, b, g }) =>
    `<path fill="${b}" d="M0-32c-8-16-26-18-38-8 8 14 24 18 38 8zM0-32c8-16 26-18 38-8-8 14-24 18-38 8z"/><path fill="${a}" d="M-30-18C-34 14-16 40 0 50c16-10 34-36 30-68-16-14-44-14-60 0z"/>${stroke(g, 3.5, '<path d="M-30-10c8 12 22 12 30 0 8 12 22 12 30 0M-28 8C-20 20-8 20 0 8c8 12 20 12 28 0M-18 26c6 8 12 8 18 0 6 8 12 8 18 0"/>')}`,
  // Each segment is about 39 degrees wide in a step of 45, and its outer edge stays within the
  // inner disc's radius of 36. The second colour thus shows as lines between the segments and as a
  // ring around them.
  lemon: ({ a, b }) =>
    `<circle r="44" fill="${a}"/><circle r="36" fill="${b}"/><g fill="${a}">${around(8, turn => `<path transform="rotate(${turn})" d="M0-4l-10-24q10-8 20 0z"/>`)}</g>`,
};

/**
 * Turns an angle and a radius into a corner for a polygon. Taking off 90 puts zero at the top, and
 * as y grows downwards the angle runs clockwise, just as in rotate(): a turn of 0 at radius 50
 * gives 0.0,-50.0 and a turn of 90 gives 50.0,0.0.
 */
function point(turn: number, radius: number): string {
  const angle = ((turn - 90) * Math.PI) / 180;
  return `${(radius * Math.cos(angle)).toFixed(1)},${(radius * Math.sin(angle)).toFixed(1)}`;
}
