import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { SettingsService } from '../../core/settings/settings-service';
import type { Coordinates } from '../../platform/position';

/** Gets the phone's position, and tells the user what prevents it. */
@Injectable()
export class LocationAccess {
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  position(failure: string): Promise<Coordinates | undefined> {
    const whenDisabled = 'We could not get your location. Please make sure you have enabled location in your settings.';
    return this.geolocationSvc.locate(failure, { whenDisabled, withOverlay: true });
  }

  /** Turns location on in the app and requests the system permission. Returns whether the position can be read now. */
  async allow(): Promise<boolean> {
    try {
      await this.settingsSvc.local(this.settingsSvc.ENABLE_LOCATION, true);
      const answer = await this.geolocationSvc.requestAccess();
      if (answer === 'refused') this.geolocationSvc.explainRefusal();
      return answer === 'allowed';
    } catch (error) {
      this.qv.logError(error);
      void this.qv.displayError('We were not able to enable Location. Please try again.', 'Warning');
      return false;
    }
  }
}
