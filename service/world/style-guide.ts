/*
 * Composes the guide's text about a beer style from a paragraph shared by its whole family and a
 * range of strengths worked out from the beers passed in. Whether a style still belongs to the
 * guide is a separate question, answered by its name alone.
 */
import type { Family, Style } from './styles';

const familyTexts: Record<Family, string> = {
  hop: 'Hops lead and the malt keeps out of the way. Expect citrus, resin or ripe fruit in the aroma, and a dry, bitter finish. Best drunk fresh.',
  malt: 'Malt leads, with notes of biscuit, toffee and nuts, and just enough bitterness to ask for the next sip. Best at cellar temperature.',
  dark: 'Roasted or smoked malt gives the colour and most of the flavour: coffee, cocoa and toast. Often lighter in body than it looks.',
  lager: 'Fermented cool and stored cold for weeks, which leaves it clean, crisp and bright. There is nothing for a fault to hide behind.',
  wheat: 'Pale, soft and lively, with little bitterness and a tall head. The yeast may add hints of banana, clove or orange peel.',
  abbey: 'The yeast does the talking: pepper, pear and dried fruit, with fine bubbles and a dry finish that hides its strength.',
  sour: 'Soured by bacteria or wild yeast, and sometimes aged on fruit or in wood. Tart and refreshing, with hardly any bitterness.',
  strong: 'Rich, warming and meant for a small glass. Dark fruit and caramel grow with age, so a bottle can be kept for years.',
};

/** Styles that keep their beers, but are no longer part of the guide. */
const inactive = ['IPA - Black'];

/**
 * Compares the exact name, so renaming the style in the table of `styles.ts` without changing it
 * here would make it active again.
 */
export const isActive = (style: Style): boolean => !inactive.includes(style.type_name);

/** With markup and line feeds. `strengths` holds the alcohol of the known beers of the style. */
export function styleDescription(style: Style, strengths: number[]): string {
  // Widens the range to whole numbers: 4.2 and 5.6 become 4 to 6, and a lone 5 becomes 5 to 6. An
  // empty list gives infinities here, which the length check below keeps out of the text.
  const [low, high] = [Math.floor(Math.min(...strengths)), Math.floor(Math.max(...strengths)) + 1];
  return familyTexts[style.family] + (strengths.length ? `\n\n<b>Usual strength:</b> ${low} to ${high}% ABV` : '');
}
