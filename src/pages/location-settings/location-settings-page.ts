/*
 * Binds three preferences of the phone to rows and offers a check that walks through what a
 * position needs. The rows read `prefs.values` and write through `prefs`; switching the location
 * on also asks for access, and a refusal switches the row off again. The check is separate from
 * the rows: `findPosition` goes through the stored setting, the device's permission and the
 * position in that order, and gives either coordinates, which open a map, or a sentence to
 * display.
 */
import { Component, computed, inject } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { Formats } from '../../core/settings/formats';
import { PhonePreferences } from '../../core/settings/phone-preferences';
import { SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';
import { Platform } from '../../platform/platform';
import { type Coordinates, Position } from '../../platform/position';

/**
 * Plain numbers without a unit: the same 10 is labelled as 10 miles or 10 km, depending on the
 * unit in `Formats`.
 */
const DISTANCES = [1, 5, 10, 15, 25, 30, 50, 100];

/** Whether and how the app uses the phone's position, how far it looks for a beer, and a check of the position. */
@Component({
  selector: 'page-location-settings',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" iosText="Account" />
        <ion-title>Locations</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section [heading]="'location' | translate" [text]="'enabling_location_message' | translate">
        <switch-row [checked]="prefs.values.useLocation ?? true" (checkedChange)="saveLocation($event)">{{
          'enable_location' | translate
        }}</switch-row>
        @if (platform.isAndroid) {
          <p class="cardsub s2">{{ 'enabling_enhanced_location_message' | translate }}</p>
          <switch-row [checked]="prefs.values.useEnhancedLocation ?? true" (checkedChange)="prefs.save('useEnhancedLocation', $event)">
            {{ 'enable_enhanced_location' | translate }}
          </switch-row>
        }
      </settings-section>
      <settings-section [heading]="'find_beer_distance' | translate" [text]="('select_default_scan_distance' | translate) + ':'">
        @let distance = prefs.values.findBeerDistance;
        <button
          choice-row
          [label]="'distance' | translate"
          [options]="distanceOptions()"
          [value]="distance"
          [valueText]="distance === undefined ? undefined : withUnit(distance)"
          (valueChange)="prefs.save('findBeerDistance', $event)"
        ></button>
      </settings-section>
      <settings-section>
        <button action-row (click)="troubleshootLocations()">Troubleshoot Locations</button>
      </settings-section>
    </ion-content>
  `,
})
export class LocationSettingsPage {
  protected readonly platform = inject(Platform);
  private readonly formats = inject(Formats);
  private readonly geolocationSvc = inject(GeolocationService);
  private readonly overlays = inject(Overlays);
  private readonly position = inject(Position);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  /**
   * Names the page's values after the settings keys that hold them. A value can be undefined, as
   * before `load` has finished; the template then shows both switches as on and the distance
   * without a text.
   */
  protected readonly prefs = new PhonePreferences(keys => ({
    useLocation: keys.ENABLE_LOCATION,
    useEnhancedLocation: keys.ENABLE_ENHANCED_LOCATION,
    findBeerDistance: keys.FIND_BEER_DISTANCE,
  }));
  protected readonly distanceOptions = computed(() => DISTANCES.map(value => ({ value, text: this.withUnit(value) })));

  constructor() {
    trackPageViews('LocationSettingsPage');
    void this.prefs.load();
  }

  /**
   * Any unit other than 'm' is labelled as km. In miles, 1 gives "1 mile" and 5 gives "5 miles";
   * `Number` lets a value that is held as the text "1" get the singular too.
   */
  protected withUnit(distance: number): string {
    if (this.formats.unit() !== 'm') return `${distance} km`;
    return `${distance} ${Number(distance) === 1 ? 'mile' : 'miles'}`;
  }

  /**
   * The new value is chosen on the page first and stored second, and the position is requested
   * last. If storing fails, the request is skipped and the error is logged without a message from
   * here.
   */
  protected async saveLocation(isOn: boolean): Promise<void> {
    this.prefs.choose('useLocation', isOn);
    await this.qv.attempt(
      async () => {
        await this.prefs.store('useLocation', isOn);
        // Switching off needs no access, so nothing is asked then.
        if (isOn) await this.requestPosition();
      },
      error => this.qv.logError(error),
    );
  }

  /**
   * A string from `findPosition` is the explanation of a failure; anything else is a position.
   */
  protected async troubleshootLocations(): Promise<void> {
    const found = await this.qv.loading.during(() => this.findPosition());
    if (typeof found === 'string') return this.qv.displayInfo(found, 'Info');
    const { latitude: lat, longitude: lng } = found;
    // `isFinite` lets 0 through, which is a valid latitude or longitude, and stops NaN and missing
    // numbers, with which no map could be drawn.
    if (Number.isFinite(lat) && Number.isFinite(lng)) await this.overlays.modal('LocationTroubleshootPage', { lat, lng });
  }

  /** The position itself is not needed: the request shows whether it can be had. */
  private async requestPosition(): Promise<void> {
    // Outside a device there is no separate access step, so the attempt to locate goes ahead
    // directly.
    const access = this.platform.isDevice ? await this.geolocationSvc.requestAccess() : 'allowed';
    if (access === 'allowed') await this.geolocationSvc.locate('We could not get your location. Please try again.');
    // An answer that is neither 'allowed' nor 'refused' ends here as well, with no explanation and
    // the row left on.
    if (access !== 'refused') return;
    // `saveLocation` has already shown the row as on, so a refusal has to turn it back.
    this.prefs.values.useLocation = false;
    this.geolocationSvc.explainRefusal();
  }

  /** The position, or the sentence that says which step has failed. */
  private async findPosition(): Promise<Coordinates | string> {
    // Holds the sentence for the step that is about to run and is replaced before the next one, so
    // the `catch` knows how far the check came. If `isAvailable` throws, for example, the user
    // reads the sentence about permissions.
    let failure: string | undefined = 'We were not able to check if you have enabled location. Please try again.';
    try {
      // Asks the stored setting, not `prefs.values`, which may not be loaded yet.
      if (!(await this.settingsSvc.local(this.settingsSvc.ENABLE_LOCATION)))
        return 'You have disabled Quorvel from gaining access to your location. Go in your Account settings and Enable Location.';
      failure = 'We were not able to check your permissions on your device. Please try again.';
      if (!(await this.position.isAvailable()))
        return 'Your location settings on your device are either disabled overall, or disabled for Quorvel. Please check your settings.';
      // From here on the error itself says more than a fixed sentence: an `Error` with the message
      // "timeout" ends the text with "The error returned was: timeout".
      failure = undefined;
      // The `await` inside the `return` is needed: without it a rejected position would pass by
      // the `catch` below and reach the caller. A null or undefined position becomes the sentence
      // about no reason.
      return (
        (await this.geolocationSvc.getCurrentPosition()) ?? 'We were unable to get your location. Your device did not return a reason why.'
      );
    } catch (error) {
      this.qv.logError(error);
      return (
        failure ??
        `We were unable to get your location. The error returned was: ${error instanceof Error ? error.message : JSON.stringify(error)}`
      );
    }
  }
}
