import { inject, Injectable } from '@angular/core';
import { Platform } from './platform';

/** The camera roll. */
@Injectable({ providedIn: 'root' })
export class Media {
  private readonly platform = inject(Platform);

  /** Location of the newest photo; null when the roll is empty or cannot be read. Only iOS allows reading it. */
  async newestPhoto(): Promise<string | null> {
    if (!this.platform.isDevice || !this.platform.isIos) return null;
    const { Media: plugin } = await import('@capacitor-community/media');
    const { medias } = await plugin.getMedias({
      quantity: 1,
      types: 'photos',
      sort: [{ key: 'creationDate', ascending: false }],
    });
    if (!medias.length) return null;
    return (await plugin.getMediaByIdentifier({ identifier: medias[0].identifier })).path;
  }
}
