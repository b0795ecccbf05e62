/** A group of similar styles. It decides which comments, descriptions and flavours fit a beer. */
export type Family = 'hop' | 'malt' | 'dark' | 'lager' | 'wheat' | 'abbey' | 'sour' | 'strong';

/**
 * Being a `Record` over `Family`, this fails to compile when a family is added without a name.
 */
export const familyNames: Record<Family, string> = {
  hop: 'Hoppy Ales',
  malt: 'Malty Ales',
  dark: 'Dark Beers',
  lager: 'Lagers',
  wheat: 'Wheat and Blonde Beers',
  abbey: 'Abbey and Farmhouse Ales',
  sour: 'Sour Beers',
  strong: 'Strong Beers',
};

/**
 * Made from the rows of `table`; beers hold a reference to one of these objects.
 */
export interface Style {
  /**
   * The position in `table`, counted from 1.
   */
  type_id: number;
  /**
   * The key for `styleNamed` and for the inactive list of the style guide, both of which need the
   * exact text.
   */
  type_name: string;
  /**
   * Chosen per style and not derived from the name: 'IPA - Black' is 'dark', and 'Stout -
   * Imperial' is 'strong'.
   */
  family: Family;
  /** Colour in the glass. */
  colour: string;
}

/**
 * The order of the rows sets the ids, so add new styles at the end. A row put in or taken out
 * further up would renumber all that follow.
 */
const table: [string, Family, string][] = [
  ['IPA - American', 'hop', '#E8A02E'],
  ['IPA - Hazy', 'hop', '#F0B340'],
  ['IPA - Session', 'hop', '#EDB84A'],
  ['IPA - Double', 'hop', '#DE8F22'],
  ['IPA - Black', 'dark', '#3A1D10'],
  ['Pale Ale - American', 'hop', '#E9A637'],
  ['Pale Ale - English', 'malt', '#D98E2B'],
  ['Bitter - Best', 'malt', '#C2701F'],
  ['Amber Ale', 'malt', '#B9581C'],
  ['Red Ale', 'malt', '#9E3A18'],
  ['Brown Ale', 'malt', '#6B3315'],
  ['Mild - Dark', 'malt', '#4A2211'],
  ['Porter - English', 'dark', '#38190E'],
  ['Porter - Baltic', 'dark', '#2E140C'],
  ['Stout - Dry', 'dark', '#22100B'],
  ['Stout - Oatmeal', 'dark', '#26120C'],
  ['Stout - Milk', 'dark', '#2B150E'],
  ['Stout - Imperial', 'strong', '#190B08'],
  ['Lager - Pale', 'lager', '#F3C84F'],
  ['Lager - Amber', 'lager', '#C9752A'],
  ['Lager - Dark', 'lager', '#54260F'],
  ['Pilsner - German', 'lager', '#F4D058'],
  ['Pilsner - Czech', 'lager', '#EBB53C'],
  ['Kölsch', 'lager', '#F3CD5C'],
  ['Bock - Doppelbock', 'strong', '#5A260F'],
  ['Bock - Hell', 'lager', '#E3A136'],
  ['Wheat Beer - Hefeweizen', 'wheat', '#EFBE56'],
  ['Wheat Beer - Witbier', 'wheat', '#F6DC8A'],
  ['Blonde Ale', 'wheat', '#F2C550'],
  ['Saison', 'abbey', '#EFB94B'],
  ['Belgian Blonde', 'abbey', '#EDB343'],
  ['Belgian Dubbel', 'abbey', '#5E2A12'],
  ['Belgian Tripel', 'abbey', '#E8A83C'],
  ['Belgian Quadrupel', 'strong', '#45200F'],
  ['Gose', 'sour', '#F5D98B'],
  ['Berliner Weisse', 'sour', '#F7E3A1'],
  ['Sour - Fruited', 'sour', '#D9566B'],
  ['Wild Ale', 'sour', '#E0A24A'],
  ['Barleywine', 'strong', '#8A3C14'],
  ['Smoked Beer', 'dark', '#5B2C14'],
];

/**
 * 'IPA - American' at index 0 gets id 1, and 'IPA - Black' at index 4 gets id 5.
 */
export const styles: Style[] = table.map(([type_name, family, colour], index) => ({ type_id: index + 1, type_name, family, colour }));

/**
 * Case and spacing must match. An unknown name throws, so a misspelt style stops the caller at
 * once and does not leave a beer without a style.
 */
export function styleNamed(name: string): Style {
  const found = styles.find(style => style.type_name === name);
  if (!found) throw new Error(`No style is called ${name}`);
  return found;
}
