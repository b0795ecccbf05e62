import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

/** Files on the phone, named by their location ("file:///...", "content://..." or a plain path). */
@Injectable({ providedIn: 'root' })
export class Files {
  /** An address under which the web view can show the file. Web addresses come back unchanged. */
  viewable(location: string): string {
    return /^(https?|blob|data):/.test(location) ? location : Capacitor.convertFileSrc(location);
  }

  async read(location: string): Promise<Blob> {
    const response = await fetch(this.viewable(location));
    if (!response.ok) throw new Error('The file could not be read.');
    return response.blob();
  }

  async exists(location: string): Promise<boolean> {
    const { Filesystem } = await import('@capacitor/filesystem');
    return Filesystem.stat({ path: location }).then(
      () => true,
      () => false,
    );
  }

  async delete(location: string): Promise<void> {
    if (location.startsWith('blob:')) return URL.revokeObjectURL(location);
    const { Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.deleteFile({ path: location });
  }

  /** Keeps a picture made by the app where uploads find it, and gives its location. */
  async keep(picture: Blob, name: string): Promise<string> {
    if (!Capacitor.isNativePlatform()) return URL.createObjectURL(picture);
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    const { uri } = await Filesystem.writeFile({ path: name, data: await base64(picture), directory: Directory.Cache });
    return uri;
  }
}

const base64 = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve((reader.result as string).split(',')[1]);
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
