/*
 * Offers the choices for the forms that add a brewery or a beer, and stores what those forms send.
 * Choices travel as ids counted from 1, which chosen turns back into entries by their position, so
 * the order of those lists is part of the contract. Each handler validates its fields before it
 * writes to the world, so a refused form leaves no entry behind. New entries get their id from
 * nextKey and a label sign from signFor.
 */
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { signs } from '../drawing/signs';
import { items, normalize } from '../format';
import type { Router } from '../router';
import { breweryTypeId, breweryTypes } from '../seed/breweries';
import { countries, countryId } from '../world/countries';
import { nowhere } from '../world/geo';
import { Random } from '../world/random';
import { styles } from '../world/styles';
import type { Beer, Brewery } from '../world/types';

/** In the order of their ids, which choose the app's icons. */
const namingRules = [
  'Search first. The beer may be here already, under a slightly different name.',
  'Use the name on the label, without the name of the brewery or the style.',
  'Use capital and small letters as you would in a title.',
  'Add a year only for a vintage, in brackets after the name.',
  'A homebrew needs a name of its own and belongs to a home brewery.',
];

/** Adding beers and breweries, and the lists that their forms offer. */
export function catalogueRoutes({ world, get, post }: Router): void {
  get('/helpers/beer_rules', () => items(namingRules.map((text, index) => ({ id: index + 1, text }))));
  // The sort works on the new array from map. Sorting styles itself would break chosen, which
  // finds a style by its position there.
  get('/helpers/list_beer_types', () =>
    items(styles.map(({ type_id, type_name }) => ({ type_id, type_name })).sort((a, b) => a.type_name.localeCompare(b.type_name))),
  );
  get('/helpers/list_brewery_countries', () => items(countries.map(name => ({ country_id: countryId(name), country_name: name }))));
  get('/helpers/list_brewery_types', () =>
    items(breweryTypes.map(name => ({ brewery_type_id: breweryTypeId(name), brewery_type_name_plain: name }))),
  );

  post('/brewery/add', request => {
    const name = nameIn(request, 'brewery_name', 'Please enter the name of the brewery.');
    // Type and country are optional: a field that was not sent becomes an empty text, while an
    // unknown id is refused.
    const brewery: Brewery = {
      brewery_id: nextKey(world.breweries),
      name,
      type: chosen(request, 'brewery_type', breweryTypes, 'We do not know this type of brewery.') ?? '',
      country: chosen(request, 'country_id', countries, 'We do not know this country.') ?? '',
      city: '',
      state: '',
      at: nowhere,
      text: '',
      art: signFor(name),
    };
    world.breweries.set(brewery.brewery_id, brewery);
    return { brewery: request.records.brewery(brewery) };
  });

  post('/beer/add', request => {
    const brewery = request.find(world.breweries, 'We do not know this brewery.', request.text('brewery_id'));
    const name = nameIn(request, 'beer_name', 'Please enter the name of the beer.');
    const style = chosen(request, 'beer_type', styles, 'We do not know this style.');
    // A missing style gives undefined rather than an error from chosen, so it needs its own
    // refusal here.
    if (!style) throw new ApiError('Please choose a style.');
    const text = request.text('beer_description');
    // The length is measured before trimming, so spaces at the ends count towards the 750.
    if (text.length > 750) throw new ApiError('A description has at most 750 characters.');
    // Names are compared in normalized form and within one brewery, so two breweries may each have
    // a beer of the same name. The caller can insist on a duplicate with bypassError.
    const isKnown = [...world.beers.values()].some(one => one.brewery === brewery && normalize(one.name) === normalize(name));
    if (isKnown && !request.flag('bypassError')) throw new ApiError('This brewery has a beer of this name already.');
    const beer: Beer = {
      bid: nextKey(world.beers),
      name,
      brewery,
      style,
      abv: amount(request.text('beer_abv'), 70, 'ABV'),
      ibu: amount(request.text('beer_ibu'), 1000, 'IBU'),
      art: signFor(name),
      text: text.trim(),
      retired: false,
      ratings: { count: 0, sum: 0 },
    };
    world.beers.set(beer.bid, beer);
    return { beer: { ...request.records.beer(beer), brewery: request.records.brewery(brewery) } };
  });
}

/**
 * Keys 3, 9 and 7 give 10; gaps are not filled. The table must hold at least one entry, because
 * Math.max of nothing is -Infinity.
 */
const nextKey = (table: Map<number, unknown>) => Math.max(...table.keys()) + 1;

const signFor = (name: string) => new Random(`${name} sign`).pick(Object.keys(signs));

/** Control characters would break the label, on which the name is drawn. */
function nameIn(request: ApiRequest, field: string, missing: string): string {
  // Each run of spaces, line breaks and control characters becomes one space, so a tab and a line
  // break between two words leave a single gap. The checks for an empty or too long name follow,
  // and therefore judge the name as it will be stored.
  const name = request
    .text(field)
    .replace(/[\s\p{Cc}]+/gu, ' ')
    .trim();
  if (!name) throw new ApiError(missing);
  if (name.length > 100) throw new ApiError('A name has at most 100 characters.');
  return name;
}

/** The entry that a field names by its id, counted from 1; undefined when the field was not sent. */
function chosen<T>(request: ApiRequest, field: string, list: T[], unknown: string): T | undefined {
  const id = request.number(field);
  if (id === undefined) return undefined;
  // Id 1 picks the first entry. An id of 0, one past the end or a fraction finds nothing and is
  // refused.
  if (!list[id - 1]) throw new ApiError(unknown);
  return list[id - 1];
}

/** Many keyboards offer a decimal comma. An empty text counts as 0, which the app shows as unknown. */
function amount(typed: string, most: number, what: string): number {
  const value = Number(typed.replace(',', '.'));
  // The condition is negated as a whole so that NaN fails it too. 4,8 becomes 4.8, but 1,2,3
  // becomes 1.2,3, which is not a number.
  if (!(value >= 0 && value <= most)) throw new ApiError(`The ${what} is a number from 0 to ${most}.`);
  return value;
}
