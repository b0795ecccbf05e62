/*
 * Answers the pages one step behind a beer: its rating breakdown, its photos, the guide to a style
 * and the caller's beer alerts. The handlers read the shared world and shape their answers through
 * request.records. Ratings mix the check-ins held here with a larger total stored on the beer, and
 * ratingsByServing spreads the difference over the serving styles.
 */
import { ApiError } from '../api-error';
import type { ApiRequest } from '../api-request';
import { beerFilterLists, matchesBeerFilters } from '../beer-filters';
import { catalogueOrders } from '../beer-orders';
import { photoPage } from '../checkin-pages';
import { items, rounded, slug } from '../format';
import type { Router } from '../router';
import { sortOptions, sorted } from '../sort-orders';
import { Random } from '../world/random';
import { servings } from '../world/servings';
import { isActive, styleDescription } from '../world/style-guide';
import { styles } from '../world/styles';
import { tally } from '../world/tally';
import type { Beer } from '../world/types';
import type { World } from '../world/world';
import { unknownBeer } from './beers';
import { hadBeerItem } from './history';

/** The weighted average counts these ratings in, so that a few enthusiasts cannot lift a beer to the top. */
const prior = { count: 50, score: 3.5 };

/** How the ratings from outside this small world are spread over the first serving styles. The rest named none. */
const servingShares = [0.42, 0.24, 0.18, 0.04];

/** What the pages behind a beer's page ask for: ratings, photos, the style guide, and the beers with alerts. */
export function beerDetailRoutes({ world, get }: Router): void {
  get('/beer/ratings/:id', request => {
    const beer = request.find(world.beers, unknownBeer);
    const { count, sum } = beer.ratings;
    // Ten ratings that sum to 45 average 4.5, but weigh in at (45 + 175) / 60, about 3.67. An
    // unrated beer gets 0 for both, not the prior's 3.5.
    return {
      ratings: {
        avg_rating: count ? rounded(sum / count) : 0,
        rating_count: count,
        weighted_avg: count ? rounded((sum + prior.count * prior.score) / (count + prior.count)) : 0,
      },
      containers: items(ratingsByServing(request, world, beer)),
    };
  });

  get('/beer/photos/:id', request => {
    const beer = request.find(world.beers, unknownBeer);
    return photoPage(request, world, one => one.beer === beer && request.canSee(one.by));
  });

  get('/beer/styleguide/:id', request => {
    const style = styles.find(one => one.type_id === Number(request.param()));
    if (!style) throw new ApiError('We do not know this style.');
    // A strength of 0 stands for unknown, so it is dropped here along with the beers of other
    // styles.
    const strengths = [...world.beers.values()].flatMap(beer => (beer.style === style && beer.abv) || []);
    const had = tally(world.checkinsOf(request.caller), one => (one.beer.style === style ? one.beer : undefined));
    return {
      type_id: style.type_id,
      type_name: style.type_name,
      type_active: isActive(style) ? 1 : 0,
      type_description: styleDescription(style, strengths),
      type_source: `https://styles.example/${slug(style.type_name)}`,
      your_beers: had.length ? items(had.map(row => hadBeerItem(request, row))) : undefined,
    };
  });

  get('/beer/subscribes', request => {
    // An alert whose beer is no longer in the world is skipped. The rows are wrapped as { beer }
    // because the filter helpers work on rows, not on bare beers.
    const all = [...request.caller.beerAlerts].flatMap(bid => world.beers.get(bid) ?? []).map(beer => ({ beer }));
    const matching = all.filter(row => matchesBeerFilters(request, row)).map(({ beer }) => beer);
    // The count covers every match, not just the page of 25. The filter choices are built from all
    // alerts, so choosing one filter does not shrink the lists.
    return {
      count: matching.length,
      items: request.page(sorted(matching, catalogueOrders, request.text('sort')), 25).map(beer => request.records.beerItem(beer)),
      ...beerFilterLists(request, all, sortOptions(catalogueOrders)),
    };
  });
}

function ratingsByServing(request: ApiRequest, world: World, beer: Beer) {
  const random = new Random(`servings of ${beer.bid}`);
  const rated = world.checkins.filter(one => one.beer === beer && one.rating);
  const outside = beer.ratings.count - rated.length;
  // Without ratings this is NaN, but then no serving has a count either, and the check on
  // rating_count below drops each row before the NaN can reach the answer.
  const mean = beer.ratings.sum / beer.ratings.count;
  return servings
    .flatMap((_, index) => {
      const here = rated.filter(one => one.container === index + 1);
      // Ten outside ratings give 4, 2, 1 and 0 to the first four servings. Rounding down keeps the
      // parts from adding up to more than the whole.
      const others = Math.floor(outside * (servingShares[index] ?? 0));
      const rating_count = here.length + others;
      // The outside ratings enter as one lump at the beer's mean, shifted by up to 0.12 so that
      // the servings differ, and the real check-ins are added one by one.
      const sum = here.reduce((total, one) => total + one.rating, others * (mean + random.between(-0.12, 0.12)));
      return rating_count ? { ...request.records.serving(index + 1), rating_count, rating_score: rounded(sum / rating_count) } : [];
    })
    .sort((a, b) => b.rating_count - a.rating_count);
}
