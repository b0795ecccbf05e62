// The lists behind the statistics page. They show what it hands them and differ only in their title, columns and tap.
import { Component, Directive, Input, OnInit } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { breweryLocationLine } from '../../components/rows/address-line';
import type { Statistics } from '../../core/data/user-service';
import type { Id, Period, ServingType, StyleCount } from '../../core/records';
import { StatisticsList, StatisticsRow } from './statistics-list';

const imports = [PAGE_FRAME, StatisticsList];
const templateUrl = './statistics-list-page.html';

/**
 * Turns the parameters of a page into rows once, when the page opens; a later change of the
 * parameters does not rebuild them. A subclass names the type of its parameters and maps them in
 * toRows, while the template is shared by all these pages.
 */
@Directive()
abstract class StatisticsListPage<P> implements OnInit {
  /**
   * Partial with an empty default, so a page opened without its list shows no rows instead of
   * failing.
   */
  @Input() params: Partial<P> = {};

  protected abstract readonly title: string;
  protected rows: StatisticsRow[] = [];

  ngOnInit(): void {
    // The optional chaining in toRows gives undefined when the list was not passed; the template
    // still gets an array.
    this.rows = this.toRows() ?? [];
  }

  protected abstract toRows(): StatisticsRow[] | undefined;
}

/**
 * The columns that the top list and the ratings list of styles share. Each page spreads them into
 * its row and adds what is its own: shape and tap for the one, average for the other.
 */
const styleColumns = (style: StyleCount) => ({
  picture: style.beer_style_img,
  name: style.beer_style,
  detail: style.parent_name,
  count: style.total_count,
});

/** Opens the user's beers of one style or serving style within the period. */
const beersOf =
  (filter: { style_id: Id } | { container_id: Id }, { start_date, end_date }: Partial<Period>): StatisticsRow['open'] =>
  stack =>
    stack.push('UserBeerListPage', { start_date, end_date, ...filter });

/**
 * Shared by the top list and the ratings list of serving styles. The tap is prepared here but runs
 * later, when it is given the page stack: for container_id 5 it pushes UserBeerListPage with
 * start_date, end_date and container_id 5. Only the two dates are taken from the period, so a
 * caller may pass all its parameters.
 */
const servingRow = (serving: ServingType & { total_count: number }, period: Partial<Period>): StatisticsRow => ({
  picture: serving.container_image_url,
  pictureShape: 'icon',
  name: serving.container_name,
  count: serving.total_count,
  open: beersOf({ container_id: serving.container_id }, period),
});

@Component({ selector: 'page-top-beers', imports, templateUrl })
export class TopBeersPage extends StatisticsListPage<{ beers: Statistics['top_beers'] }> {
  protected readonly title = 'Top Beers';

  protected toRows(): StatisticsRow[] | undefined {
    // The entry serves both as the beer to draw and as the source of count and date. No open
    // function is set, as the row is drawn by the shared beer row.
    return this.params.beers?.map(beer => ({ beer, count: beer.count, date: beer.recent_created_at }));
  }
}

@Component({ selector: 'page-top-breweries', imports, templateUrl })
export class TopBreweriesPage extends StatisticsListPage<{ breweries: Statistics['top_breweries'] }> {
  protected readonly title = 'Top Breweries';

  protected toRows(): StatisticsRow[] | undefined {
    // These rows carry a count but no date, unlike those of beers and venues.
    return this.params.breweries?.map(brewery => ({ brewery, count: brewery.total_count }));
  }
}

@Component({ selector: 'page-top-venues', imports, templateUrl })
export class TopVenuesPage extends StatisticsListPage<{ venues: Statistics['top_venues'] }> {
  protected readonly title = 'Top Venues';

  protected toRows(): StatisticsRow[] | undefined {
    // The date field is recently_created_at here, while the top beers use recent_created_at.
    return this.params.venues?.map(venue => ({ venue, count: venue.total_count, date: venue.recently_created_at }));
  }
}

/**
 * The parameters hold the period next to the list, because a tap has to open the beers of the same
 * period that the statistics cover.
 */
@Component({ selector: 'page-top-styles', imports, templateUrl })
export class TopStylesPage extends StatisticsListPage<Period & { beerStyles: Statistics['top_styles']['styles'] }> {
  protected readonly title = 'Top Styles';

  /**
   * The styles lie in an items array one level down. A missing beerStyles ends the whole chain
   * with undefined, but a given one must have items. The type_id of a style is passed on as
   * style_id, the name that the beer list page takes.
   */
  protected toRows(): StatisticsRow[] | undefined {
    return this.params.beerStyles?.items.map(style => ({
      ...styleColumns(style),
      pictureShape: 'round',
      open: beersOf({ style_id: style.type_id }, this.params),
    }));
  }
}

@Component({ selector: 'page-top-serving-types', imports, templateUrl })
export class TopServingStylesPage extends StatisticsListPage<Period & { containerItems: Statistics['top_serving_styles']['containers'] }> {
  protected readonly title = 'Top Serving Styles';

  /**
   * Passes all parameters as the period, from which only the dates are used.
   */
  protected toRows(): StatisticsRow[] | undefined {
    return this.params.containerItems?.items.map(serving => servingRow(serving, this.params));
  }
}

@Component({ selector: 'page-ratings-by-style', imports, templateUrl })
export class RatingsByStylePage extends StatisticsListPage<{ beerStyles: Statistics['top_ratings'] }> {
  protected readonly title = 'Ratings By Style';

  /**
   * No period is among the parameters and no open function is set, so these rows do nothing of
   * their own on a tap. The count still comes from styleColumns.
   */
  protected toRows(): StatisticsRow[] | undefined {
    return this.params.beerStyles?.map(style => ({ ...styleColumns(style), average: style.average_score }));
  }
}

@Component({ selector: 'page-ratings-by-brewery', imports, templateUrl })
export class RatingsByBreweryPage extends StatisticsListPage<{ breweries: Statistics['top_ratings_breweries'] }> {
  protected readonly title = 'Ratings By Brewery';

  /**
   * Each entry wraps the brewery next to its figures. The row is built from picture and texts and
   * leaves the brewery field unset, so it is drawn as a plain row that can show the average.
   */
  protected toRows(): StatisticsRow[] | undefined {
    return this.params.breweries?.map(({ brewery, average_score, total_count }) => ({
      picture: brewery.brewery_label,
      name: brewery.brewery_name,
      detail: breweryLocationLine(brewery),
      count: total_count,
      average: average_score,
      // Hands over the brewery record itself, not only its id.
      open: stack => stack.push('BreweryPage', { brewery }),
    }));
  }
}

@Component({ selector: 'page-ratings-by-serving-types', imports, templateUrl })
export class RatingsByServingTypePage extends StatisticsListPage<
  Period & { containerItems: Statistics['top_ratings_serving_styles']['container_ratings'] }
> {
  protected readonly title = 'Ratings';

  /**
   * The same rows as in the top list, tap included, with the average added.
   */
  protected toRows(): StatisticsRow[] | undefined {
    return this.params.containerItems?.items.map(serving => ({ ...servingRow(serving, this.params), average: serving.average_score }));
  }
}
