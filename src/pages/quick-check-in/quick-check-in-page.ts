/*
 * Runs the sheet for a quick check-in of one beer. On opening it starts three independent lookups,
 * for nearby venues, the earlier rating and the screen reader, while the sheet can already be
 * used. They and the user's choices fill one shared `checkinData`. From there the beer is either
 * posted through CheckinFinish, or the sheet closes with the name of an action and the choices
 * made so far, for the calling row to continue.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { CheckinFinish } from '../../components/checkin/checkin-finish';
import { VenueChoice } from '../../components/checkin/venue-choice';
import { KeepFocus } from '../../components/controls/keep-focus';
import { RatingInput } from '../../components/controls/rating-input';
import { TrackClick } from '../../components/controls/track-click';
import { BeerAlerts } from '../../components/rows/beer-alerts';
import { BeerItem } from '../../components/rows/beer-item';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { CheckinData, fromBeer, onOff } from '../../core/data/checkin-data';
import { VenueService, recentFirst } from '../../core/data/venue-service';
import { upToDate } from '../../core/lists/copies';
import { loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { Venue } from '../../core/records';
import { ListedBeer } from '../../core/records/models';
import { SettingsService } from '../../core/settings/settings-service';
import { injectCloseModal } from '../../navigation/close-modal';
import { EventBus } from '../../navigation/events';
import { PageStack } from '../../navigation/page-stack';
import { ScreenReader } from '../../platform/screen-reader';
import { Icon } from '../../theme/icon';

interface QuickCheckinResult {
  method: string;
  /** What the user has already chosen, to pass on to the full form. */
  rating?: number;
  venue?: Venue;
}

