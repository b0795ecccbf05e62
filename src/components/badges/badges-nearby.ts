import { inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { type Loader, loader } from '../../core/lists/loader';
import { GeolocationService } from '../../core/phone/geolocation-service';
import type { Badge } from '../../core/records';
import { onUnitChange } from '../../core/settings/formats';
import { SettingsService } from '../../core/settings/settings-service';

/**
 * The local badges around the user, as an extra on a page about other badges: without a position or after a failure the former ones
 * stay, and nobody is told. Create it in a field initializer.
 */
export class BadgesNearby {
  /** The radius of the last search. */
  radius = 20;
  readonly found: Loader<Badge[]>;

  private readonly geolocationSvc = inject(GeolocationService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly userSvc = inject(UserService);

  constructor() {
    const qv = inject(ApiService);
    this.found = loader(
      () => this.search(),
      error => qv.logError(error),
    );
    onUnitChange(() => void (this.found.value && this.found.load()));
  }

  private async search(): Promise<Badge[] | undefined> {
    const coords = await this.geolocationSvc.locateSilently();
    if (!coords?.latitude || !coords.longitude) return this.found.value;
    const { DISTANCE_PREF, LOCAL_BADGE_RADIUS } = this.settingsSvc;
    const [unit, radius] = await this.settingsSvc.localMulti(DISTANCE_PREF, LOCAL_BADGE_RADIUS);
    this.radius = radius;
    return (await this.userSvc.nearbyLocalBadges(coords.latitude, coords.longitude, unit, radius)).badges;
  }
}
