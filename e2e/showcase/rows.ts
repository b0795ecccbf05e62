/*
 * Draws beer, venue and brewery rows and flavor tags with many combinations of inputs. An ordinary
 * beer and venue each have a long variant that spreads the ordinary record, so a field changed
 * there changes in the variant too unless it is overridden. The brewery sits inside the beer, and
 * its long-named variant exists only within longBeer, from where the last brewery row takes it.
 */
import { Component } from '@angular/core';
import { QvCard } from '../../src/components/controls/qv-card';
import { SelectableTag } from '../../src/components/controls/selectable-tag';
import { Tappable } from '../../src/components/controls/tappable';
import { BeerItem } from '../../src/components/rows/beer-item';
import { BreweryItem } from '../../src/components/rows/brewery-item';
import { VenueItem } from '../../src/components/rows/venue-item';
import type { Brewery, Venue } from '../../src/core/records';
import { ListedBeer } from '../../src/core/records/models';

/**
 * The # of a color would start a URL fragment and cut the image off there, so the drawing is
 * encoded: #A8452A becomes %23A8452A.
 */
const picture = (color: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path fill="${color}" d="M0 0h9v9H0z"/><circle cx="4.5" cy="4" r="2" fill="#F4D38A"/></svg>`,
  )}`;

/**
 * The score has three decimals, 3.456, so the row shows how it is rounded or cut.
 */
const brewery = {
  brewery_id: 1,
  brewery_name: 'Hollin Yard Brewery',
  brewery_label: picture('#A8452A'),
  brewery_type: 'Micro Brewery',
  country_name: 'England',
  location: { brewery_address: '4 Hollin Yard', brewery_city: 'Todmorden', brewery_state: 'West Yorkshire' },
  rating: { rating_score: 3.456, count: 1204 },
} as Brewery;

/**
 * The three scores differ, 3.68, 3.75 and 4.25, so one can tell which of them a row prints. The
 * type is declared instead of cast, so leaving out a required field fails the type check.
 */
const beer: ListedBeer = {
  bid: 1,
  beer_name: 'Lantern Hill Pale Ale',
  beer_label: picture('#14423C'),
  beer_style: 'Pale Ale - English',
  beer_abv: 5.2,
  beer_ibu: 38,
  rating_score: 3.68,
  rating_count: 8123,
  auth_rating: 3.75,
  user_rating_score: 4.25,
  is_in_production: 1,
  has_had: false,
  brewery,
};

/**
 * Combines long names with zero beer_abv and beer_ibu and an eight-digit rating_count. The scores
 * still come from beer, and the brewery keeps its address and label because its own fields are
 * spread as well.
 */
const longBeer = {
  ...beer,
  beer_name:
    'The Unreasonably Long Name of a Barrel Aged Imperial Stout with Cocoa Nibs, Vanilla and Donaudampfschifffahrtskapitänsmütze (2026)',
  beer_label: '',
  beer_style: 'Stout - Imperial / Double Milk with Everything',
  beer_abv: 0,
  beer_ibu: 0,
  rating_count: 12_345_678,
  brewery: { ...brewery, brewery_name: 'Brouwerij van de Zeven Slapende Zusters te Sint-Katelijne-Waver' },
};

/**
 * The category marked as primary is second in the list, and primary_category names yet another, so
 * a row reveals which source it uses. is_closed is 1, but a single row passes checkClosed.
 */
const venue = {
  venue_id: 1,
  venue_name: 'Quay & Barrel',
  venue_icon: { sm: picture('#2C659B') },
  is_verified: true,
  is_closed: 1,
  primary_category: 'Nightlife Spot',
  categories: {
    items: [
      { category_name: 'Bar', is_primary: false },
      { category_name: 'Brewery', is_primary: true },
    ],
  },
  location: { venue_address: '12 Quay Street', venue_city: 'Porthaven', venue_state: 'CW' },
} as Venue;

/**
 * Inherits is_closed and the categories from venue. The icon address holds no image data, so the
 * browser has nothing to draw from it.
 */
const longVenue = {
  ...venue,
  venue_name: 'The Honourable Society of Late Herons and Early Larks, Taproom and Bottle Shop',
  venue_icon: { sm: 'data:image/png,' },
  location: { venue_address: 'Unit 14b, The Old Sugar Refinery, Long Lane West', venue_city: 'Newcastle upon Tyne', venue_state: 'NE' },
} as Venue;

/**
 * The beer rows go through rating as left out, none, counted, both and found. hasHad is given once
 * as a number and once as true, and one row passes inProduction as 0 although its record says 1.
 * Extra content is placed by slot name, so the names must match those the row offers.
 */
@Component({
  selector: 'show-rows',
  imports: [BeerItem, BreweryItem, QvCard, SelectableTag, Tappable, VenueItem],
  template: `
    <h3 class="lab">Beers</h3>
    <qv-card>
      <beer-item qvTap [beer]="beer" />
      <beer-item qvTap [beer]="beer" [hasHad]="3" [showAbvIbu]="false" rating="none" />
      <beer-item qvTap [beer]="longBeer" [hasHad]="true" [isNew]="true" rating="counted" />
      <beer-item qvTap [beer]="beer" [inProduction]="0" rating="both" />
      <beer-item qvTap [beer]="unrated" rating="both" [showMore]="false" />
      <beer-item qvTap [beer]="beer" [showAbvIbu]="false" rating="found" [showQuickCheckin]="true" />
      <beer-item [beer]="beer" [showOpenImage]="true" [showStyleArrow]="true" rating="none" [showMore]="false">
        <span slot="custom-content-subheader" class="s3">Added On Dec 19, 2026</span>
        <button slot="custom-content-header" class="ib" aria-label="remove">x</button>
        <span slot="custom-content-bottom" class="s2">Check-in Count: <b>12</b></span>
      </beer-item>
      <beer-item [beer]="beer" [showLabel]="false" [showBeerStyle]="false" [showAbvIbu]="false" rating="none" [showMore]="false" />
    </qv-card>

    <h3 class="lab">Venues</h3>
    <qv-card>
      <venue-item qvTap [venue]="venue" />
      <venue-item qvTap [venue]="venue" [showMore]="true" [showAllCategories]="true" [checkClosed]="true" />
      <venue-item qvTap [venue]="longVenue" [isDetailPush]="true"><b class="s2">2.5 miles away</b></venue-item>
      <venue-item qvTap [venue]="longVenue" [showMore]="true" [showImage]="false" [showLocation]="false" />
    </qv-card>

    <h3 class="lab">Breweries</h3>
    <qv-card>
      <brewery-item qvTap [brewery]="brewery" />
      <brewery-item
        qvTap
        [brewery]="brewery"
        [showBreweryType]="true"
        [showSingleLineLocation]="true"
        [showRating]="true"
        [showMore]="true"
      />
      <brewery-item qvTap [brewery]="longBeer.brewery" [showLocation]="true" [isDetailPush]="true" />
    </qv-card>

    <h3 class="lab">Flavors</h3>
    <div class="chips">
      <tag text="biscuity" [selected]="true" />
      <tag text="floral" />
      <tag text="dry" />
    </div>
  `,
})
export class Rows {
  protected readonly beer = beer;
  protected readonly longBeer = longBeer;
  /**
   * Zeroes two of the scores. auth_rating stays 3.75 and rating_count 8123, since both are spread
   * from beer.
   */
  protected readonly unrated = { ...beer, rating_score: 0, user_rating_score: 0 };
  protected readonly venue = venue;
  protected readonly longVenue = longVenue;
  protected readonly brewery = brewery;
}
