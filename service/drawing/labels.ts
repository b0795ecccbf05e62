/*
 * Composes a beer's label from a palette, a picture, the name and sometimes a ribbon. A few beers
 * have fixed palettes; the others draw theirs, and then a ground, from a Random made from the
 * name. The picture is a full landscape if the art has one, and otherwise a sign on a ground. The
 * colour and the line breaks of the name are worked out last, because they depend on the palette
 * and the art.
 */
import { Random } from '../world/random';
import type { Beer } from '../world/types';
import { landscapes } from './landscapes';
import { palettes, type Palette } from './palettes';
import { signs } from './signs';
import { lightness, line, svg, type Type } from './svg';
import { things } from './things';

const sans = "'Avenir Next','Century Gothic','URW Gothic',Roboto,'Liberation Sans',sans-serif";
const slab = "Rockwell,'Bookman Old Style','URW Bookman','Noto Serif',Georgia,serif";
const narrow = "'Avenir Next Condensed','Roboto Condensed','Liberation Sans Narrow','Arial Narrow',Roboto,sans-serif";

/** Each brewery has a typeface of its own. */
const types: Type[] = [
  { family: sans, track: 0 },
  { family: slab, track: 0.01 },
  { family: sans, capitals: true, track: 0.04 },
  { family: narrow, capitals: true, track: 0.12 },
  { family: "Georgia,'Noto Serif',serif", style: 'italic', track: 0 },
];

/** How a sign stands on the label. */
const grounds: ((colours: Palette) => string)[] = [
  () => '',
  ([, , , c]) => `<circle cx="100" cy="78" r="64" fill="${c}"/>`,
  ([, , , c]) => `<path fill="${c}" d="M0 112c40-24 70-12 100 2s66 12 100-18v104H0z"/>`,
  ([, a]) => `<rect x="6" y="6" width="188" height="188" fill="none" stroke="${a}" stroke-width="4"/>`,
  ([, , , c]) =>
    `<path fill="${c}" d="M100 78L-40 30V-40h60zM100 78L60-40h80zM100 78L180-40h60v70zM100 78l140 10v70zM100 78l60 140H40zM100 78L-40 158V88z"/>`,
  ([, , , c]) => `<path fill="${c}" d="M36 142V78a64 64 0 0 1 128 0v64z"/>`,
  ([, , , c]) => `<path fill="${c}" d="M0 0h200L0 200z"/>`,
  ([, , , c]) =>
    `<g fill="${c}">${Array.from({ length: 35 }, (_, i) => `<circle cx="${(i % 7) * 32 + (Math.floor(i / 7) % 2) * 16}" cy="${Math.floor(i / 7) * 30 + 14}" r="5"/>`).join('')}</g>`,
];

/**
 * Keyed by the full name, so "Wild Quince (2024)" does not match and draws a palette like any
 * other beer.
 */
const originals: Record<string, Palette> = {
  'Third Bell': ['#17110C', '#C9983F', '#C9983F', '#17110C', '#EBD9B0'],
  Copperline: ['#A8461F', '#F2C185', '#F7EAD7', '#C2622F', '#7A2E14'],
  'Night Ferry': ['#171D2D', '#C9573C', '#EEE3CB', '#4F6A85', '#F1E7D2'],
  'Fog Signal': ['#D9D4C9', '#E4572E', '#25272D', '#F2EEE5', '#25272D'],
  'Lantern Hill Pale Ale': ['#14403E', '#F2B441', '#F9D57E', '#1F6660', '#F5E8B0'],
  'Salt Meadow': ['#E8F0DD', '#5A8C5A', '#E68A72', '#C6D9B8', '#2E4A32'],
  'Wild Quince': ['#F4C84B', '#E2861E', '#2E5E36', '#F4C84B', '#4A2A0C'],
  'Slow Thaw': ['#BFD6DF', '#FFFFFF', '#4B2D20', '#BFD6DF', '#F0DFC8'],
};

/**
 * Adds the frame that makes the art a picture of its own.
 */
