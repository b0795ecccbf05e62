import { inject, Injectable } from '@angular/core';
import { Files } from './files';
import { encodePhoto, photoFormat } from './jpeg';
import { Platform } from './platform';

/** The camera roll. */
@Injectable({ providedIn: 'root' })
export class Media {
  private readonly files = inject(Files);
  private readonly platform = inject(Platform);

  /** Location of a copy of the newest photo, a JPEG; null when there is none. Only iOS allows reading it. */
  async newestPhoto(): Promise<string | null> {
    if (!this.platform.isDevice || !this.platform.isIos) return null;
    const { Media: plugin } = await import('@capacitor-community/media');
    const { pixels } = photoFormat;
    const { medias } = await plugin.getMedias({
      quantity: 1,
      types: 'photos',
      sort: [{ key: 'creationDate', ascending: false }],
      // The photo itself would be a HEIC file, which no server takes. The thumbnail fills this size, so its longer side exceeds it.
      thumbnailWidth: pixels,
      thumbnailHeight: pixels,
    });
    if (!medias.length) return null;
    return this.files.keep(await encodePhoto(`data:image/jpeg;base64,${medias[0].data}`), `newest-${Date.now()}.jpg`);
  }
}
