/*
 * Turns the result of a check-in into a stack of cards: one for all list removals, one for each
 * promotion and one for each badge. ngOnInit copies them from params into three arrays, which the
 * template renders. A swipe and a card's own buttons lead to the same close method, which replaces
 * its array and then lets leaveWithLastCard see whether anything is left.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { BadgeCard } from '../../components/badges/badge-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { darkenStatusBar } from '../../components/photos/dark-status-bar';
import { ListRemoveOption, NewBadge, NewCheckin, Promotion } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { ListRemovalCard, removalRows } from './list-removal-card';
import { PromotionCard } from './promotion-card';
import { SwipeAway } from './swipe-away';

/** The cards for what a check-in has earned. The modal closes with the last card. */
@Component({
  selector: 'page-cheers',
  imports: [PAGE_FRAME, BadgeCard, ListRemovalCard, PromotionCard, SwipeAway],
  template: `
    <h1 class="sr-only">Cheers</h1>
    <ion-content
      ><div class="all-cards">
        @if (listOptions.length) {
          <swipe-away (away)="closeListCard()"><list-removal-card [rows]="listOptions" (dismissed)="closeListCard()" /></swipe-away>
        }
        @for (promotion of promotions; track promotion) {
          <swipe-away (away)="closePromotionCard(promotion)">
            <promotion-card [promotion]="promotion" (dismissed)="closePromotionCard(promotion)" />
          </swipe-away>
        }
        @for (badge of badges; track badge) {
          <swipe-away (away)="closeBadgeCard(badge)">
            <section class="card" [class.night]="badge === firstBadge">
              <button type="button" class="ib dismiss" aria-label="close" (click)="closeBadgeCard(badge)">
                <qv-icon class="i" name="close" />
              </button>
              @if (badge.is_local_badge) {
                <p class="lab">You Unlocked a Local Badge From</p>
                <p class="inl">{{ badge.venue_name }} <img class="i i16" src="assets/icons/verified.png" alt="verified" /></p>
              } @else {
                <p class="lab">You Unlocked a Badge</p>
              }
              <badge-card [badge]="badge" [showCreateDate]="false" [showProgress]="false" />
            </section>
          </swipe-away>
        }
        <button type="button" class="btn main" (click)="closeAllCards()">Close All Cards</button>
      </div></ion-content
    >
  `,
  styleUrl: './cheers-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CheersPage implements OnInit {
  @Input() params!: { checkin: NewCheckin };

  private readonly stack = inject(PageStack);

  protected listOptions: ListRemoveOption[] = [];
  protected promotions: Promotion[] = [];
  protected badges: NewBadge[] = [];
  /** Does not change when its card is closed, so that the next card keeps its style. */
  protected firstBadge?: NewBadge;

  constructor() {
    darkenStatusBar();
  }

  /**
   * List options and promotions may be missing and then count as empty. The badges are read
   * without a fallback, so the check-in must carry that object even when nothing was unlocked.
   */
  ngOnInit(): void {
    const { list_remove_options, promotions, badges } = this.params.checkin;
    this.listOptions = removalRows(list_remove_options?.items ?? []);
    this.promotions = promotions?.items ?? [];
    this.badges = badges.items;
    this.firstBadge = this.badges[0];
  }

  /**
   * Covers a check-in without any cards, where no close method would ever run. Waiting until the
   * page has entered means that the modal is open before it is told to close.
   */
  ionViewDidEnter(): void {
    this.leaveWithLastCard();
  }

  /**
   * All rows share one card, so closing it drops them together, whether or not the update was
   * confirmed.
   */
  protected closeListCard(): void {
    this.listOptions = [];
    this.leaveWithLastCard();
  }

  /** The same offer may have come twice. */
  protected closePromotionCard(closed: Promotion): void {
    // Identity handles offers without a name, which must not match each other. With two offers
    // named 'A' and two unnamed ones, closing an 'A' removes both of that name, while closing an
    // unnamed one removes only itself.
    const isSame = (other: Promotion) => other === closed || (!!closed.promo_name && other.promo_name === closed.promo_name);
    this.promotions = this.promotions.filter(promotion => !isSame(promotion));
    this.leaveWithLastCard();
  }

  /**
   * Compares ids rather than objects, so entries that repeat the same badge leave together.
   */
  protected closeBadgeCard({ badge_id }: NewBadge): void {
    this.badges = this.badges.filter(badge => badge.badge_id !== badge_id);
    this.leaveWithLastCard();
  }

  protected closeAllCards(): void {
    // The three fields now share one empty array. That works because the close methods assign new
    // arrays and never change one in place.
    this.listOptions = this.promotions = this.badges = [];
    this.leaveWithLastCard();
  }

  /**
   * With one promotion and two different badges left, the first two closings do nothing here and
   * the third closes the modal.
   */
  private leaveWithLastCard(): void {
    if (!this.listOptions.length && !this.promotions.length && !this.badges.length) void this.stack.closeModal();
  }
}