export const drawLabel = (beer: Beer): string => svg(200, 200, labelArt(beer));

/** The label without its frame, to be drawn onto bottles. */
export function labelArt({ name, art, brewery }: Beer): string {
  const random = new Random(name);
  const original = Object.hasOwn(originals, name) ? originals[name] : undefined;
  const palette = original ?? random.pick(palettes);
  const [g, a, b] = palette;
  // Splits at a colon with a space, or before a bracket that opens with a digit: "Wild Quince
  // (2024)" gives "Wild Quince" and "2024)", whose bracket is removed below. A bracket before a
  // letter stays in the title.
  const [title, extra] = name.split(/: | \((?=\d)/);
  // Beers with a fixed palette get no ground, except for the frame at index 3. For the rest this
  // is the second draw, after the palette; swapping the two would change their labels.
  const ground = original ? grounds[name === 'Third Bell' ? 3 : 0] : random.pick(grounds);
  const sign = (signs[art] ?? things[art])?.({ a, b, g });
  const picture = landscapes[art]?.(palette) ?? `${ground(palette)}<g transform="translate(100 75) scale(1.05)">${sign}</g>`;
  // The typeface follows from the brewery's id: 102 % 5 = 2 gives the sans in capitals. A closing
  // " Pale Ale" is left off to save room.
  const words = writing(
    title.replace(/ Pale Ale$/, ''),
    art === 'stripes',
    types[brewery.brewery_id % types.length],
    readable(palette, art),
  );
  return `<path fill="${g}" d="M0 0h200v200H0z"/>${picture}${words}${extra ? ribbon(extra.replace(')', ''), palette) : ''}`;
}

/** The colour behind the name depends on the landscape. */
function readable([g, , b, c, t]: Palette, art: string): string {
  // Mountain and stripes put the second sign colour behind the name, waves and hill the ground's,
  // and anything else the background.
  const under = art === 'mountain' || art === 'stripes' ? b : art === 'waves' || art === 'hill' ? c : g;
  // Takes the first candidate whose lightness differs by more than 0.45, trying the palette before
  // the fixed dark and light. If none does, the palette's text colour is used anyway.
  return [t, g, '#1F1813', '#FFF8E8'].find(colour => Math.abs(lightness(colour) - lightness(under)) > 0.45) ?? t;
}

/** One line, or two of like length when the name is long. */
function writing(title: string, inBox: boolean, type: Type, colour: string): string {
  // Centre, baseline, available width and the most characters that stay on one line. "Lantern
  // Hill" has 12 and fits the 13 of an open label.
  const [x, y, room, most] = inBox ? [100, 107, 112, 8] : [100, 177, 164, 13];
  const words = title.split(' ');
  if (words.length === 1 || title.length <= most) return line(title, x, y, 23, room, type, colour);
  // Tries each break between words. "One Two Three Four" gives longest lines of 14, 10 and 13
  // characters, so it breaks after "Two".
  const splits = words.slice(1).map((_, i) => [words.slice(0, i + 1).join(' '), words.slice(i + 1).join(' ')]);
  const longest = (lines: string[]) => Math.max(...lines.map(text => text.length));
  const [best] = splits.sort((one, other) => longest(one) - longest(other));
  // Around a baseline of 177 the two lines sit at 164 and 185.
  return best.map((text, i) => line(text, x, y - 13 + i * 21, 18.5, room, type, colour)).join('');
}

/** Variants and vintages carry a ribbon over the corner. */
function ribbon(text: string, [g, a, b]: Palette): string {
  // The strip is 180 long and turned by 45 degrees, so its ends lie about 64 units from the centre
  // each way, near (86, -14) and (214, 114). Both are outside the label, which makes the ribbon
  // seem to wrap around the corner.
  return `<g transform="translate(150 50) rotate(45)"><path fill="${b}" d="M-90-12H90v24H-90z"/><path stroke="${a}" stroke-width="1.500" d="M-90-9H90M-90 9H90"/>${line(text, 0, 4.5, 12, 84, { family: sans, capitals: true, track: 0.06 }, g)}</g>`;
}
