/*
 * Computes a person's check-in figures for a recent period. The route checks the length of the
 * period and hands over the full history; `statistics` derives the days, filters the check-ins and
 * builds the top lists. `tally` groups check-ins by a chosen subject, such as beer, brewery, venue
 * or container, so a few small helpers serve all lists. The full history is needed besides the
 * period, as only it can tell whether something was new.
 */
import type { UserStatistics } from '../../src/core/records';
import { ApiError } from '../api-error';
import { dateText, items, rounded } from '../format';
import type { Records } from '../records';
import type { Router } from '../router';
import { familyNames, type Style } from '../world/styles';
import { tally } from '../world/tally';
import { day, dayOf } from '../world/time';
import type { Checkin } from '../world/types';

/**
 * The accepted lengths in days; the error text below names them too and has to change with them.
 */
const ranges = [7, 30, 45, 60, 90];
const listLength = 25;

export function statisticsRoutes({ world, get }: Router): void {
  get('/user/stats', request => {
    // The fallback applies to a missing age alone: a 0 is kept and then refused.
    const age = request.number('age') ?? 30;
    if (!ranges.includes(age)) throw new ApiError('Statistics cover 7, 30, 45, 60 or 90 days.');
    return { stats: statistics(request.records, world.checkinsOf(request.caller), age) };
  });
}

/** The figures of the last `age` calendar days, today included. */
function statistics(records: Records, all: Checkin[], age: number): UserStatistics {
  // Runs from the oldest day to today. For an age of 7, index 0 goes back 6 days and index 6 goes
  // back none.
  const days = Array.from({ length: age }, (_, index) => dayOf(Date.now() - (age - 1 - index) * day));
  const period = { start_date: days[0], end_date: days[age - 1] };
  // Compares whole days, so a check-in early on the first day counts even if it is more than `age`
  // times 24 hours ago.
  const isInPeriod = (at: number) => dayOf(at) >= period.start_date;
  const checkins = all.filter(one => isInPeriod(one.at));

  /** How many subjects of the period had their first check-in ever in it, also as a percentage. */
  const newOnes = <K>(subjectOf: (checkin: Checkin) => K | undefined) => {
    // Tallies the full history. A last check-in within the period means that the subject occurred
    // in it, so older subjects are left out of the total.
    const subjects = tally(all, subjectOf).filter(row => isInPeriod(row.lastAt));
    const count = subjects.filter(row => isInPeriod(row.firstAt)).length;
    // With 8 subjects in the period, 3 of them new, this gives 37.5. A count of 0 is returned as
    // it is, which also avoids dividing by zero when there are no subjects.
    return { count, percent: count && rounded((100 * count) / subjects.length, 1) };
  };
  // Sorts before cutting, so the 25 rows kept are the most frequent ones.
  const mostCheckedIn = <K>(subjectOf: (checkin: Checkin) => K | undefined) =>
    tally(checkins, subjectOf)
      .sort((a, b) => b.count - a.count)
      .slice(0, listLength);
  // Subjects without a rating are dropped first, because `reduce` without a start value throws on
  // an empty array. `total_count` is the number of ratings here, not of check-ins: 4 and 3.5 from
  // five check-ins give an average of 3.75 and a count of 2. Ranking uses the rounded average.
  const bestRated = <K>(subjectOf: (checkin: Checkin) => K | undefined) =>
    tally(checkins, subjectOf)
      .filter(({ ratings }) => ratings.length)
      .map(({ subject, ratings }) => ({
        subject,
        average_score: rounded(ratings.reduce((sum, rating) => sum + rating) / ratings.length),
        total_count: ratings.length,
      }))
      .sort((a, b) => b.average_score - a.average_score)
      .slice(0, listLength);

  // Both the most frequent and the best rated styles are shown through this, so their rows have
  // the same fields.
  const style = ({ type_id, type_name, family }: Style) => ({
    type_id,
    beer_style: type_name,
    parent_name: familyNames[family],
    beer_style_img: records.address(`/pictures/styles/${type_id}`),
  });
  // `flat` accepts a single record as well as an array of them. An empty array gives no rows, and
  // the callers' `flatMap` then leaves that serving out.
  const serving = <C>(id: number, counts: C) => [records.serving(id)].flat().map(record => ({ ...record, ...counts }));
  const [newBeers, newVenues] = [newOnes(one => one.beer), newOnes(one => one.venue)];

  return {
    checkins_history: Object.fromEntries(
      days.map(date => {
        // Days without check-ins stay in the history with zeros, so it has an entry for each day
        // of the period.
        const ofDay = checkins.filter(one => dayOf(one.at) === date);
        return [date, { total_checkins: ofDay.length, total_venues: tally(ofDay, one => one.venue).length }];
      }),
    ),
    total_checkins: checkins.length,
    average_checkins_per_day: rounded(checkins.length / age),
    new_beers: newBeers.count,
    new_beers_perc: newBeers.percent,
    new_venues: newVenues.count,
    new_venues_perc: newVenues.percent,
    top_beers: {
      beers: items(
        mostCheckedIn(one => one.beer).map(row => ({
          ...records.beerItem(row.subject),
          total_count: row.count,
          recent_created_at: dateText(row.lastAt),
        })),
      ),
    },
    top_breweries: {
      breweries: items(
        mostCheckedIn(one => one.beer.brewery).map(row => ({ brewery: records.brewery(row.subject), total_count: row.count })),
      ),
    },
    top_venues: {
      venues: items(
        mostCheckedIn(one => one.venue).map(row => ({
          venue: records.venue(row.subject),
          total_count: row.count,
          recently_created_at: dateText(row.lastAt),
        })),
      ),
    },
    top_styles: {
      ...period,
      styles: items(mostCheckedIn(one => one.beer.style).map(row => ({ ...style(row.subject), total_count: row.count }))),
    },
    top_serving_styles: {
      ...period,
      containers: items(mostCheckedIn(one => one.container).flatMap(row => serving(row.subject, { total_count: row.count }))),
    },
    top_ratings: { ratings: items(bestRated(one => one.beer.style).map(({ subject, ...score }) => ({ ...style(subject), ...score }))) },
    top_ratings_breweries: {
      brewery_ratings: items(
        bestRated(one => one.beer.brewery).map(({ subject, ...score }) => ({ brewery: records.brewery(subject), ...score })),
      ),
    },
    top_ratings_serving_styles: {
      ...period,
      container_ratings: items(bestRated(one => one.container).flatMap(({ subject, ...score }) => serving(subject, score))),
    },
  };
}
