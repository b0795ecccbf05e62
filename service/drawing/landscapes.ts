/*
 * Builds the markup of wide pictures on a plane of 200 by 200 from a palette's colours. The
 * pictures are laid from back to front, and none of them paints the palette's first colour, so the
 * ground has to come from the caller. They are plain strings without an svg element around them.
 */
import type { Palette } from './palettes';

/**
 * The first curve sets a crest and each t mirrors it, so six pieces of 25 run from x 24 to 174,
 * crest and trough in turn.
 */
const waves = (y: number, colour: string, width = 5) =>
  `<path fill="none" stroke="${colour}" stroke-width="${width}" stroke-linecap="round" d="M24 ${y}q12.500-10 25 0t25 0 25 0 25 0 25 0 25 0"/>`;

/** Pictures that fill a label from edge to edge. They leave the lowest quarter to the name. */
export const landscapes: Record<string, (colours: Palette) => string> = {
  fog: ([, a, b]) =>
    `<g fill="none" stroke="${a}" stroke-width="12"><path d="M18 130a82 82 0 0 1 164 0M42 130a58 58 0 0 1 116 0M66 130a34 34 0 0 1 68 0"/></g><circle cx="100" cy="128" r="16" fill="${b}"/>`,
  // The far hill's colour comes from the writing, not from the palette's order. The near hill is
  // painted last and hides its foot.
  hill: ([, a, b, c, t]) =>
    `<circle cx="100" cy="86" r="46" fill="${a}"/><circle cx="100" cy="86" r="30" fill="${b}"/><path fill="${shade(t)}" d="M0 128c40-28 70-14 100 2s66 12 100-28v98H0z"/><path fill="${c}" d="M0 156c40-24 70-10 100 2s66 10 100-16v58H0z"/>`,
  ferry: ([, a, b, c]) =>
    `<circle cx="147" cy="47" r="20" fill="${b}"/><path fill="${a}" d="M58 92h76c-3 12-7 18-12 22H70c-5-4-9-10-12-22z"/><path fill="${b}" d="M74 74h44v16H74zM94 58h10v16H94z"/>${waves(126, '#7FA3C4')}${waves(143, c)}`,
  stripes: ([, a, b]) =>
    `<g stroke="${a}" stroke-width="6"><path d="M-20 130L130-20M-20 158L158-20M-20 186L186-20M-8 202L208-14M20 202L208 14"/></g><rect x="34" y="66" width="132" height="66" rx="2" fill="${b}"/>`,
  meadow: ([, a, b]) =>
    `<g stroke="${a}" stroke-width="7" stroke-linecap="round"><path d="M40 66v74M60 44v96M80 72v68M100 34v106M120 68v72M140 48v92M160 76v64"/></g><circle cx="100" cy="88" r="26" fill="${b}"/>`,
  mountain: ([, a, b, c]) =>
    `<path fill="${a}" d="M34 128l50-84 26 40 18-22 40 66z"/><path fill="${c}" d="M84 44l26 40-14 10-10-12-12 10-9-16zM128 62l16 26-12 4-8-8-8 2z" opacity=".55"/><path fill="${b}" d="M0 136c12-8 22 8 36 0s26 8 40 0 26 8 42 0 28 8 42 0 26 6 40 0v64H0z"/>`,
  waves: ([, a, b, c]) =>
    `<circle cx="100" cy="66" r="34" fill="${b}"/><path fill="${a}" d="M0 84c20-22 42-22 62-4s42 18 62 0 50-20 76 4v60H0z"/><path fill="${c}" d="M0 110c24-18 44-18 66-4s44 14 66 0 44-14 68 4v90H0z"/>`,
  rails: ([, a, b, c]) =>
    `<circle cx="100" cy="52" r="26" fill="${b}"/><path fill="${c}" d="M0 74h200v80H0z"/><g stroke="${a}" stroke-width="7"><path d="M92 74L46 154M108 74l46 80"/></g><g stroke="${a}"><path stroke-width="3" d="M82 84h36"/><path stroke-width="4" d="M74 96h52"/><path stroke-width="6" d="M62 113h76"/><path stroke-width="8" d="M46 136h108"/></g>`,
};

/** The hill colour that contrasts with the text. */
function shade(writing: string): string {
  // Only the red pair decides: #F5E8B0 gives 245 and the dark hill, #4A2A0C gives 74 and the light
  // one. Unreadable digits give NaN, which fails the comparison and ends up light.
  return parseInt(writing.slice(1, 3), 16) > 128 ? '#0C2A2C' : '#FFF8E8';
}
