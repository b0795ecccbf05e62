export const svg = (width: number, height: number, content: string, size = 2): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width * size}" height="${height * size}" viewBox="0 0 ${width} ${height}">${content}</svg>`;

export const escape = (text: string) => text.replaceAll('&', '&amp;').replaceAll('<', '&lt;');

/** Colour between two: 0 is the first, 1 the second. */
export function mix(from: string, to: string, share: number): string {
  const part = (colour: string, at: number) => parseInt(colour.slice(at, at + 2), 16);
  return `#${[1, 3, 5]
    .map(at =>
      Math.round(part(from, at) * (1 - share) + part(to, at) * share)
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}

/** 0 is black, 1 white. */
export const lightness = (colour: string) =>
  [0.3, 0.59, 0.11].reduce((sum, weight, i) => sum + (weight * parseInt(colour.slice(1 + 2 * i, 3 + 2 * i), 16)) / 255, 0);

const widths: [RegExp, number][] = [
  [/[ilj.,'’:|!I ]/, 0.31],
  [/[ftr\-()]/, 0.4],
  [/[mwMW&%]/, 0.9],
  [/[A-ZÀ-Þ]/, 0.7],
];

/** The width of a line of text, in multiples of its font size. */
const measure = (text: string) =>
  [...text].reduce((sum, letter) => sum + (widths.find(([letters]) => letters.test(letter))?.[1] ?? 0.57), 0);

export interface Type {
  family: string;
  style?: string;
  capitals?: boolean;
  /** Extra space between letters, in multiples of the font size. */
  track: number;
}

/** A line of text that has the same width whichever of its fonts a device has. */
export function line(text: string, x: number, y: number, size: number, room: number, type: Type, fill: string): string {
  const shown = type.capitals ? text.toUpperCase() : text;
  const natural = measure(shown) + type.track * (shown.length - 1);
  const used = Math.min(size, room / natural);
  const length = (natural * used).toFixed(1);
  return (
    `<text x="${x}" y="${y}" fill="${fill}" font-family="${type.family}" font-size="${used.toFixed(1)}" font-weight="700"${type.style ? ` font-style="${type.style}"` : ''}` +
    ` text-anchor="middle" textLength="${length}" lengthAdjust="spacingAndGlyphs" letter-spacing="${(type.track * used).toFixed(1)}">${escape(shown)}</text>`
  );
}
