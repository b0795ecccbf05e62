/*
 * Draws pictures of objects as SVG fragments in two or three colours, one function for each key of
 * `things`. A caller looks up a key, passes the colours and gets markup without a root element,
 * drawn around the origin to roughly 50 units each way, so whatever wraps it decides size and
 * position. Elements that come later in a string cover earlier ones, which makes their order part
 * of the picture. Lines go through `stroke` and shapes repeated around a centre through `turns`;
 * both only build strings, and no state is kept between calls.
 */
import type { Colours } from './signs';

/**
 * The result needs an `svg` element around it whose view box has the origin in its middle, because
 * the drawings use negative coordinates.
 */
type Sign = (colours: Colours) => string;

/**
 * The group passes its attributes on to the paths, and `fill="none"` keeps open curves from being
 * filled. Round caps lengthen each open end by half the width. `paths` is inserted as markup,
 * without escaping, so it has to be complete elements.
 */
const stroke = (colour: string, width: number, paths: string) =>
  `<g fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round">${paths}</g>`;
/**
 * Spreads copies evenly over a full circle, starting at 0 degrees: a count of 4 gives 0, 90, 180
 * and 270. The angle goes to the callback, which has to put it into its own `rotate`.
 */
const turns = (count: number, one: (angle: number) => string) => Array.from({ length: count }, (_, i) => one((360 / count) * i)).join('');

