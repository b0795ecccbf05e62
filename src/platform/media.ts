import { inject, Injectable } from '@angular/core';
import { Files } from './files';
import { Platform } from './platform';

/** The camera roll. */
@Injectable({ providedIn: 'root' })
export class Media {
  private readonly files = inject(Files);
  private readonly platform = inject(Platform);

  /** Location of a copy of the newest photo; null when the roll is empty. Only iOS allows reading it. */
  async newestPhoto(): Promise<string | null> {
    if (!this.platform.isDevice || !this.platform.isIos) return null;
    const { Media: plugin } = await import('@capacitor-community/media');
    const { medias } = await plugin.getMedias({
      quantity: 1,
      types: 'photos',
      sort: [{ key: 'creationDate', ascending: false }],
      // The photo itself would be a HEIC file, which no server takes.
      thumbnailWidth: 2000,
      thumbnailHeight: 2000,
      thumbnailQuality: 90,
    });
    return medias.length ? this.files.write(medias[0].data, `newest-${Date.now()}.jpg`) : null;
  }
}
