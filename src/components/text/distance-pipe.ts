import { Pipe, PipeTransform, inject } from '@angular/core';
import { Formats } from '../../core/settings/formats';

/** Adds the user's unit to a distance, without converting it: `venue.distance | distance: 'abbr'`. */
@Pipe({ name: 'distance', pure: false })
export class DistancePipe implements PipeTransform {
  private readonly formats = inject(Formats);

  transform(value: number | string, style: 'abbr' | 'full' = 'full'): string {
    const number = parseFloat(String(value));
    const isMetric = this.formats.unit() === 'km';
    const word = isMetric ? 'kilometer' : 'mile';
    if (number === 0) return `< 1 ${word}`;
    if (style === 'abbr') return `${value} ${isMetric ? 'km' : 'mi'}`;
    return `${value} ${word}${number === 1 ? '' : 's'}`;
  }
}

/** A distance as the server measured it, to one decimal and with the user's unit: "2.5 miles". */
@Pipe({ name: 'roundedDistance', pure: false })
export class RoundedDistancePipe extends DistancePipe implements PipeTransform {
  override transform(value: number | string = 0): string {
    return super.transform(Math.round(Number(value) * 10) / 10);
  }
}
