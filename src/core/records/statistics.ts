/*
 * Describes a user's statistics: overall figures and a history by day, followed by rankings. Each
 * ranking wraps its `Items` block in an object under a second name, as in `top_beers.beers`, which
 * leaves room for a `Period` beside the block.
 */
import type { BeerItem, ServingType } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Day, Id, Items, Url } from './common';
import type { Venue } from './venue';

export interface UserStatistics {
  /** One entry per day, oldest first. */
  checkins_history: Record<Day, { total_checkins: number; total_venues: number }>;
  total_checkins: number;
  new_beers: number;
  new_venues: number;
  average_checkins_per_day: number;
  /** A percentage, like `new_venues_perc`. */
  new_beers_perc: number;
  new_venues_perc: number;
  top_beers: { beers: Items<BeerItem & { total_count: number }> };
  top_breweries: { breweries: Items<{ brewery: Brewery; total_count: number }> };
  top_venues: { venues: Items<{ venue: Venue; total_count: number; recently_created_at: DateText }> };
  top_styles: Period & { styles: Items<StyleCount & { type_id: Id }> };
  top_serving_styles: Period & { containers: Items<ServingType & { total_count: number }> };
  top_ratings: { ratings: Items<StyleCount & { average_score: number }> };
  top_ratings_breweries: { brewery_ratings: Items<{ brewery: Brewery; average_score: number; total_count: number }> };
  /**
   * The dates belong to the ranking as a whole, not to its rows.
   */
  top_ratings_serving_styles: Period & { container_ratings: Items<ServingType & { average_score: number; total_count: number }> };
}

export interface Period {
  start_date: Day;
  end_date: Day;
}

/**
 * Shared by `top_styles`, which adds `type_id`, and `top_ratings`, which adds `average_score`;
 * code that takes the plain type can count on neither.
 */
export interface StyleCount {
  beer_style: string;
  parent_name: string;
  beer_style_img: Url;
  total_count: number;
}
