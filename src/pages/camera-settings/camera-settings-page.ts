import { Component } from '@angular/core';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { trackPageViews } from '../../core/phone/page-views';
import { PhonePreferences } from '../../core/settings/phone-preferences';

/** The preferences for photos and the scanner. */
@Component({
  selector: 'page-camera-settings',
  imports: [SETTINGS_PAGE],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" iosText="General" />
        <ion-title>Camera</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section [heading]="'camera' | translate">
        <switch-row [checked]="prefs.values.useInAppPhotoEditor" (checkedChange)="prefs.save('useInAppPhotoEditor', $event)">
          {{ 'use_in_app_photo_editor' | translate }}
        </switch-row>
        @if (prefs.values.useInAppPhotoEditor) {
          <switch-row [checked]="prefs.values.saveAlteredPhotos" (checkedChange)="prefs.save('saveAlteredPhotos', $event)">
            {{ 'save_edited_photos_to_your_device' | translate }}
          </switch-row>
        }
        <switch-row [checked]="prefs.values.saveCameraPhotos" (checkedChange)="prefs.save('saveCameraPhotos', $event)">
          {{ 'save_photos_to_your_device' | translate }}
        </switch-row>
      </settings-section>
      <settings-section [heading]="'scanner' | translate" [text]="'scanner_sound_explainer' | translate">
        <switch-row [checked]="prefs.values.defaultScannerSound" (checkedChange)="prefs.save('defaultScannerSound', $event)">
          {{ 'scanner_sound_toggle' | translate }}
        </switch-row>
      </settings-section>
    </ion-content>
  `,
})
export class CameraSettingsPage {
  protected readonly prefs = new PhonePreferences(keys => ({
    useInAppPhotoEditor: keys.USE_PHOTO_EDITOR,
    saveAlteredPhotos: keys.SAVE_ALTERED_PHOTOS,
    saveCameraPhotos: keys.SAVE_CAMERA_PHOTOS,
    defaultScannerSound: keys.ENABLE_SCAN_SOUND,
  }));

  constructor() {
    trackPageViews('CameraSettingsPage');
    void this.prefs.load();
  }
}
