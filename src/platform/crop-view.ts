import Cropper from 'cropperjs';

/** Shows the photo under a square frame until the user takes the cut-out or backs out. */
export function cropSquare(address: string, pixels: number, quality: number): Promise<Blob> {
  const view = document.createElement('div');
  view.className = 'crop-view';
  view.setAttribute('role', 'dialog');
  view.setAttribute('aria-label', 'Crop photo');
  const image = document.createElement('img');
  image.alt = '';
  const cancel = button('Cancel');
  const choose = button('Choose');
  const bar = document.createElement('div');
  bar.append(cancel, choose);
  view.append(image, bar);
  document.body.append(view);

  return new Promise<Blob>((resolve, reject) => {
    image.onerror = () => reject(new Error('The photo could not be shown.'));
    image.src = address;
    const cropper = new Cropper(image, {
      aspectRatio: 1,
      viewMode: 1,
      dragMode: 'move',
      autoCropArea: 1,
      background: false,
      toggleDragModeOnDblclick: false,
    });
    cancel.onclick = () => reject('User cancelled');
    choose.onclick = () =>
      cropper
        .getCroppedCanvas({ width: pixels, height: pixels, fillColor: '#fff' })
        .toBlob(blob => (blob ? resolve(blob) : reject(new Error('The photo could not be cropped.'))), 'image/jpeg', quality);
  }).finally(() => view.remove());
}

function button(text: string): HTMLButtonElement {
  const element = document.createElement('button');
  element.type = 'button';
  element.textContent = text;
  return element;
}
