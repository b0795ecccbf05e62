import { Injectable, inject } from '@angular/core';
import { Choice, Overlays } from '../../navigation/overlays';
import { Camera } from '../../platform/camera';
import { Files } from '../../platform/files';
import { Media } from '../../platform/media';
import { Platform } from '../../platform/platform';
import { SystemSettings } from '../../platform/system-settings';
import { ApiService } from '../api/api-service';
import { SettingsService } from '../settings/settings-service';

const FAILURE = 'Could not get the photo';

interface PhotoSource {
  /** The permissions that this source needs. */
  needs: ('camera' | 'photos')[];
  take: () => Promise<string | null>;
  failure?: string;
}

/**
 * The one place where the app gets a photo from the device. A photo is the location of a JPEG file. It is a copy, which the app deletes once
 * it is sent.
 */
@Injectable({ providedIn: 'root' })
export class PhotoService {
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly camera = inject(Camera);
  private readonly files = inject(Files);
  private readonly media = inject(Media);
  private readonly systemSettings = inject(SystemSettings);

  async getFromCamera(skipEditor = false): Promise<string> {
    const saveToGallery = !!(await this.settingsSvc.local(this.settingsSvc.SAVE_CAMERA_PHOTOS));
    return this.get(skipEditor, () => this.camera.take({ saveToGallery }));
  }

  getFromLibrary(skipEditor = false): Promise<string> {
    return this.get(skipEditor, () => this.camera.pick());
  }

  /** The newest photo of the camera roll, on iOS; null elsewhere, and when there is none or it could not be edited. Tells the user why. */
  async getLastPhotoTaken(skipEditor = false): Promise<string | null> {
    if (!this.platform.isIos) return null;
    const withEditor = await this.start(skipEditor);
    const photo = await this.media.newestPhoto();
    if (!photo) void this.qv.alert('Last Photo Taken', 'We could not find a photo on your phone.');
    if (!photo || !withEditor) return photo;
    return this.edit(photo).catch(error => {
      if (!isCancel(error)) this.qv.handleError(error, FAILURE);
      return null;
    });
  }

  /** Lets the user choose the photo's source. Resolves with null when there is no photo, e.g. after "Cancel". Shows errors itself. */
  async actionSheet(skipEditor = false, galleryFailure = 'photoGalleryError'): Promise<string | null> {
    const { isAndroid, isIos } = this.platform;
    const sources: Choice<PhotoSource>[] = [
      {
        text: 'Camera',
        value: { needs: isAndroid ? ['camera', 'photos'] : ['camera'], take: () => this.getFromCamera(skipEditor), failure: 'cameraError' },
      },
      {
        text: 'Photo Gallery',
        value: { needs: ['photos'], take: () => this.getFromLibrary(skipEditor), failure: galleryFailure },
      },
    ];
    if (isIos) sources.push({ text: 'Last Photo Taken', value: { needs: ['photos'], take: () => this.getLastPhotoTaken(skipEditor) } });
    const source = await this.overlays.sheet('Where would you like to take the photo from?', [...sources, { text: 'Cancel' }]);
    if (!source || !(await this.isAllowed(source.needs))) return null;
    try {
      return await source.take();
    } catch (error) {
      if (isCancel(error)) return null;
      // On iOS the newest photo needs access to all photos, not to chosen ones only.
      if ((error as { code?: string }).code === 'accessDenied') {
        await this.explainDenial('Gallery');
        return null;
      }
      if (source.failure) this.qv.trackEventView(typeof error === 'string' ? error : JSON.stringify(error), source.failure);
      this.qv.handleError(error, FAILURE);
      return null;
    }
  }

  /** Deletes a photo that nothing needs any more. */
  discard(photo: string): void {
    this.files.delete(photo).catch(error => this.qv.logError(error));
  }

  /** Sends the user to the system settings where a permission is missing. */
  async switchToSettings(message: string, title = 'Error'): Promise<void> {
    const answer = await this.overlays.alert({ header: title, message, choices: [{ text: 'Not Now' }, { text: 'Settings', value: true }] });
    if (answer) await this.systemSettings.openApp();
  }

  /** Once a permission was denied the system does not prompt again: only its settings can change it. */
  private async isAllowed(needs: PhotoSource['needs']): Promise<boolean> {
    if (!this.platform.isDevice) return true;
    for (const permission of needs) {
      const answer = await this.camera.requestPermission(permission).catch(error => this.qv.logError(error));
      if (answer === 'granted') continue;
      await this.explainDenial(needs[0] === 'camera' ? 'Camera' : 'Gallery');
      return false;
    }
    return true;
  }

  private explainDenial(source: 'Camera' | 'Gallery'): Promise<void> {
    return this.switchToSettings(
      `You do not appear to have the required permissions enabled to use the ${source}. Tap Settings below to enable them.`,
    );
  }

  private async get(skipEditor: boolean, source: () => Promise<string>): Promise<string> {
    const withEditor = await this.start(skipEditor);
    if (!this.platform.isDevice) throw 'Camera not available';
    const photo = await source();
    return withEditor ? this.edit(photo) : photo;
  }

  /** Returns whether the photo editor opens afterwards. */
  private async start(skipEditor: boolean): Promise<boolean> {
    if (skipEditor) return false;
    this.qv.trackEventView('mediaEnabledV3');
    const withEditor = !!(await this.settingsSvc.local(this.settingsSvc.USE_PHOTO_EDITOR));
    if (withEditor) this.qv.trackEventView('mediaEnabledPEV3');
    return withEditor;
  }

  private async edit(photo: string): Promise<string> {
    const saveToGallery = !!(await this.settingsSvc.local(this.settingsSvc.SAVE_ALTERED_PHOTOS));
    if (saveToGallery) this.qv.trackEventView('mediaEnabledPESaveV3');
    try {
      const edited = await this.camera.edit(photo, { saveToGallery });
      this.qv.trackEventView('mediaEnabledPEEditV3');
      return edited;
    } finally {
      this.discard(photo);
    }
  }
}

const isCancel = (error: unknown): boolean => typeof error === 'string' && error.endsWith('cancelled.');
