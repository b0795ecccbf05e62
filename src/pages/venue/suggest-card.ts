/*
 * Lets the user ask for a notice once a venue is verified. A tap switches the card to its
 * confirmation at once, then the position is looked up and the request sent with or without it. If
 * sending fails, the card goes back to its question and the error is shown, so the user can try
 * again.
 */
import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { ApiService } from '../../core/api/api-service';
import { VenueService } from '../../core/data/venue-service';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { Id } from '../../core/records';
import type { Coordinates } from '../../platform/position';

/** Lets the user ask to be told when the venue gets verified. */
@Component({
  selector: 'suggest-card',
  imports: [TrackClick],
  host: { class: 'card' },
  template: `
    <div class="row offer">
      <p class="t" aria-live="polite">
        {{ suggestedComplete ? "We'll notify you when they're verified!" : 'Want to know when this venue gets verified?' }}
      </p>
      @if (!suggestedComplete) {
        <button type="button" class="btn line" aria-label="suggest venue" qvTrack="Venue:SuggestVenue" (click)="suggestVenue()">
          Notify Me
        </button>
      }
    </div>
  `,
})
export class SuggestCard {
  @Input({ required: true }) venueId!: Id;

  private readonly geolocationSvc = inject(GeolocationService);
  private readonly qv = inject(ApiService);
  private readonly venueSvc = inject(VenueService);

  protected suggestedComplete = false;

  protected async suggestVenue(): Promise<void> {
    // Set before anything is awaited. This removes the button from the card, so a second tap
    // during the position lookup cannot send the suggestion twice.
    this.suggestedComplete = true;
    const here = await this.position();
    try {
      // Without a position both coordinates are undefined, and the request is made all the same.
      await this.venueSvc.suggestVerifiedVenue(this.venueId, here?.latitude, here?.longitude);
    } catch (error) {
      // Brings the button back, as the confirmation no longer holds.
      this.suggestedComplete = false;
      this.qv.handleError(error, 'Could not send your suggestion.');
    }
  }

  /** The suggestion is sent without a position too. */
  private async position(): Promise<Coordinates | undefined> {
    try {
      return await this.geolocationSvc.getCurrentPosition();
    } catch (error) {
      // Only errors that carry a code are passed to the position service, and its handling is not
      // awaited, so it does not hold up the suggestion. Others just count as no position.
      if ((error as { code?: unknown } | undefined)?.code) void this.geolocationSvc.handleError(error);
      return undefined;
    }
  }
}
