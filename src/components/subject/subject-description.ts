import { AfterViewInit, Component, DestroyRef, ElementRef, Input, inject, signal, viewChild } from '@angular/core';
import { TrackClick } from '../controls/track-click';
import { MoreArrow } from '../rows/more-arrow';

/** The first three lines of a description, with "More" if there are others. */
@Component({
  selector: 'subject-description',
  imports: [MoreArrow, TrackClick],
  template: `
    <p #text class="said" tabindex="-1" [class.clamped]="!showMore"><ng-content /></p>
    @if (isDescriptionOverflowed() && !showMore) {
      <button type="button" class="inl link hit" [qvTrack]="track" (click)="showMore = true; text.focus({ preventScroll: true })">
        More <more-arrow class="down" />
      </button>
    }
  `,
})
export class SubjectDescription implements AfterViewInit {
  /** The analytics event of "More". */
  @Input() track?: string;
  private readonly text = viewChild.required<ElementRef<HTMLElement>>('text');

  protected showMore = false;
  protected readonly isDescriptionOverflowed = signal(false);
  // Observed, not measured once: a page has no size until it is shown.
  private readonly observer = new ResizeObserver(([{ target }]) =>
    this.isDescriptionOverflowed.set(target.scrollHeight > target.clientHeight + 1),
  );

  constructor() {
    inject(DestroyRef).onDestroy(() => this.observer.disconnect());
  }

  ngAfterViewInit(): void {
    this.observer.observe(this.text().nativeElement);
  }
}
