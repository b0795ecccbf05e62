/*
 * Supplies the card of a check-in with its accessible label, its photo class and the taps that
 * lead to other pages. The getters read the record anew at each change detection, so a change made
 * in the shared object shows up at the next one. The navigation handlers stop their event first,
 * then push a page with the venue, the check-in or just the id of an event.
 */
import { Component, Input, inject } from '@angular/core';
import { isOfFriend, present } from '../../core/data/checkin-data';
import { HapticService } from '../../core/phone/haptic-service';
import type { Event as BeerEvent, Checkin, Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { EarnedBadge } from '../badges/earned-badge';
import { FriendsSummaryRow } from '../people/friends-summary-row';
import { MoreArrow } from '../rows/more-arrow';
import { RelativeTimePipe } from '../text/date-pipes';
import { CheckinAuthor } from './checkin-author';
import { CheckinBeer } from './checkin-beer';
import { CheckinButtons } from './checkin-buttons';
import { CheckinNotes } from './checkin-notes';
import { Toasted, displayFullName } from './toasted';
import { WrittenComment } from './written-comment';

/**
 * Lives outside the class so that the cards of all feeds count on together: the first gets card-1,
 * the next card-2, and no two share an id.
 */
let count = 0;

/** The body of a check-in card. The record is shared by reference, not copied. A feed holds hundreds of cards: keep the markup light. */
@Component({
  selector: 'checkin-content',
  imports: [
    CheckinAuthor,
    CheckinBeer,
    CheckinButtons,
    CheckinNotes,
    EarnedBadge,
    FriendsSummaryRow,
    MoreArrow,
    RelativeTimePipe,
    Toasted,
    WrittenComment,
  ],
  host: { class: 'ci', role: 'article', '[id]': 'id', '[attr.aria-label]': 'name', '[class.photo]': 'photo' },
  templateUrl: './checkin-content.html',
})
export class CheckinContent {
  private readonly hap = inject(HapticService);
  private readonly stack = inject(PageStack);

  @Input({ required: true }) checkin!: Checkin;

  protected readonly id = `card-${++count}`;
  protected readonly isOfFriend = isOfFriend;
  protected readonly present = present;

  /** Some responses omit fields of the check-in. */
  protected get shown(): Partial<Checkin> {
    return this.checkin;
  }

  /** Who drank what. */
  protected get name(): string {
    const { user, beer } = this.shown;
    // Drops whichever part is absent, so no stray comma is left: a record without a user and with
    // the beer Stout gives just Stout, and one with neither gives an empty label.
    return [user && displayFullName(user), beer?.beer_name].filter(Boolean).join(', ');
  }

  protected get photo(): string | undefined {
    // Undefined when there is no media or its list is empty, which also leaves the photo class off
    // the host.
    return this.shown.media?.items[0]?.photo.photo_img_md;
  }

  protected viewVenuePage(event: Event, venue: Venue): void {
    event.stopPropagation();
    void this.stack.push('VenuePage', { venue });
  }

  protected viewEventPage(event: Event, { event_id }: Pick<BeerEvent, 'event_id'>): void {
    event.stopPropagation();
    void this.stack.push('EventDetailPage', { event_id });
  }

  protected viewCheckinDetail(event: Event): void {
    event.stopPropagation();
    void this.stack.push('CheckinDetailPage', { checkin: this.checkin });
  }

  protected comment(event: Event): void {
    event.stopPropagation();
    this.hap.haptic();
    void this.stack.push('CheckinDetailPage', { checkin: this.checkin, focusComment: true });
  }
}
