/*
 * Offers a check-in at the venue shown, by a tap anywhere on the card. The steps run strictly one
 * after the other: suggested beers are loaded, a search modal opens with them, and the chosen beer
 * goes into the check-in form together with the venue. Each step needs the result of the one
 * before, and a missing result ends the sequence without opening the next modal.
 */
import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { ApiService } from '../../core/api/api-service';
import { VenueService } from '../../core/data/venue-service';
import { Venue } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { Icon } from '../../theme/icon';

/** Offers a check-in at the venue: first the choice of a beer, then the form. */
@Component({
  selector: 'check-in-card',
  imports: [Icon, TrackClick],
  // The button's clicks arrive here too, so the keyboard needs no second control.
  host: { class: 'card', '(click)': 'checkInHere()' },
  template: `
    <div class="row tap offer">
      <qv-icon class="i" name="tab-activity" />
      <h2 class="t">Are you here?</h2>
      <button type="button" class="btn main" qvTrack="Venue:CheckIn">Check-In</button>
    </div>
  `,
})
export class CheckInCard {
  @Input({ required: true }) venue!: Venue;

  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly venueSvc = inject(VenueService);

  protected async checkInHere(): Promise<void> {
    this.qv.trackEventView('VenuePage:checkinInHere');
    const beers = await this.qv.attempt(() => this.venueSvc.suggestedBeers(this.venue.venue_id), 'Could not load venue details.');
    // An empty list of suggestions is still truthy, so the search opens and the user can look for
    // a beer there. Only a request without a result stops here.
    if (!beers) return;
    const choice = await this.overlays.modal('BeerSearchPage', { searchResults: { beers, homebrews: [] }, searchType: 'beer' });
    // Covers both a modal closed without data and data without a beer.
    if (!choice?.item) return;
    this.qv.trackEventView('checkinViaVenuePage');
    // The venue is handed over so that the form does not have to ask for it.
    await this.overlays.modal('CheckinPage', { beer: choice.item, fromMenu: true, menuMeta: { venue: this.venue }, is_rec: false });
  }
}
