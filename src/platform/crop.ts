import { ApplicationRef, createComponent, inject, Injectable } from '@angular/core';
import { Files } from './files';

/** Lets the user cut a square out of a photo. */
@Injectable({ providedIn: 'root' })
export class Crop {
  private readonly app = inject(ApplicationRef);
  private readonly files = inject(Files);

  /** Resolves with the location of the cropped JPEG, whose quality is between 0 and 1. Rejects with "User cancelled" when the user cancels. */
  async square(location: string, options: { pixels: number; quality: number }): Promise<string> {
    const { CropView } = await import('./crop-view');
    const view = createComponent(CropView, { environmentInjector: this.app.injector });
    view.setInput('photo', this.files.viewable(location));
    this.app.attachView(view.hostView);
    document.body.append(view.location.nativeElement);
    view.changeDetectorRef.detectChanges();
    try {
      const picture = await view.instance.cut(options.pixels, options.quality);
      return await this.files.keep(picture, `crop-${Date.now()}.jpg`);
    } finally {
      view.destroy();
    }
  }
}