/** Signs of things that people made. */
export const things: Record<string, Sign> = {
  // The rim covers the radii from 38 to 46. The spokes end at 37 and their round caps add 1.5, so
  // they just reach under its edge without a gap. The hub comes last to hide the point where the
  // twelve spokes meet.
  wheel: ({ a, b }) =>
    `<circle r="42" fill="none" stroke="${a}" stroke-width="8"/>${stroke(
      b,
      3,
      turns(12, t => `<path transform="rotate(${t})" d="M0 0v-37"/>`),
    )}<circle r="9" fill="${a}"/>`,
  // Three rows of four stitches, each 26 high at a row distance of 24, so that the tip of one
  // reaches into the notch of the next. The second colour falls where `i + row` is divisible by 3:
  // columns 0 and 3 in the first row, 2 in the second, 1 in the third, which makes diagonals.
  knit: ({ a, b }) =>
    [-32, -8, 16]
      .map((y, row) =>
        [-40, -20, 0, 20].map((x, i) => `<path fill="${(i + row) % 3 ? a : b}" d="M${x} ${y}l10 12 10-12v14l-10 12-10-12z"/>`).join(''),
      )
      .join(''),
  // The panes lie on top of the filled frame. The bars are the 6 units left free between them,
  // from -3 to 3 across and from 14 to 20 down, so moving a pane changes a bar.
  window: ({ a, b }) =>
    `<path fill="${a}" d="M-34 46V-12a34 34 0 0 1 68 0v58z"/><path fill="${b}" d="M-26 14v-26a26 26 0 0 1 23-26v52zM3-38a26 26 0 0 1 23 26v26H3zM-26 20h23v19h-23zM3 20h23v19H3z"/>`,
  // Both rotations use the hub at (0, -12) as their centre. The outer one tilts the whole set by
  // 18 degrees, so the sails stand at 18, 108, 198 and 288. A new hub position has to be changed
  // in each rotation and in the circle.
  windmill: ({ a, b }) =>
    `<path fill="${a}" d="M-14-8h28l8 56h-44z"/><path fill="${b}" d="M-6 30H6v18H-6z"/><g transform="rotate(18 0-12)"><g fill="${b}">${turns(4, t => `<path transform="rotate(${t} 0-12)" d="M0-14l3-36h13l-4 32z"/>`)}</g></g><circle cy="-12" r="5" fill="${a}"/>`,
  // The translucent light comes first, so that the shade and the bulb cover its upper end.
  lamp: ({ a, b }) =>
    `<path fill="${b}" opacity=".35" d="M-14-14h28l30 60h-88z"/>${stroke(a, 5, '<path d="M0-50v14"/>')}<path fill="${a}" d="M-10-38h20l20 24h-60z"/><path fill="${b}" d="M-12-14h24a12 12 0 0 1-24 0z"/>`,
  // The same curve is drawn twice, wide and then as a thin dashed line along its middle, so both
  // `d` values have to stay equal. The caps turn each dash of 2 into 5 and leave 6 of the gap of
  // 9.
  knot: ({ a, b }) =>
    stroke(a, 13, '<path d="M-44 20c30 10 50-8 50-24S-10-26-16-12 0 14 20 14 46 0 46-14"/>') +
    stroke(b, 3, '<path d="M-44 20c30 10 50-8 50-24S-10-26-16-12 0 14 20 14 46 0 46-14" stroke-dasharray="2 9"/>'),
  // The face in the third colour leaves a ring of 10 units around it. The hour dots end at radius
  // 30, inside the face of 34.
  clock: ({ a, b, g }) =>
    `<circle r="44" fill="${a}"/><circle r="34" fill="${g}"/>${stroke(b, 6, '<path d="M0-20V0l15 10"/>')}<g fill="${a}">${turns(12, t => `<circle transform="rotate(${t})" cy="-28" r="2"/>`)}</g>`,
  candle: ({ a, b }) =>
    `<path fill="${a}" d="M-13-8h26v50h-26z"/><path fill="${a}" opacity=".6" d="M-30 42h60v7h-60z"/><path fill="${b}" d="M0-50c10 12 13 19 10 27-3 8-17 8-20 0-3-8 0-15 10-27z"/>${stroke(b, 3, '<path d="M0-14v8"/>')}`,
  // Bricks are 25 wide at a distance of 28, and odd rows move by 14, half that distance, so that
  // the joints alternate. The second colour falls on three bricks: the first of row 0, the third
  // of row 1 and the second of row 3.
  bricks: ({ a, b }) =>
    [-38, -18, 2, 22]
      .map((y, row) =>
        [-54, -26, 2, 30]
          .map((x, i) => {
            // Cuts the bricks off at the edges of the wall. In row 0 the first one would run from
            // -54 to -29 and becomes -44 to -29.
            const left = Math.max(-44, x + (row % 2) * 14);
            const right = Math.min(44, x + (row % 2) * 14 + 25);
            // Drops what the cut leaves too narrow to draw. In odd rows the last brick starts at
            // 44 and is cut to a width of 0.
            return right > left + 4
              ? `<rect x="${left}" y="${y}" width="${right - left}" height="16" rx="2" fill="${(i * 2 + row) % 5 ? a : b}"/>`
              : '';
          })
          .join(''),
      )
      .join(''),
  sock: ({ a, b }) =>
    `<path fill="${a}" d="M-14-46h32v46c0 6 2 8 8 14 14 12 6 32-10 32-10 0-36-20-36-36 0-10 6-12 6-22z"/><path fill="${b}" d="M-14-46h32v10h-32zM-14-28h32v6h-32zM26 14c14 12 6 32-10 32-4 0-10-3-16-7 4-14 12-22 26-25z"/>`,
  mitten: ({ a, b }) =>
    `<path fill="${a}" d="M-24 24v-38c0-18 8-32 24-32s22 14 22 32c6-10 20-8 20 4 0 10-16 18-20 34z"/><path fill="${b}" d="M-26 26h50v18h-50zM-12-18l12-12 12 12L0-6z"/>`,
  // The two inner pales are 12 higher than the outer ones, 78 against 66. The height occurs twice,
  // up and down again, and both have to agree for the pale to end on its base line.
  gate: ({ a, b }) =>
    `<g fill="${a}">${[-40, -20, 0, 20].map((x, i) => `<path d="M${x + 3} 44v-${66 + [0, 12, 12, 0][i]}l7-10 7 10v${66 + [0, 12, 12, 0][i]}z"/>`).join('')}</g><path fill="${b}" d="M-44-10h88v8h-88zM-44 24h88v8h-88z"/>`,
  // With the even-odd rule the small circle inside the bow becomes a hole that shows the
  // background.
  key: ({ a, b }) =>
    `<g transform="rotate(40)"><path fill="${a}" fill-rule="evenodd" d="M0-50a20 20 0 0 1 6 39v49h14v10H-6v-59A20 20 0 0 1 0-50zm0 11a9 9 0 1 0 0 18 9 9 0 0 0 0-18z"/><path fill="${b}" d="M6 18h12v9H6z"/></g>`,
  kettle: ({ a, b }) =>
    `${stroke(b, 6, '<path d="M-22-14a24 24 0 0 1 44 0"/>')}<path fill="${a}" d="M-26-12h52c10 12 14 32 12 54h-72c-1-8-1-14 0-20l-16-20 8-6 10 8c2-6 3-11 6-16z"/><path fill="${b}" d="M-34 32h72v10h-72z"/><circle cy="-16" r="5" fill="${a}"/>`,
  house: ({ a, b }) =>
    `<path fill="${a}" d="M-34-2L0-34 34-2v46h-68z"/><path fill="${b}" d="M-44 4L0-44 44 4l-6 6L0-30-38 10zM-10 16h20v28h-20z"/><path fill="${b}" d="M16-44h10v20l-10-10z"/>`,
  hat: ({ a, b }) =>
    `<path fill="${a}" d="M-24 14c-4-30 0-50 24-50s28 20 24 50z"/><path fill="${b}" d="M-25 6h50v10h-50z"/><path fill="${a}" d="M-50 18c20-8 80-8 100 0-10 16-90 16-100 0z"/>`,
  clog: ({ a, b }) =>
    `<path fill="${a}" d="M-46-2c0-14 20-14 28-8 14 10 30 10 44 2 4-14 20-22 22-16-6 10 0 26-8 44-2 6-6 8-12 8h-60c-12 0-14-14-14-30z"/><path fill="${b}" d="M-38-4c6-6 14-6 20 0 4 4 2 10-6 12-8 0-14-4-14-12z"/><circle cx="16" cy="10" r="5" fill="${b}"/>`,
  chair: ({ a, b }) =>
    `<path fill="${a}" d="M-26-48h52v30h-52zM-26 2h8v46h-8zM18 2h8v46h-8zM-18-18h6V0h-6zM12-18h6V0h-6z"/><path fill="${b}" d="M-32-2h64v12h-64zM-18-40h36v14h-36z"/>`,
  book: ({ a, b }) =>
    `<path fill="${a}" d="M0-28c-12-10-30-12-46-8v66c16-4 34-2 46 8 12-10 30-12 46-8v-66c-16-4-34-2-46 8z"/>${stroke(b, 4, '<path d="M0-26v62M-34-18c8-1 16 0 23 4M-34-2c8-1 16 0 23 4M-34 14c8-1 16 0 23 4M34-18c-8-1-16 0-23 4M34-2c-8-1-16 0-23 4"/>')}`,
  anchor: ({ a, b }) =>
    stroke(a, 8, '<path d="M0-26v68M-38 12c2 20 18 30 38 30s36-10 38-30M-18-12h36"/>') +
    `<circle cy="-36" r="10" fill="none" stroke="${b}" stroke-width="7"/>`,
  umbrella: ({ a, b }) =>
    `<path fill="${a}" d="M-46 2a46 44 0 0 1 92 0c-6-8-16-8-23 0-6-8-17-8-23 0-6-8-17-8-23 0-7-8-17-8-23 0z"/>${stroke(b, 6, '<path d="M0-50v8M0 2v34c0 12-16 12-16 0"/>')}`,
  stones: ({ a, b }) =>
    `<ellipse cy="34" rx="42" ry="13" fill="${a}"/><ellipse cx="-4" cy="11" rx="31" ry="12" fill="${b}"/><ellipse cx="4" cy="-11" rx="23" ry="11" fill="${a}"/><ellipse cx="-1" cy="-31" rx="14" ry="10" fill="${b}"/>`,
  spoon: ({ a, b }) =>
    `<g transform="rotate(38)"><ellipse cy="-28" rx="16" ry="22" fill="${a}"/><ellipse cy="-30" rx="9" ry="14" fill="${b}"/><path fill="${a}" d="M-3-10h6l3 60h-12z"/></g>`,
  ladder: ({ a, b }) =>
    stroke(a, 7, '<path d="M-24 48l8-96M24 48l-8-96"/>') + stroke(b, 6, '<path d="M-18-30h36M-20-10h40M-21 10h42M-22 30h44"/>'),
  // The dividing lines start below the black keys at 6, except the one at 9: it has no black key
  // above it and runs the full height.
  keys: ({ a, b }) =>
    `<path fill="${a}" d="M-46-34h92v68h-92z"/><path fill="${b}" d="M-34-34h11V6h-11zM-14-34H-3V6h-11zM15-34h11V6H15zM35-34h11V6H35z"/>${stroke(b, 2, '<path d="M-28 6v28M-8 6v28M9-34v68M20 6v28"/>')}`,
  curtain: ({ a, b }) =>
    `<path fill="${a}" d="M-46-42h46C-2 0-18 26-34 44h-12zM46-42H0C2 0 18 26 34 44h12z"/>${stroke(b, 4, '<path d="M-30-38c0 30-4 50-10 72M-14-38c0 24-6 44-16 60M30-38c0 30 4 50 10 72M14-38c0 24 6 44 16 60M-50-46H50"/>')}`,
  button: ({ a, b, g }) =>
    `<circle r="44" fill="${a}"/><circle r="33" fill="none" stroke="${b}" stroke-width="4"/><g fill="${g}"><circle cx="-10" cy="-10" r="6"/><circle cx="10" cy="-10" r="6"/><circle cx="-10" cy="10" r="6"/><circle cx="10" cy="10" r="6"/></g>`,
  buoy: ({ a, b }) =>
    `<path fill="${a}" d="M-12-30h24l14 56h-52z"/><path fill="${b}" d="M-17-8h34l4 16h-42z"/><path fill="${a}" d="M-5-46H5v16H-5z"/><circle cy="-46" r="7" fill="${b}"/>${stroke(b, 6, '<path d="M-46 36c8-8 15-8 23 0s15 8 23 0 15-8 23 0 15 8 23 0"/>')}`,
  barrel: ({ a, b }) =>
    `<path fill="${a}" d="M-26-44h52c12 28 12 60 0 88h-52c-12-28-12-60 0-88z"/><path fill="${b}" d="M-31-30h62l2 8h-66zM-33 22h66l-2 8h-62z"/>${stroke(b, 2, '<path d="M-12-44c-5 28-5 60 0 88M12-44c5 28 5 60 0 88"/>')}`,
  bell: ({ a, b }) =>
    stroke(a, 6, '<path d="M0-48v8M-38 24c10-8 12-18 12-32 0-18 10-30 26-30s26 12 26 30c0 14 2 24 12 32z"/>') +
    `<path fill="${b}" d="M-11 34h22a11 10 0 0 1-22 0z"/>`,
  boat: ({ a, b }) =>
    `<path fill="${a}" d="M-44 6h88c-4 18-12 26-20 30h-48c-8-4-16-12-20-30z"/><path fill="${b}" d="M-22-12h44V6h-44zM-6-34h12v22H-6z"/><path fill="${a}" d="M-6-30h12v6H-6z"/>`,
  lighthouse: ({ a, b }) =>
    `<path fill="${b}" opacity=".4" d="M6-30l44-16v26zM-6-30l-44-16v26z"/><path fill="${a}" d="M-11-22h22l7 70h-36z"/><path fill="${b}" d="M-13-4h26l2 14h-30zM-16 26h32l2 14h-36z"/><path fill="${a}" d="M-14-24h28v5h-28zM-9-38H9v14H-9zM-11-38L0-48l11 10z"/>`,
  globe: ({ a, b }) =>
    `<circle r="44" fill="${a}"/>${stroke(b, 4, '<path d="M-43 0h86M0-43v86M-36-22c20 8 52 8 72 0M-36 22c20-8 52-8 72 0"/><ellipse rx="21" ry="43"/>')}`,
  cup: ({ a, b }) =>
    `${stroke(b, 5, '<path d="M-14-24c-6-8 6-12 0-22M4-24c-6-8 6-12 0-22"/>')}<path fill="${a}" d="M-34-14h58c0 34-8 50-29 50s-29-16-29-50z"/>${stroke(a, 7, '<path d="M22-6c20-4 20 26-4 24M-40 44h70"/>')}`,
  glass: ({ a, b }) =>
    `<path fill="${a}" d="M-28-34h56l-8 80h-40z"/><path fill="${b}" d="M-31-34c-2-14 14-18 20-10 6-10 24-8 26 0 12-4 18 2 16 12l-1 12h-59z"/>`,
  bottle: ({ a, b }) =>
    `<path fill="${a}" d="M-8-50H8v26c0 14 14 16 14 36v36h-44V12c0-20 14-22 14-36z"/><path fill="${b}" d="M-22 14h44v20h-44z"/>`,
  ring: ({ a, b }) =>
    `<circle r="38" fill="none" stroke="${a}" stroke-width="10"/><path fill="${b}" d="M10 10l34 12c8 6 4 20-6 20s-16-10-28-32z"/>`,
  // The radii 42, 26 and 10 share one centre and differ by 16, so bands of 9 leave gaps of 7.
  rainbow: ({ a, b }) =>
    stroke(a, 9, '<path d="M-42 26a42 42 0 0 1 84 0M-10 26a10 10 0 0 1 20 0"/>') + stroke(b, 9, '<path d="M-26 26a26 26 0 0 1 52 0"/>'),
  // The side shapes reach 56 units out, and the scale brings them back to about 50.
  road: ({ a, b }) =>
    `<path fill="${a}" d="M-16 46l10-92H6l10 92z"/><path fill="${b}" d="M-24-4c-22 0-32-14-32-32 20 0 34 12 32 32zM24-4c22 0 32-14 32-32-20 0-34 12-32 32z" transform="scale(.9)"/>`,
  // The replacement works on the finished markup and makes the caps flat, so the arcs end at 24,
  // level with the centre of the circle, instead of 5 units lower.
  fog: ({ a, b }) =>
    stroke(a, 10, '<path d="M-46 24a46 46 0 0 1 92 0M-28 24a28 28 0 0 1 56 0"/>').replaceAll('round', 'butt') +
    `<circle cy="24" r="14" fill="${b}"/>`,
};
