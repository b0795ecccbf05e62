/*
 * Runs one avatar upload from button to status line: the camera supplies a picture, the crop
 * squares it, the sender posts it, and the paragraph shows the outcome. A failure in one of these
 * steps ends the chain, and the error text is shown instead.
 */
import { Component, inject } from '@angular/core';
import { QvCard } from '../../src/components/controls/qv-card';
import { PhotoSender } from '../../src/core/photos/photo-sender';
import { Camera } from '../../src/platform/camera';
import { Crop } from '../../src/platform/crop';

/** Picks a photo on the phone and uploads it. */
@Component({
  selector: 'show-avatar',
  imports: [QvCard],
  template: `
    <h3 class="lab">Avatar</h3>
    <qv-card class="pad">
      <button class="btn main" (click)="change()">Change avatar</button>
      <p role="status">{{ state }}</p>
    </qv-card>
  `,
})
export class Avatar {
  private readonly camera = inject(Camera);
  private readonly crop = inject(Crop);
  private readonly sender = inject(PhotoSender);
  protected state = '';

  protected async change(): Promise<void> {
    try {
      const square = await this.crop.square(await this.camera.pick(), { pixels: 500, quality: 0.75 });
      const transfer = await this.sender.send('/account/updateavatar', square);
      let sent = 0;
      // Keeps the latest share, a fraction, because the text is written after done resolves: a
      // last share of 1 reads as 100 % sent.
      transfer.onProgress(share => (sent = share));
      await transfer.done;
      this.state = `${sent * 100} % sent`;
    } catch (error) {
      this.state = String(error);
    }
  }
}
