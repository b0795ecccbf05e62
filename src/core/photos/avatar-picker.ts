import { Injectable, inject } from '@angular/core';
import { Crop } from '../../platform/crop';
import { ApiService } from '../api/api-service';
import { PhotoService } from './photo-service';

/** Lets the user pick a photo and crop it to a square. */
@Injectable({ providedIn: 'root' })
export class AvatarPicker {
  private readonly crop = inject(Crop);
  private readonly photoSvc = inject(PhotoService);
  private readonly qv = inject(ApiService);

  /** Resolves with the location of the cropped photo, or undefined when there is none. Shows errors itself. */
  async pick(): Promise<string | undefined> {
    const photo = await this.photoSvc.actionSheet(true);
    if (!photo) return undefined;
    try {
      return await this.crop.square(photo, { pixels: 500, quality: 0.75 });
    } catch (error) {
      if (error !== 'User cancelled') this.qv.handleError(error, 'Unable to crop your photo. Please try again.');
      return undefined;
    } finally {
      this.photoSvc.discard(photo);
    }
  }
}
