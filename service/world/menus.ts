/*
 * Builds a venue's menus afresh from its taps. The venue's category chooses a set of layouts, each
 * tap goes to the first layout that takes its beer, and the layout then names the section and the
 * servings with their prices. Nothing is stored, so ids are computed from the venue's id and the
 * positions of menu and section.
 */
import type { Id } from '../../src/core/records';
import { groupBy } from '../collections';
import type { Family } from './styles';
import type { Beer, Venue } from './types';

// A venue's menus are derived from its taps, so that they always agree with its check-ins and alerts.

type Tap = Venue['taps'][number];

/** `price` is in pounds. */
export interface Serving {
  name: string;
  price?: number;
}

/**
 * A copy of the tap with servings added; changing its fields leaves the venue's tap as it was.
 */
export interface MenuEntry extends Tap {
  servings: Serving[];
}

export interface Section {
  section_id: Id;
  name: string;
  text: string;
  entries: MenuEntry[];
}

export interface Menu {
  menu_id: Id;
  name: string;
  text: string;
  sections: Section[];
}

interface Layout {
  name: string;
  text: string;
  /** Which beers belong here. The last menu of a venue takes the rest. */
  takes?: (beer: Beer) => boolean;
  section: (beer: Beer) => string;
  servings: (beer: Beer) => Serving[];
}

const tapSections: Partial<Record<Family, string>> = { dark: 'Dark and Roasty', sour: 'Sour Corner', malt: 'From the Cask' };
/**
 * Keyed by section name, so a renamed section loses its text until the key follows.
 */
const sectionTexts: Record<string, string> = {
  'Sour Corner': 'Ask for a sip first.',
  'From the Cask': 'Pulled by hand, at cellar temperature.',
  'Cold Cans': 'Any six for the price of five.',
};

const isOf =
  (...families: Family[]) =>
  (beer: Beer) =>
    families.includes(beer.style.family);
const byBrewery = (beer: Beer) => beer.brewery.name;

/** Stronger beer costs more. `share` is the price as a part of a pint's. */
const priced = (name: string, { abv }: Beer, share: number): Serving => ({ name, price: Math.round((2.6 + abv / 2) * share * 10) / 10 });
const can = (beer: Beer) => [priced('440ml Can', beer, 0.75)];
/**
 * An abbey beer of 8 percent costs (2.6 + 4) * 1.9 = 12.54, rounded to 12.5.
 */
const bottle = (beer: Beer) => [beer.style.family === 'abbey' ? priced('750ml Bottle', beer, 1.9) : priced('330ml Bottle', beer, 0.8)];

function glasses(beer: Beer): Serving[] {
  // A variant is offered without a price, whatever its strength.
  if (beer.variantOf) return [{ name: 'Cask' }];
  const half = priced('Half Pint', beer, 0.52);
  // From 7 percent on there is no pint. At 5 percent the base price is 5.1, which makes a half 2.7
  // and a pint 5.1.
  return beer.abv >= 7 ? [priced('Third Pint', beer, 0.4), half] : [half, priced('Pint', beer, 1)];
}

const barMenus: Layout[] = [
  {
    name: 'On Tap',
    text: 'When a keg is empty, it is off the board.',
    takes: isOf('hop', 'lager', 'wheat', 'malt', 'dark', 'sour'),
    section: beer => tapSections[beer.style.family] ?? 'Pale and Hoppy',
    servings: glasses,
  },
  { name: 'To Take Home', text: '', section: () => 'Bottles', servings: bottle },
];

const menusByCategory: Record<string, Layout[]> = {
  'Bottle Shop': [
    {
      name: 'The Fridge',
      text: 'Please close the door behind you.',
      takes: isOf('hop', 'lager', 'wheat'),
      section: () => 'Cold Cans',
      servings: can,
    },
    { name: 'The Shelves', text: 'By brewery, from the window to the back.', section: byBrewery, servings: bottle },
  ],
  Festival: [{ name: 'The Big Tent', text: 'One token a glass.', section: byBrewery, servings: () => [{ name: 'Taster' }] }],
};

/** The menus that have beers on them. */
export function menusOf({ venue_id, category, taps }: Venue): Menu[] {
  // Categories without layouts of their own get the bar menus.
  const layouts = menusByCategory[category] ?? barMenus;
  // A layout without `takes` accepts whatever reaches it, so it has to stand last; one placed
  // earlier would leave the later menus empty.
  const layoutOf = ({ beer }: Tap) => layouts.find(({ takes }) => takes?.(beer) ?? true);
  return layouts
    .map((layout, index) => {
      // Uses the layout's index before empty menus are dropped, so a menu keeps its id when
      // another one is empty. Venue 12 gets 120 and 121, and the second section of 121 is 12101.
      // This leaves room for ten layouts a venue and a hundred sections a menu.
      const menu_id = venue_id * 10 + index;
      const own = taps.filter(tap => layoutOf(tap) === layout);
      const sections = groupBy(own, tap => layout.section(tap.beer)).map(([name, group], place) => ({
        section_id: menu_id * 100 + place,
        name,
        text: sectionTexts[name] ?? '',
        entries: group.map(tap => ({ ...tap, servings: layout.servings(tap.beer) })),
      }));
      return { menu_id, name: layout.name, text: layout.text, sections };
    })
    .filter(menu => menu.sections.length);
}

export const entriesOf = (...menus: Menu[]): MenuEntry[] => menus.flatMap(menu => menu.sections).flatMap(section => section.entries);

/**
 * For sorting entries by `since`, latest first.
 */
export const newestFirst = (a: MenuEntry, b: MenuEntry) => b.since - a.since;
