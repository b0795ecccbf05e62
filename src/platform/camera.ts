import { inject, Injectable } from '@angular/core';
import type { CameraPermissionState, MediaResult } from '@capacitor/camera';
import type { Permission } from './permission';
import { Platform } from './platform';

type PhotoPlace = Pick<MediaResult, 'uri' | 'webPath'>;

const size = { quality: 90, targetWidth: 2000, targetHeight: 2000, correctOrientation: true };

/** Photos are returned as the location of a JPEG file. When the user cancels, the call rejects with one of the "cancelled" texts. */
@Injectable({ providedIn: 'root' })
export class Camera {
  private readonly platform = inject(Platform);

  /** The user is in the camera, the gallery or the editor. */
  isOpen = false;

  async take(options: { saveToGallery?: boolean } = {}): Promise<string> {
    const { Camera: plugin } = await import('@capacitor/camera');
    return this.location(plugin.takePhoto({ ...size, ...options }), 'Camera cancelled.');
  }

  async pick(): Promise<string> {
    const { Camera: plugin, CameraResultType, CameraSource } = await import('@capacitor/camera');
    const { quality, targetWidth: width, targetHeight: height } = size;
    // On Android `chooseFromGallery` gives the file as it is, whatever its size and format.
    const picked =
      this.platform.isDevice && this.platform.isAndroid
        ? plugin
            .getPhoto({ source: CameraSource.Photos, resultType: CameraResultType.Uri, quality, width, height })
            .then(({ path, webPath }) => ({ uri: path, webPath }))
        : plugin.chooseFromGallery({ ...size, limit: 1 }).then(({ results }) => results[0]);
    return this.location(picked, 'Selection cancelled.');
  }

  /** The system's photo editor. */
  async edit(location: string, options: { saveToGallery?: boolean } = {}): Promise<string> {
    const { Camera: plugin } = await import('@capacitor/camera');
    return this.location(plugin.editURIPhoto({ uri: location, ...options }), 'Editing cancelled.');
  }

  async permission(of: 'camera' | 'photos'): Promise<Permission> {
    const { Camera: plugin } = await import('@capacitor/camera');
    return asked((await plugin.checkPermissions())[of]);
  }

  async requestPermission(of: 'camera' | 'photos'): Promise<Permission> {
    const known = await this.permission(of);
    // Android needs no permission for photos, and a request for that one would never be answered.
    if (!this.platform.isDevice || known === 'granted') return known;
    const { Camera: plugin } = await import('@capacitor/camera');
    return asked((await plugin.requestPermissions({ permissions: [of] }))[of]);
  }

  private async location(taking: Promise<PhotoPlace | undefined>, cancelled: string): Promise<string> {
    let photo: PhotoPlace | undefined;
    this.isOpen = true;
    try {
      photo = await taking;
    } catch (error) {
      throw isCancel(error as { code?: string; message?: string }) ? cancelled : error;
    } finally {
      this.isOpen = false;
    }
    const location = photo?.uri ?? photo?.webPath;
    if (!location) throw cancelled;
    return location;
  }
}

const cancels = ['OS-PLUG-CAMR-0006', 'OS-PLUG-CAMR-0013', 'OS-PLUG-CAMR-0020'];
const isCancel = ({ code, message }: { code?: string; message?: string }) =>
  cancels.includes(code ?? '') || /cancell?ed/i.test(message ?? '');

const asked = (state: CameraPermissionState): Permission =>
  state === 'denied' ? 'denied' : state === 'granted' || state === 'limited' ? 'granted' : 'prompt';
