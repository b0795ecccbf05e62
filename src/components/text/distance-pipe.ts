import { Pipe, PipeTransform, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { SettingsService } from '../../core/settings/settings-service';

/** A distance with the user's unit, in which it is already: `venue.distance | distance: 'abbr' | async`. */
@Pipe({ name: 'distance' })
export class DistancePipe implements PipeTransform {
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  async transform(value: number | string, style: 'abbr' | 'full' = 'full'): Promise<string> {
    const number = parseFloat(String(value));
    const isMetric = await this.isMetric();
    const word = isMetric ? 'kilometer' : 'mile';
    if (number === 0) return `< 1 ${word}`;
    if (style === 'abbr') return `${value} ${isMetric ? 'km' : 'mi'}`;
    return `${value} ${word}${number === 1 ? '' : 's'}`;
  }

  private async isMetric(): Promise<boolean> {
    try {
      return (await this.settingsSvc.local(this.settingsSvc.DISTANCE_PREF)) === 'km';
    } catch (error) {
      this.qv.logError(error);
      return false;
    }
  }
}
