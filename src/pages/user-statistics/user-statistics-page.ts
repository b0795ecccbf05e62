/*
 * Shows check-in statistics for a number of days, as a chart, a set of figures and links to more
 * detailed pages. The chosen number of days lives in the settings: changing it writes the setting
 * first and then reloads the report, which reads it back. One loader result holds the days, the
 * raw statistics, the chart and the figures together, so what is on screen belongs to one period.
 * While no result is held, the requested number of days stands in for the loaded one.
 */
import { Component, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { LineChart } from '../../components/charts/line-chart';
import { QvCard } from '../../components/controls/qv-card';
import { chooseRange, ranges } from '../../components/filters/date-range';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { ApiService } from '../../core/api/api-service';
import { Statistics, UserService } from '../../core/data/user-service';
import { calendarDay, formatDate } from '../../core/dates';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Period } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';

/**
 * In days. Used until a stored choice has been read, and whenever the stored one is not a positive
 * whole number.
 */
const DEFAULT_RANGE = 30;

/**
 * Picks just the two dates, so that spreading a statistics group into page parameters does not
 * carry its other fields along.
 */
const period = ({ start_date, end_date }: Period) => ({ start_date, end_date });

/** The signed-in user's check-ins of the last days in figures. */
@Component({
  selector: 'page-user-statistics',
  imports: [PAGE_FRAME, IonButton, IonButtons, LineChart, MoreArrow, QvCard],
  templateUrl: './user-statistics-page.html',
  styleUrl: './user-statistics-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class UserStatisticsPage implements OnInit {
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  protected readonly ranges = ranges;
  /**
   * The days of the latest request. It is set before the statistics are fetched, so the range
   * shown can already be the new one while they load.
   */
  private requestedRange = DEFAULT_RANGE;

  /**
   * The setting is read anew on each run, so a reload picks up a changed range without being
   * passed one. The local copy of the days keeps the result consistent even if a later run
   * overwrites the requested range meanwhile.
   */
  protected readonly report = loader(async () => {
    const days = (this.requestedRange = await this.storedRange());
    const stats = await this.userSvc.stats(days);
    return { days, stats, chart: chartOf(stats, days), figures: figuresOf(stats) };
  }, "Could not load user's stats");

  /**
   * Each entry receives the loaded statistics when it is opened, so the target pages are handed
   * data that is already here. Groups that carry their own period pass its dates on, the others
   * only their list.
   */
  protected readonly links: { text: string; open: (stats: Statistics) => Promise<unknown> }[] = [
    { text: 'Top Beers', open: stats => this.stack.push('TopBeersPage', { beers: stats.top_beers }) },
    { text: 'Top Breweries', open: stats => this.stack.push('TopBreweriesPage', { breweries: stats.top_breweries }) },
    { text: 'Top Venues', open: stats => this.stack.push('TopVenuesPage', { venues: stats.top_venues }) },
    { text: 'Top Styles', open: ({ top_styles: top }) => this.stack.push('TopStylesPage', { ...period(top), beerStyles: top.styles }) },
    {
      text: 'Top Serving Styles',
      open: ({ top_serving_styles: top }) => this.stack.push('TopServingStylesPage', { ...period(top), containerItems: top.containers }),
    },
    { text: 'Ratings By Style', open: stats => this.stack.push('RatingsByStylePage', { beerStyles: stats.top_ratings }) },
    { text: 'Ratings By Brewery', open: stats => this.stack.push('RatingsByBreweryPage', { breweries: stats.top_ratings_breweries }) },
    {
      text: 'Ratings By Serving Style',
      open: ({ top_ratings_serving_styles: top }) =>
        this.stack.push('RatingsByServingTypePage', { ...period(top), containerItems: top.container_ratings }),
    },
  ];

  constructor() {
    trackPageViews('UserStatisticsPage');
  }

  ngOnInit(): void {
    void this.report.load();
  }

  /** The period of the figures on screen. They stay when another period fails to load. */
  protected get range(): number {
    // With 30 days loaded and 90 requested, this gives 30 as long as the old report is held, and
    // 90 once the report has been cleared.
    return this.report.value?.days ?? this.requestedRange;
  }

  protected async viewRanges(): Promise<void> {
    // A falsy result means that nothing was chosen, and leaves both the setting and the report
    // untouched.
    const days = await chooseRange(this.overlays);
    if (days) await this.changeRange(days);
  }

  protected async stepRange(step: 1 | -1): Promise<void> {
    // Stepping past either end reads undefined from the array, so nothing happens. The includes
    // check matters for a stored range that is not on offer: indexOf would give -1, and a step of
    // 1 would then wrongly land on the first entry.
    const days = ranges.includes(this.range) && ranges[ranges.indexOf(this.range) + step];
    if (days) await this.changeRange(days);
  }

  /**
   * The setting has to be written before the reload, since the loader takes its days from there.
   * If writing fails, the error is logged and the current report stays, because a reload would
   * only fetch the old range again.
   */
  private async changeRange(days: number): Promise<void> {
    try {
      await this.settingsSvc.local(this.settingsSvc.DEFAULT_ANALYTICS_RANGE, days);
    } catch (error) {
      return this.qv.logError(error);
    }
    // The old report is set aside and cleared, so the range getter falls back to the requested
    // days during the load. If the load leaves no value, the old report returns, and with it its
    // own number of days.
    const previous = this.report.value;
    this.report.value = undefined;
    await this.report.load();
    this.report.value ??= previous;
  }

  private async storedRange(): Promise<number> {
    // A failed read is logged here instead of failing the whole report.
    const days = Number(await this.settingsSvc.local(this.settingsSvc.DEFAULT_ANALYTICS_RANGE).catch(error => this.qv.logError(error)));
    // An undefined setting converts to NaN and null to 0, and both end up as 30. So do fractions
    // and negative numbers, while a stored 90 passes unchanged.
    return Number.isInteger(days) && days > 0 ? days : DEFAULT_RANGE;
  }
}

/**
 * Keys and values of one object come in the same order, so label number n belongs to count number
 * n in both series. The label step thins out the day labels: 30 days give 2 by the special case,
 * 90 give 9, and 7 give 1, as the rounding up keeps the step from reaching 0.
 */
function chartOf({ checkins_history }: Statistics, days: number) {
  const counts = Object.values(checkins_history);
  return {
    labels: Object.keys(checkins_history).map(day => formatDate(calendarDay(day), 'M/D')),
    labelStep: days === 30 ? 2 : Math.ceil(days / 10),
    series: [
      { name: 'Total Check-ins', color: 'var(--qv-stat-checkins)', values: counts.map(day => day.total_checkins) },
      { name: 'Total Venues', color: 'var(--qv-stat-venues)', values: counts.map(day => day.total_venues) },
    ],
  };
}

/**
 * The two ratios are only given a percent sign here, not calculated, so the statistics must
 * already hold them as percentages.
 */
function figuresOf(stats: Statistics) {
  return [
    { label: 'New Beers', value: stats.new_beers },
    { label: 'Check-ins', value: stats.total_checkins },
    { label: 'New Venues', value: stats.new_venues },
    { label: 'Beers Per Day', value: stats.average_checkins_per_day },
    { label: 'New Beers Ratio', value: `${stats.new_beers_perc}%` },
    { label: 'New Venue Ratio', value: `${stats.new_venues_perc}%` },
  ];
}
