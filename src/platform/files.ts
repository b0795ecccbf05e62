import { Injectable } from '@angular/core';
import { Capacitor, CapacitorHttp } from '@capacitor/core';

/** Files on the phone, named by their location ("file:///...", "content://..." or a plain path). */
@Injectable({ providedIn: 'root' })
export class Files {
  /** A URL from which the web view can load the file. Web URLs are returned unchanged. */
  viewable(location: string): string {
    return /^(https?|blob|data):/.test(location) ? location : Capacitor.convertFileSrc(location);
  }

  async read(location: string): Promise<Blob> {
    const response = await fetch(this.viewable(location));
    if (!response.ok) throw new Error('The file could not be read.');
    return response.blob();
  }

  /** Downloads a picture to the phone and returns its location. CORS does not apply. */
  async download(url: string, name: string): Promise<string> {
    const { data, status } = await CapacitorHttp.get({ url, responseType: 'blob', connectTimeout: 30_000, readTimeout: 30_000 });
    if (status < 200 || status >= 300) throw new Error(`The picture could not be fetched: ${status}.`);
    return this.write(data as string, name);
  }

  async delete(location: string): Promise<void> {
    const { Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.deleteFile({ path: location });
  }

  /** Saves a picture made by the app as a file that can be uploaded, and returns its location. */
  async keep(picture: Blob, name: string): Promise<string> {
    return this.write(await base64(picture), name);
  }

  /** The content is given in base64. */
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
