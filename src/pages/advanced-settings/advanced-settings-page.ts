/*
 * Loads a set of stored preferences for the page and handles the two choices that need more than a
 * plain store: the map app and NFC. Both check the device first, write to storage next, and change
 * `prefs.values` last, so what the page holds in memory does not run ahead of what is stored.
 * Failures are logged, and the page stays usable. The user hears of a missing Google Maps, of a
 * failed check for it, and of the outcome of the NFC check.
 */
import { Component, inject } from '@angular/core';
import { MapOption, MapService } from '../../components/places/map-service';
import { SettingOption } from '../../components/settings/options';
import { RadioRows } from '../../components/settings/radio-rows';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { trackPageViews } from '../../core/phone/page-views';
import { PhonePreferences } from '../../core/settings/phone-preferences';
import { SettingsService } from '../../core/settings/settings-service';
import { Nfc } from '../../platform/nfc';
import { Platform } from '../../platform/platform';

/** The preferences for start-up, search, check-ins, scanning, the map app and haptics; and on Android the NFC check. */
@Component({
  selector: 'page-advanced-settings',
  imports: [SETTINGS_PAGE, RadioRows],
  templateUrl: './advanced-settings-page.html',
})
export class AdvancedSettingsPage {
  protected readonly platform = inject(Platform);
  private readonly mapSvc = inject(MapService);
  private readonly nfc = inject(Nfc);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  /**
   * Ties the names used in this class to storage keys: `store('defaultMapOption', app)` writes
   * under `MAP_SETTING_OPTION`. A new preference needs an entry here.
   */
  protected readonly prefs = new PhonePreferences(keys => ({
    autoCompleteSearch: keys.AUTOCOMPLETE_ENABLED,
    defaultOpenToSearch: keys.DEFAULT_LOAD_TO_SEARCH,
    defaultScanOption: keys.SCAN_SETTING_OPTION,
    nfcEnabled: keys.NFC_ENABLED,
    defaultMapOption: keys.MAP_SETTING_OPTION,
    defaultHapticFeedback: keys.HAPTIC_ENABLED,
    defaultPlaceAfterCheckin: keys.DEFAULT_CHECKIN_PLACEHOLDER,
    defaultRecentlyAdded: keys.RECENTLY_ADDDED_ON_QC,
  }));
  protected readonly scanOptions = [
    { value: 'ask', text: 'Ask Every Time' },
    { value: 'barcode', text: 'Barcode' },
    { value: 'nfc', text: 'NFC' },
  ] as const;
  /**
   * Reads `platform` while the fields are being initialised, so it has to stay below that field.
   */
  protected readonly mapOptions: SettingOption<MapOption>[] = [
    { value: 'ask', text: 'Ask Every Time' },
    { value: 'gmaps', text: 'Google Maps' },
    ...(this.platform.isIos ? [{ value: 'amaps', text: 'Apple Maps' } as const] : []),
  ];
  /**
   * The latest map app tapped, which may not be stored yet. `saveMap` uses it to drop a choice
   * that was overtaken.
   */
  private wantedMapApp?: MapOption;

  constructor() {
    trackPageViews('AdvancedSettingsPage');
    void this.prefs.load();
  }

  /** The list marks a choice only once it is stored. */
  protected async saveMap(app: MapOption): Promise<void> {
    this.wantedMapApp = app;
    if (app === 'gmaps' && !(await this.checkGoogleMaps())) return;
    // The check for Google Maps takes time. If the user taps Google Maps and then "Ask Every Time"
    // while it runs, the first call finds 'ask' here and stops, so the later tap wins.
    if (app !== this.wantedMapApp) return;
    try {
      await this.prefs.store('defaultMapOption', app);
      this.prefs.values.defaultMapOption = app;
    } catch (error) {
      this.qv.logError(error);
    }
  }

  protected async recheckNFC(): Promise<void> {
    const message = await this.qv.attempt(
      () => this.enableNfc(),
      error => this.qv.logError(error),
    );
    if (message) void this.qv.displayInfo(message, 'Info');
  }

  /** Returns whether Google Maps is installed, and tells the user if not. */
  private async checkGoogleMaps(): Promise<boolean> {
    try {
      if (await this.mapSvc.hasGoogleMaps()) return true;
      void this.qv.displayInfo('Google Maps is not installed on this device.', 'Info');
    } catch (error) {
      this.qv.logError(error);
      void this.qv.displayError('We were not able to determine if you had Google Maps installed.', 'Warning');
    }
    return false;
  }

  /** Returns the message for the user. */
  private async enableNfc(): Promise<string> {
    const { NFC_CHECKED, NFC_ENABLED } = this.settingsSvc;
    // An already stored setting ends the check early: no look at the hardware, no second listener.
    if (await this.settingsSvc.local(NFC_ENABLED)) {
      this.prefs.values.nfcEnabled = true;
      return 'Your NFC settings were already enabled.';
    }
    // A rejected check becomes its error text, so it counts as an obstacle like any reported one.
    const obstacle = await this.nfc.obstacle().catch(String);
    if (obstacle) this.qv.logError(`Android NFC Not enabled => ${obstacle}`);
    else {
      // Stored first: if this throws, no listener is added, the value stays as it was, and
      // `recheckNFC` logs the error without showing a message.
      await this.prefs.store('nfcEnabled', true);
      this.qv.addNfcListener();
      this.prefs.values.nfcEnabled = true;
    }
    // Recorded with or without an obstacle. A failure here is only logged, so the user still gets
    // the result.
    await this.settingsSvc.local(NFC_CHECKED, true).catch(error => this.qv.logError(error));
    return obstacle
      ? 'Either your phone does not support NFC, or the option is turned on in your Android settings. Please re-enable it and try again.'
      : 'Your NFC settings have been updated.';
  }
}
