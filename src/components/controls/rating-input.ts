import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { IonRange } from '@ionic/angular/ion-range';
import { HapticService } from '../../core/phone/haptic-service';

/** Rates a beer in quarters from 0, no rating, to 5. */
@Component({
  selector: 'rating-input',
  imports: [IonRange],
  template: `
    <div class="head">
      <h2>{{ heading }}</h2>
      <span class="score" aria-hidden="true">{{ rating ? rating.toFixed(2) : 'Not Rated' }}</span>
    </div>
    @if (isScreenReaderRunning) {
      <div class="values" role="radiogroup" [attr.aria-label]="heading">
        @for (value of values; track value) {
          <input
            type="radio"
            name="rating"
            [attr.aria-label]="value || 'No rating'"
            [checked]="value === rating"
            (change)="ratingChange.emit(value)"
          />
        }
      </div>
    } @else {
      <ion-range
        class="pour"
        [attr.aria-label]="heading"
        [min]="0"
        [max]="5"
        [step]="0.25"
        [snaps]="true"
        [ticks]="false"
        [value]="rating"
        (ionInput)="slide($event.detail.value)"
      />
    }
  `,
})
export class RatingInput {
  private readonly hap = inject(HapticService);

  @Input() heading = 'Rating';
  @Input() rating = 0;
  /** Shows one button for each value, since a slider is hard to set with a screen reader. */
  @Input() isScreenReaderRunning = false;
  @Output() readonly ratingChange = new EventEmitter<number>();

  protected readonly values = Array.from({ length: 21 }, (_, quarters) => quarters / 4);

  protected slide(value: unknown): void {
    this.hap.haptic();
    this.ratingChange.emit(value as number);
  }
}
