import { AfterViewChecked, Component, DoCheck, ElementRef, Input, NgZone, OnDestroy, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import type { PagedList } from '../../core/lists/paged-list';
import type { Checkin, Id } from '../../core/records';
import { CheckinContent } from './checkin-content';

/** How far outside the viewport cards are rendered while the feed scrolls, so that their pictures have loaded when they scroll in. */
const AHEAD_PX = 900;
/** The same while it rests: most flicks then meet cards that are ready. */
const RESTING_AHEAD_PX = 2500;
/** How far outside it they are removed again. The difference keeps a small scroll back and forth from rendering anything. */
const KEPT_PX = 3500;
/** After how long without a scroll the feed rests. */
const REST_MS = 250;
/** A new feed rests only then: until its first pictures have come, further cards would delay them. */
const FIRST_REST_MS = 1500;
/** The height of a card that has not been measured yet. */
const CARD_PX = 440;

/**
 * The column of check-in cards. The page loads and pages the list. Only the cards near the viewport exist, however long the list is: empty
 * space of their height stands in for the others. The first card is rendered at once, the others one per frame.
 */
@Component({
  selector: 'checkin-feed',
  imports: [CheckinContent],
  template: `
    <div class="space" [style.height.px]="heightOf(0, start)"></div>
    @for (checkin of shown; track checkin.checkin_id) {
      <div class="card checkin-card"><checkin-content [checkin]="checkin" /></div>
    }
    <div class="space" [style.height.px]="heightOf(end, items.length)"></div>
  `,
})
export class CheckinFeed implements OnInit, DoCheck, AfterViewChecked, OnDestroy {
  @Input({ required: true }) checkins!: Checkin[] | PagedList<Checkin>;

  private readonly host: HTMLElement = inject(ElementRef).nativeElement;
  private readonly content = inject(IonContent);
  private readonly zone = inject(NgZone);

  /** The check-ins from index `start` up to `end`, whose cards exist. */
  protected shown: Checkin[] = [];
  protected start = 0;
  protected end = 1;

  private readonly heights = new Map<Id, number>();
  private readonly resized = new ResizeObserver(() => this.schedule());
  private scroller?: HTMLElement;
  /** Nothing has to be done while the scroll position stays between these two. */
  private calm = [-Infinity, Infinity];
  private isScheduled = false;
  private lastScroll = -Infinity;
  private restTimer?: number;
  private isDestroyed = false;
  /** A visible card and its place on the screen, while cards above it change. */
  private held?: { card: Element; top: number };

  async ngOnInit(): Promise<void> {
    const scroller = await this.content.getScrollElement();
    if (this.isDestroyed) return;
    this.scroller = scroller;
    this.zone.runOutsideAngular(() => scroller.addEventListener('scroll', this.onScroll, { passive: true }));
    this.resized.observe(this.host);
    this.restTimer = window.setTimeout(this.onRest, FIRST_REST_MS);
  }

  ngDoCheck(): void {
    if (this.shown.some((checkin, index) => checkin !== this.items[this.start + index])) {
      this.hold();
      const index = this.items.findIndex(({ checkin_id }) => checkin_id === this.shown[0].checkin_id);
      if ((this.start || this.held) && index >= 0) this.move(index, index + this.end - this.start);
    }
    this.move(this.start, this.end);
  }

  ngAfterViewChecked(): void {
    this.release();
  }

  ngOnDestroy(): void {
    this.isDestroyed = true;
    this.resized.disconnect();
    clearTimeout(this.restTimer);
    this.scroller?.removeEventListener('scroll', this.onScroll);
  }

  protected get items(): Checkin[] {
    return Array.isArray(this.checkins) ? this.checkins : this.checkins.items;
  }

  protected heightOf(start: number, end: number): number {
    let height = 0;
    for (const { checkin_id } of this.items.slice(start, end)) height += this.heights.get(checkin_id) ?? CARD_PX;
    return height;
  }

  private readonly onScroll = (): void => {
    const { scrollTop } = this.scroller!;
    this.lastScroll = performance.now();
    this.restTimer ??= window.setTimeout(this.onRest, REST_MS);
    if (scrollTop < this.calm[0] || scrollTop > this.calm[1]) this.schedule();
  };

  private readonly onRest = (): void => {
    const wait = this.lastScroll + REST_MS - performance.now();
    this.restTimer = wait > 0 ? window.setTimeout(this.onRest, wait) : undefined;
    if (wait <= 0) this.schedule();
  };

  private readonly schedule = (): void => {
    if (this.isScheduled) return;
    this.isScheduled = true;
    // Run after the frame is painted: work inside it would delay the cards that are already there.
    requestAnimationFrame(() => setTimeout(() => this.update()));
  };

  /** Renders one more card if one is missing near the viewport (or all that are missing in it), and removes those that are far away. */
  private update(): void {
    this.isScheduled = false;
    if (this.isDestroyed || !this.host.offsetHeight || !this.shown.length) return;
    const view = this.scroller!.getBoundingClientRect();
    const edges = this.measure();
    const above = view.top - edges[0];
    const below = edges.at(-1)! - view.bottom;
    const ahead = this.restTimer ? AHEAD_PX : RESTING_AHEAD_PX;
    let { start, end } = this;
    if (above < -view.height - AHEAD_PX || below < -view.height - AHEAD_PX) {
      start = this.indexAt(view.top);
      end = this.indexAt(view.bottom) + 1;
    } else {
      while (view.top - edges[start - this.start + 1] > KEPT_PX) start++;
      while (edges[end - this.start - 1] - view.bottom > KEPT_PX) end--;
      const isMissingAbove = start > 0 && above < ahead;
      const isMissingBelow = end < this.items.length && below < ahead;
      const hasGap = above < 0 || below < 0;
      const [first, last] = hasGap ? [this.indexAt(view.top), this.indexAt(view.bottom)] : [start, end];
      if (isMissingAbove && (!isMissingBelow || above < below)) start = Math.min(start - 1, first);
      else if (isMissingBelow) end = Math.max(end, last) + 1;
    }
    if (start === this.start && end === this.end) {
      const { scrollTop } = this.scroller!;
      this.calm = [start ? scrollTop - above + AHEAD_PX : -Infinity, end < this.items.length ? scrollTop + below - AHEAD_PX : Infinity];
      return;
    }
    // Leaving the zone detects the changes.
    this.zone.run(() => {
      if (start < this.start) this.hold();
      this.move(start, end);
    });
    this.schedule();
  }

  private move(start: number, end: number): void {
    this.start = Math.max(0, Math.min(start, this.items.length - 1));
    this.end = Math.min(Math.max(end, this.start + 1), this.items.length);
    this.shown = this.items.slice(this.start, this.end);
  }

  /** Notes the heights of the cards, and returns their upper edges and the lower edge of the last. */
  private measure(): number[] {
    const edges = Array.from(this.host.children, child => child.getBoundingClientRect().top).slice(1);
    this.shown.forEach(({ checkin_id }, index) => this.heights.set(checkin_id, edges[index + 1] - edges[index]));
    return edges;
  }

  private indexAt(y: number): number {
    let edge = this.host.getBoundingClientRect().top;
    const index = this.items.findIndex(({ checkin_id }) => (edge += this.heights.get(checkin_id) ?? CARD_PX) > y);
    return index < 0 ? this.items.length - 1 : index;
  }

  /** The reader's place stays when cards above it change their height. While the top of the feed is in view, new cards push the others down. */
  private hold(): void {
    const top = this.scroller?.getBoundingClientRect().top ?? 0;
    if (!this.scroller || this.host.getBoundingClientRect().top >= top) return;
    const card = Array.from(this.host.children).find(child => child.matches('.checkin-card') && child.getBoundingClientRect().bottom > top);
    this.held = card && { card, top: card.getBoundingClientRect().top };
  }

  private release(): void {
    if (!this.held) return;
    const { card, top } = this.held;
    this.held = undefined;
    const shift = card.isConnected ? card.getBoundingClientRect().top - top : 0;
    if (Math.abs(shift) >= 1) this.scroller!.scrollTop += shift;
  }
}
