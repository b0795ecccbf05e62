import { inject, Injectable } from '@angular/core';
import type { ImageOptions } from '@capacitor/camera';
import { Files } from './files';
import { encodePhoto, photoFormat } from './jpeg';
import { asked, type Permission } from './permission';
import { Platform } from './platform';

/**
 * Photos are returned as the location of an upright JPEG file. It is always a copy: the user's own photo stays in the album. When the user
 * cancels, the call rejects with one of the "cancelled" texts.
 */
@Injectable({ providedIn: 'root' })
export class Camera {
  private readonly files = inject(Files);
  private readonly platform = inject(Platform);

  /** The user is in the camera, the gallery or the editor. */
  isOpen = false;

  async take(options: { saveToGallery?: boolean } = {}): Promise<string> {
    const { CameraSource } = await import('@capacitor/camera');
    return this.get({ source: CameraSource.Camera, ...options }, 'Camera cancelled.');
  }

  async pick(): Promise<string> {
    const { CameraSource } = await import('@capacitor/camera');
    return this.get({ source: CameraSource.Photos }, 'Selection cancelled.');
  }

  /** The system's photo editor. */
  async edit(location: string, options: { saveToGallery?: boolean } = {}): Promise<string> {
    const { Camera: plugin } = await import('@capacitor/camera');
    // Android's editor does not decode the location that Android's gallery has encoded.
    const uri = this.platform.isAndroid ? decodeURIComponent(location) : location;
    const edited = (await this.open(plugin.editURIPhoto({ uri, ...options }), 'Editing cancelled.')).uri!;
    // The one of iOS makes a PNG, which is several times as large.
    return edited.endsWith('.png') ? this.asPhoto(edited) : edited;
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

  /**
   * `takePhoto` and `chooseFromGallery`, which are meant to replace `getPhoto`, ignore the size and may return the original itself: the first
   * on Android, the second on both systems. It lies on its side and may have a format that the web view does not know.
   */
  private async get(options: Partial<ImageOptions>, cancelled: string): Promise<string> {
    const { Camera: plugin, CameraResultType } = await import('@capacitor/camera');
    const { pixels, quality } = photoFormat;
    const taking = plugin.getPhoto({ resultType: CameraResultType.Uri, quality, width: pixels, height: pixels, ...options });
    return (await this.open(taking, cancelled)).path!;
  }

  private async open<T>(work: Promise<T>, cancelled: string): Promise<T> {
    this.isOpen = true;
    try {
      return await work;
    } catch (error) {
      throw /cancell?ed/i.test((error as Error).message) ? cancelled : error;
    } finally {
      this.isOpen = false;
    }
  }

  private async asPhoto(picture: string): Promise<string> {
    try {
      return await this.files.keep(await encodePhoto(this.files.viewable(picture)), `edited-${Date.now()}.jpg`);
    } finally {
      // The system clears away what stays in the cache.
      void this.files.delete(picture).catch(() => undefined);
    }
  }
}