/** A sheet over a list of beers: checks the beer in at once, or offers further actions. */
@Component({
  selector: 'page-quick-check-in',
  imports: [BeerItem, Icon, KeepFocus, RatingInput, TrackClick, VenueChoice],
  templateUrl: './quick-check-in-page.html',
  styleUrl: './quick-check-in-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class QuickCheckinPage implements OnInit {
  @Input() params!: {
    beer: ListedBeer;
    /** There are check-ins of this beer to look at. */
    showDistinct?: boolean;
    /** The beer was chosen among the recommended ones. */
    is_rec?: boolean;
  };
  /** The result is the action that the calling row carries out next. */
  readonly closeModal = injectCloseModal<QuickCheckinResult>();

  protected readonly alerts = inject(BeerAlerts);
  private readonly beerSvc = inject(BeerService);
  private readonly events = inject(EventBus);
  private readonly finish = inject(CheckinFinish);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly qv = inject(ApiService);
  private readonly screenReader = inject(ScreenReader);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);
  private readonly venueSvc = inject(VenueService);

  /**
   * Filled in step by step by `ngOnInit`, the lookups and the venue choice, and handed to
   * `finish.post` as the same object, so late values still reach it.
   */
  protected readonly checkinData = new CheckinData();
  protected isScreenReaderRunning = false;
  /**
   * A failure is only logged, since a venue is optional for the check-in.
   */
  protected readonly venues = loader(
    () => this.findVenues(),
    error => this.qv.logError(error),
  );
  protected selectedVenue?: Venue;
  /** The rating that the user set in this sheet. */
  protected chosenRating?: number;
  /** Settles when the earlier rating has been loaded, or could not be. */
  private earlierRating!: Promise<void>;

  ngOnInit(): void {
    const { beer, is_rec } = this.params;
    Object.assign(this.checkinData, fromBeer(beer, is_rec), { timezone: this.qv.timezone() });
    void this.venues.load();
    // The error is caught here and not in `add`, so the stored promise can be awaited later
    // without rejecting.
    this.earlierRating = this.loadRating().catch(error => this.qv.logError(error));
    this.detectScreenReader().catch(error => this.qv.logError(error));
    this.qv.trackEventView('quickCheckin:open');
  }

  protected selectVenue(venue: Venue): void {
    this.qv.trackEventView('quickCheckin:addLocation');
    this.selectedVenue = venue;
    this.checkinData.foursquare_id = venue.foursquare.foursquare_id;
  }

  protected clearVenue(): void {
    this.qv.trackEventView('quickCheckin:removeLocation');
    this.selectedVenue = undefined;
    this.checkinData.foursquare_id = null;
    // Has to be reset here, because `addSharing` leaves this field alone when no venue is
    // selected.
    this.checkinData.foursquare = 'off';
  }

  protected async add(): Promise<void> {
    // Not awaited, so that the setting lookup does not hold up the check-in. The method catches
    // its own errors.
    void this.remember();
    this.qv.trackEventView('quickCheckin:checkin');
    const sharing = this.addSharing().catch(error => this.qv.logError(error));
    // The last argument settles once the sharing settings, and if needed the earlier rating, are
    // in `checkinData`. With a rating chosen in the sheet the second entry is just false, and
    // there is nothing to wait for. Both lookups log their errors, so a failed one does not reject
    // the whole.
    await this.finish.post(this.checkinData, this.stack, Promise.all([sharing, this.chosenRating === undefined && this.earlierRating]));
  }

  protected cancel(): void {
    this.qv.trackEventView('quickCheckin:cancel');
    // Closes without a result, which leaves the calling row no action to carry out.
    void this.closeModal();
  }

  // Actions that the calling row carries out

  protected viewFullCheckin(): void {
    void this.remember();
    this.closeWithAction('fullCheckin');
  }

  protected addToList(): void {
    this.closeWithAction('addToList');
  }

  protected view(method: 'findIt' | 'yourCheckins' | 'detail'): void {
    // Published whatever the setting says, unlike in `remember`, because here the user goes on to
    // look at the beer.
    this.events.publish('recent:beer', { bid: this.params.beer.bid });
    // The tracked name can differ from the returned one: `detail` is tracked as
    // `quickCheckin:viewDetails`, but the caller still receives `detail`. The other two use one
    // name for both.
    this.closeWithAction(method, method === 'detail' ? 'viewDetails' : method);
  }

  private closeWithAction(method: string, event = method): void {
    this.qv.trackEventView(`quickCheckin:${event}`);
    // Rating and venue go along with each action, and are undefined if the user chose none.
    void this.closeModal({ method, rating: this.chosenRating, venue: this.selectedVenue });
  }

  /** Adds the beer to the recently selected ones, if that setting is on. */
  private async remember(): Promise<void> {
    try {
      const isWanted = await this.settingsSvc.local(this.settingsSvc.RECENTLY_ADDDED_ON_QC);
      if (isWanted) this.events.publish('recent:beer', { bid: this.params.beer.bid });
    } catch (error) {
      this.qv.logError(error);
    }
  }

  private async addSharing(): Promise<void> {
    const { CHECKINS_TO_FACEBOOK, CHECKINS_TO_TWITTER, CHECKINS_TO_SWARM } = this.settingsSvc;
    // The values are matched by position, so the names on the left must keep the order of the
    // keys.
    const [facebook, twitter, swarm] = await this.settingsSvc.localMulti(CHECKINS_TO_FACEBOOK, CHECKINS_TO_TWITTER, CHECKINS_TO_SWARM);
    this.checkinData.facebook = onOff(facebook);
    this.checkinData.twitter = onOff(twitter);
    // Sharing to Swarm needs a place, so the setting counts only when a venue is selected.
    if (this.selectedVenue) this.checkinData.foursquare = onOff(swarm);
  }

  private async findVenues(): Promise<Venue[]> {
    const here = await this.geolocationSvc.whenLocated();
    // Without a position there is nothing to search around, and an empty list is a normal result
    // rather than an error.
    if (!here) return [];
    // Done before the venue lookup, so the check-in keeps its coordinates even if that lookup
    // fails.
    Object.assign(this.checkinData, { geolat: here.latitude, geolng: here.longitude });
    // The second lookup runs only if the first gives null or undefined. An empty array from the
    // first is accepted as it is.
    const found = (await this.venueSvc.lastNearby()) ?? (await this.venueSvc.offerNearby(here.latitude, here.longitude));
    return recentFirst(found);
  }

  private async loadRating(): Promise<void> {
    const { beer } = this.params;
    // The id lets the reply follow a bell that is tapped meanwhile.
    const reply = await upToDate(async () => ({ bid: beer.bid, ...(await this.beerSvc.userBeerRating(beer.bid)) }));
    // Written to the beer object from the parameters itself, so whatever shares that object sees
    // the new status too.
    beer.subscribe_status = reply.subscribe_status;
    // The reply may arrive after the user has rated. A chosen 4 then stays 4 although the reply
    // says 3.5, and `??` keeps a chosen 0 as well. Without a choice the earlier 3.5 is taken.
    this.checkinData.rating = this.chosenRating ?? reply.rating_score;
  }

  private async detectScreenReader(): Promise<void> {
    // The flag stays false until the answer is there, and also if the check fails.
    this.isScreenReaderRunning = await this.screenReader.isOn();
  }
}
