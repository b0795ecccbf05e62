import { Component, ElementRef, Input, OnChanges, inject } from '@angular/core';

/** What the tooltip says about one point of a chart. */
export interface ChartPoint {
  title: string;
  lines: string[];
}

/**
 * An overlay for a chart whose points are centred in equal slots: shows the values of the touched point. A hidden range input offers the
 * same to keyboards and screen readers.
 */
@Component({
  selector: 'chart-picker',
  host: {
    '(pointerdown)': 'pickAt($event)',
    '(pointermove)': 'pickAt($event)',
    // The touch turned out to be a scroll.
    '(pointercancel)': 'picked = undefined',
    '(mouseleave)': 'picked = undefined',
    '(document:pointerdown)': 'hideIfOutside($event)',
  },
  template: `
    <input
      #input
      type="range"
      min="0"
      [max]="points.length - 1"
      [value]="picked ?? 0"
      [attr.aria-label]="label"
      [attr.aria-valuetext]="valueText"
      (focus)="picked = picked ?? 0"
      (input)="picked = input.valueAsNumber"
      (blur)="picked = undefined"
    />
    @if (picked !== undefined) {
      <div
        class="tooltip"
        aria-hidden="true"
        [class.before]="picked >= points.length / 2"
        [style.left.%]="slotCentre(picked, points.length)"
      >
        <b>{{ points[picked].title }}</b>
        @for (line of points[picked].lines; track $index) {
          <span>{{ line }}</span>
        }
      </div>
    }
  `,
  styleUrl: './chart-picker.css',
})
export class ChartPicker implements OnChanges {
  @Input({ required: true }) points!: ChartPoint[];
  @Input({ required: true }) label!: string;

  picked?: number;

  protected readonly slotCentre = slotCentre;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected get valueText(): string {
    const point = this.points.at(this.picked ?? 0);
    return point ? [point.title, ...point.lines].join(', ') : '';
  }

  ngOnChanges(): void {
    if (this.picked !== undefined && this.picked >= this.points.length) this.picked = undefined;
  }

  /** After a touch the tooltip stays, so that it can be read, until something else is touched. */
  protected hideIfOutside({ target }: PointerEvent): void {
    if (target !== this.host) this.picked = undefined;
  }

  protected pickAt({ clientX }: PointerEvent): void {
    const { left, width } = this.host.getBoundingClientRect();
    const slot = Math.floor(((clientX - left) / width) * this.points.length);
    this.picked = Math.max(0, Math.min(this.points.length - 1, slot));
  }
}

/** In percent of the chart's width. */
export const slotCentre = (index: number, slots: number): number => ((index + 0.5) / slots) * 100;
