import { Injectable } from '@angular/core';
import { Capacitor, CapacitorHttp } from '@capacitor/core';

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

  /** Fetches a picture from the web to the phone, and gives its location. The host need not allow other origins. */
  async download(url: string, name: string): Promise<string> {
    const { data, status } = await CapacitorHttp.get({ url, responseType: 'blob', connectTimeout: 30_000, readTimeout: 30_000 });
    if (status < 200 || status >= 300) throw new Error(`The picture could not be fetched: ${status}.`);
    return this.write(data as string, name);
  }

  async delete(location: string): Promise<void> {
    if (location.startsWith('blob:')) return URL.revokeObjectURL(location);
    const { Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.deleteFile({ path: location });
  }

  /** Keeps a picture made by the app where uploads find it, and gives its location. */
  async keep(picture: Blob, name: string): Promise<string> {
    if (!Capacitor.isNativePlatform()) return URL.createObjectURL(picture);
    return this.write(await base64(picture), name);
  }

  private async write(data: string, name: string): Promise<string> {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    const { uri } = await Filesystem.writeFile({ path: name, data, directory: Directory.Cache });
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
