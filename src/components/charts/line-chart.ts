import { Component, Input, OnChanges } from '@angular/core';
import { ChartPicker, ChartPoint, slotCentre } from './chart-picker';

export interface Series {
  name: string;
  color: string;
  /** One count for each label. */
  values: number[];
}

/** Round whole values for at most five grid lines, from 0 to at least the highest count. */
export function levels(highest: number): number[] {
  const least = Math.max(1, highest / 4);
  const magnitude = 10 ** Math.floor(Math.log10(least));
  const step = [1, 2, 5, 10].map(factor => factor * magnitude).find(size => size >= least)!;
  return Array.from({ length: Math.max(1, Math.ceil(highest / step)) + 1 }, (_, index) => index * step);
}

/** Counts over time as lines. Everything is placed in percent, so nothing has to be measured. */
@Component({
  selector: 'line-chart',
  imports: [ChartPicker],
  host: { '[style.--digits]': 'digits' },
  template: `
    <div class="plot">
      <svg aria-hidden="true">
        @for (level of levels; track level) {
          <svg [attr.y]="y(level) + '%'">
            <line x2="100%" [class.base]="$first" />
            <text x="-8" y="4">{{ level }}</text>
          </svg>
        }
        @for (text of labels; track $index) {
          @if ($index % labelStep === 0) {
            <svg y="100%" [attr.x]="x($index) + '%'" [class.between]="($index / labelStep) % 2">
              <text class="label" transform="translate(4 9) rotate(-70)">{{ text }}</text>
            </svg>
          }
        }
        <svg viewBox="0 0 100 100" preserveAspectRatio="none">
          @for (line of series; track line.name) {
            <polyline [style.stroke]="line.color" [attr.points]="paths[$index]" />
          }
        </svg>
        @let picked = picker.picked;
        @if (picked !== undefined && picked < labels.length) {
          @for (line of series; track line.name) {
            <circle r="4" [style.fill]="line.color" [attr.cx]="x(picked) + '%'" [attr.cy]="y(line.values[picked]) + '%'" />
          }
        }
      </svg>
      <chart-picker #picker [hidden]="!points.length" [label]="label" [points]="points" />
    </div>
  `,
  styleUrl: './line-chart.css',
})
export class LineChart implements OnChanges {
  /** What the chart shows, for screen readers. */
  @Input({ required: true }) label!: string;
  @Input({ required: true }) labels!: string[];
  @Input({ required: true }) series!: Series[];
  /** Only every n-th label is drawn, starting with the first. A whole number. */
  @Input() labelStep = 1;

  protected levels: number[] = [];
  /** Of the highest level. */
  protected digits = 1;
  protected paths: string[] = [];
  protected points: ChartPoint[] = [];

  ngOnChanges(): void {
    this.levels = levels(Math.max(0, ...this.series.flatMap(({ values }) => values)));
    this.digits = String(this.levels.at(-1)).length;
    this.paths = this.series.map(({ values }) => values.map((value, index) => `${this.x(index)},${this.y(value)}`).join(' '));
    this.points = this.labels.map((title, index) => ({ title, lines: this.series.map(({ name, values }) => `${name}: ${values[index]}`) }));
  }

  protected x(index: number): number {
    return slotCentre(index, this.labels.length);
  }

  protected y(value: number): number {
    return 100 - (value / this.levels.at(-1)!) * 100;
  }
}
