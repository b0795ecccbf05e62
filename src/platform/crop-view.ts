/*
 * Shows a photo in a modal dialog and turns the user's decision into a single promise. `cut` needs
 * a rendered view: it replaces the empty `choose` and `leave`, opens the dialog and starts the
 * cropper. The buttons, the Escape key and the back button then settle that promise, and whoever
 * created the view destroys it afterwards.
 */
import { Component, ElementRef, inject, Input, OnDestroy, signal, viewChild, ViewEncapsulation } from '@angular/core';
import Cropper from 'cropperjs';
import { encodeJpeg } from './jpeg';
import { Platform } from './platform';

/** A full-screen dialog in which the user moves and zooms a photo behind a square frame. */
@Component({
  selector: 'qv-crop',
  template: `
    <dialog #dialog aria-labelledby="crop-title" (cancel)="leave()">
      <h2 id="crop-title">Move and zoom your photo</h2>
      <div><img #image alt="" [src]="photo" /></div>
      <footer>
        <button class="btn text" type="button" (click)="leave()">Cancel</button>
        <button class="btn main" type="button" [disabled]="!isReady()" (click)="choose()">Choose</button>
      </footer>
    </dialog>
  `,
  styleUrls: ['../../node_modules/cropperjs/dist/cropper.css', './crop-view.css'],
  encapsulation: ViewEncapsulation.None,
})
export class CropView implements OnDestroy {
  @Input({ required: true }) photo!: string;

  private readonly dialog = viewChild.required<ElementRef<HTMLDialogElement>>('dialog');
  private readonly image = viewChild.required<ElementRef<HTMLImageElement>>('image');
  /**
   * Looks up `leave` at each press, so the back button reaches the function that `cut` installs
   * later.
   */
  private readonly stopBack = inject(Platform).onBack(() => this.leave());
  private cropper?: Cropper;
  /** The cropper has read the photo. */
  protected readonly isReady = signal(false);

  protected choose = () => {};
  protected leave = () => {};

  cut(pixels: number, quality: number): Promise<Blob> {
    return new Promise((resolve, reject) => {
      this.leave = () => reject('User cancelled');
      this.choose = () => {
        // Choose stays disabled until the cropper is ready, so `cropper` is set by now. JPEG has
        // no transparency: without the white fill, transparent parts would turn black.
        const square = this.cropper!.getCroppedCanvas({ width: pixels, height: pixels, fillColor: '#fff' });
        encodeJpeg(square, quality).then(resolve, reject);
      };
      const image = this.image().nativeElement;
      image.onerror = () => reject(new Error('The photo could not be shown.'));
      // The dialog opens first because the cropper measures the image's container, which has no
      // size while hidden.
      this.dialog().nativeElement.showModal();
      this.cropper = new Cropper(image, {
        aspectRatio: 1,
        autoCropArea: 1,
        viewMode: 3,
        dragMode: 'move',
        cropBoxMovable: false,
        cropBoxResizable: false,
        toggleDragModeOnDblclick: false,
        background: false,
        center: false,
        guides: false,
        modal: false,
        ready: () => this.isReady.set(true),
      });
    });
  }

  ngOnDestroy(): void {
    this.stopBack();
    this.cropper?.destroy();
  }
}
