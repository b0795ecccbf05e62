import { inject, Injectable } from '@angular/core';
import { Files } from './files';

/** Lets the user cut a square out of a photo. */
@Injectable({ providedIn: 'root' })
export class Crop {
  private readonly files = inject(Files);

  /** Location of the cut-out; the text "User cancelled" ends the call when the user backs out. */
  async square(location: string, pixels = 500, quality = 0.75): Promise<string> {
    const { cropSquare } = await import('./crop-view');
    const picture = await cropSquare(this.files.viewable(location), pixels, quality);
    return this.files.keep(picture, `crop-${Date.now()}.jpg`);
  }
}
