/*
 * Holds the fixed vocabulary for check-ins: how a beer was served, what it tasted of, and which
 * flavours suit each style family. Ids come from list positions, so new entries belong at the end.
 * `typical` refers to flavours by their words, which must be spelled as in `flavours`.
 */
import type { Family } from './styles';

/** Serving styles and flavours that a check-in can name; their ids are their positions in these lists, from 1. */
export const servings = [
  ['Draft', 'Poured from the tap.'],
  ['Bottle', 'From a glass bottle.'],
  ['Can', 'From a can.'],
  ['Taster', 'A small glass, to try it.'],
  ['Cask', 'Served from the cask, by hand.'],
  ['Growler', 'Filled at the tap, drunk elsewhere.'],
  ['Crowler', 'A can filled at the tap.'],
] as const;

/**
 * The comma that ends each of the first two pieces matters: without it, 'toasty' and 'nutty' would
 * merge into one flavour and shift the later ids. As it stands, 'toasty' is 20 and 'nutty' 21.
 */
export const flavours = (
  'biscuity,floral,dry,honey,citrus,tropical,piney,resinous,juicy,bitter,hazy,crisp,grassy,herbal,spicy,peppery,clove,banana,bready,toasty,' +
  'nutty,caramel,toffee,roasty,coffee,chocolate,smoky,oaky,vanilla,raisin,plum,cherry,berry,apple,pear,stone fruit,tart,sour,salty,funky,' +
  'earthy,creamy,silky,light,full-bodied,sweet,boozy,warming,clean,refreshing'
).split(',');

/** The usual flavours of each style family. */
export const typical: Record<Family, string> = {
  hop: 'citrus,tropical,piney,juicy,bitter,hazy,resinous,stone fruit,dry',
  malt: 'biscuity,honey,toasty,nutty,caramel,bready,floral',
  dark: 'roasty,coffee,chocolate,smoky,creamy,dry,silky',
  lager: 'crisp,clean,bready,grassy,herbal,refreshing,light',
  wheat: 'banana,clove,citrus,light,refreshing,creamy,hazy',
  abbey: 'peppery,pear,spicy,dry,honey,apple,earthy',
  sour: 'tart,sour,salty,berry,cherry,funky,refreshing',
  strong: 'boozy,raisin,plum,toffee,oaky,vanilla,warming',
};
