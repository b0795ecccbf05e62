/*
 * Shows a venue at once from what the opener passed in, and replaces that with the full details
 * when they arrive. One call of `load` fetches the details and the friends' check-ins side by
 * side. Loaded details go through `show`, which sets the festival state and starts the distance
 * check; after a failure the check runs on the opener's venue instead. If the page was opened for
 * the menus, these are pushed last, once the page itself has finished opening.
 */
import { Component, DestroyRef, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { TrackClick } from '../../components/controls/track-click';
import { PAGE_FRAME } from '../../components/page-frame';
import { ClosedNotice } from '../../components/places/closed-notice';
import { hasStarted } from '../../components/places/opening-hours';
import { VenueItem } from '../../components/rows/venue-item';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { LoadFailure } from '../../components/state/load-failure';
import { Skeleton } from '../../components/state/skeleton';
import { ApiService } from '../../core/api/api-service';
import { VenueService } from '../../core/data/venue-service';
import { utcOffset } from '../../core/dates';
import { siteUrl } from '../../core/links/site-url';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { RideService } from '../../core/phone/ride-service';
import { FestivalDates, VenueDetails } from '../../core/records';
import { ShareService } from '../../core/sharing/share-service';
import { Overlays } from '../../navigation/overlays';
import { PageLifecycle } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';
import { Platform } from '../../platform/platform';
import { CheckInCard } from './check-in-card';
import { KnownVenue, ShownVenue, canBeShown } from './known-venue';
import { LocalBadgeRow } from './local-badge-row';
import { SuggestCard } from './suggest-card';
import { VenueActivity } from './venue-activity';
import { VenueFacts } from './venue-facts';
import { VenueHead } from './venue-head';

/** One place where beer is had or bought. */
@Component({
  selector: 'page-venue',
  imports: [
    PAGE_FRAME,
    CenteredSpinner,
    CheckInCard,
    ClosedNotice,
    LoadFailure,
    LocalBadgeRow,
    QvCard,
    Skeleton,
    SuggestCard,
    TrackClick,
    VenueActivity,
    VenueFacts,
    VenueHead,
    VenueItem,
  ],
  templateUrl: './venue-page.html',
  styleUrl: './venue-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class VenuePage implements OnInit {
  /** With `menu` a verified venue's menus open after each load. */
  @Input() params!: { venue: KnownVenue; menu?: boolean };

  private readonly destroyRef = inject(DestroyRef);
  private readonly lifecycle = inject(PageLifecycle);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly rideSvc = inject(RideService);
  private readonly shareSvc = inject(ShareService);
  private readonly stack = inject(PageStack);
  private readonly venueSvc = inject(VenueService);

  protected readonly canBeShown = canBeShown;
  /** Only of a verified festival. */
  protected festival?: FestivalDates;
  protected isFestivalOpen = true;
  /**
   * Undefined means that no check has been answered yet, which is different from false. During a
   * reload the former answer stays until the new one is there.
   */
  private isNear?: boolean;
  /**
   * An offset of 0 is sent as undefined, because `||` treats zero as missing.
   */
  protected readonly details = loader(
    () => this.venueSvc.info(this.params.venue.venue_id, utcOffset() || undefined),
    'Could not load venue details.',
  ).onLoaded(venue => this.show(venue));
  /** One check-in and one purchase at most. `load` reports a failure, unless the venue's own has been reported. */
  protected readonly friends = loader(
    () => this.venueSvc.venuePageCheckins(this.params.venue.venue_id, 'friends', 1),
    () => undefined,
  );

  /** What is known of the venue so far. */
  protected get venue(): KnownVenue {
    // Until details have loaded this is the opener's venue, which may lack fields such as the
    // slug. Code that needs more has to test for it, as `canBeShown` and `share` do.
    return this.details.value ?? this.params.venue;
  }

  /** Whether the phone is near enough for a check-in here. Until that is known the card keeps its place, so that the page does not jump. */
  protected get showRideIcon(): boolean | undefined {
    // `??` keeps an answer of false. Only while there is no answer does the earlier result for
    // this venue decide.
    return this.isNear ?? this.rideSvc.wasNear(this.venue);
  }

  constructor() {
    trackPageViews('VenuePage');
  }

  ngOnInit(): void {
    void this.load();
  }

  /**
   * An arrow function in a field, so that it keeps its `this` when it is passed on as a callback.
   */
  protected readonly load = async (): Promise<void> => {
    // The distance check hangs on the details alone and so does not wait for the friends' request.
    // After a success it is `show` that starts it, hence only the failure is handled here.
    const details = this.details.load().then(hasLoaded => {
      // The opener may have known the venue well enough.
      if (!hasLoaded) void this.checkDistance();
      return hasLoaded;
    });
    // Both requests start before either is awaited. A failure of the friends' request is reported
    // only if the details have loaded, so that one broken connection does not give two messages.
    const [hasDetails] = await Promise.all([details, this.friends.load()]);
    if (hasDetails && this.friends.state === 'failed') this.qv.handleError(this.friends.error);
    if (!this.params.menu) return;
    // Pushing the menus while this page is still being opened would mix two transitions, so the
    // push waits for the first to end.
    await this.stack.opened;
    const { venue } = this;
    // Things may have changed during the waits: the user may have left the page, or another load
    // may be running. Therefore the venue is read and the conditions are tested only now.
    if (venue.is_verified && canBeShown(venue) && this.lifecycle.isShown && !this.details.loading) this.viewMenus(venue);
  };

  protected viewMenus(venue: ShownVenue): void {
    void this.stack.push('MenusPage', { venue, menus: venue.menus, showFull: true });
  }

  protected async showOptions(): Promise<void> {
    // Each choice carries a function as its value, and the sheet resolves with the chosen one.
    // "Cancel" has none, so the optional call below does nothing.
    const action = await this.overlays.sheet(this.venue.venue_name ?? 'Venue', [
      { text: 'Share', value: () => this.share() },
      { text: 'Add To List', value: () => this.viewAddToList() },
      { text: 'Cancel' },
    ]);
    await action?.();
  }

  private show(venue: VenueDetails): void {
    const isFestival = venue.is_verified && venue.business_type === 'festival';
    // A festival without a start date counts as no festival: `festival` is then undefined and
    // `isFestivalOpen` true. With a start date still to come, `festival` is set and
    // `isFestivalOpen` depends on `hasStarted`.
    this.festival = isFestival && venue.festival_dates?.start_date ? venue.festival_dates : undefined;
    this.isFestivalOpen = !this.festival || hasStarted(this.festival);
    void this.checkDistance();
    // Counting the view is a side matter, so its failure is swallowed and the page goes on.
    if (venue.is_verified && this.platform.isDevice) this.venueSvc.trackMenu(venue.venue_id, 'pageView').catch(() => undefined);
  }

  private async checkDistance(): Promise<void> {
    const { venue } = this;
    // The details can arrive after the page has been closed, and then no check is started. The
    // venue is also tested because the opener's version may know too little for one.
    if (this.destroyRef.destroyed || !canBeShown(venue)) return;
    this.isNear = await this.rideSvc.checkRideDisplay(venue);
  }

  private async viewAddToList(): Promise<void> {
    this.qv.trackEventView('VenuePage:AddToList');
    await this.overlays.modal('AddToListPage', { item: { item_id: Number(this.venue.venue_id), item_type: 'venue' } });
  }

  /**
   * The lookup of a missing slug lies in the same `try` as the sharing, so either failure ends in
   * the same message. When the lookup is needed, name and id are taken from its answer too, and
   * all three parts belong to one record.
   */
  private async share(): Promise<void> {
    this.qv.trackEventView('VenuePage:Share');
    try {
      // After a failed load the slug that the URL needs may be missing.
      const { venue_name, venue_slug, venue_id } = this.venue.venue_slug
        ? this.venue
        : await this.venueSvc.infoCompact(this.venue.venue_id);
      await this.shareSvc.shareLink(`${venue_name} on Quorvel `, siteUrl('/v', venue_slug, venue_id), 'Share This Venue');
    } catch (error) {
      this.qv.handleError(error, 'Could not share the venue.');
    }
  }
}
