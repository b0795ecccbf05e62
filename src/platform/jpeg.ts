/** Photos are sent as upright JPEGs with at most this many pixels a side. The quality is between 0 and 100. */
export const photoFormat = { pixels: 2000, quality: 90 };

/** Encodes a picture anew in the format of photos. */
export async function encodePhoto(url: string): Promise<Blob> {
  const picture = new Image();
  picture.src = url;
  await picture.decode();
  const { naturalWidth: width, naturalHeight: height } = picture;
  const scale = Math.min(1, photoFormat.pixels / Math.max(width, height));
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(width * scale);
  canvas.height = Math.round(height * scale);
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height);
  return encodeJpeg(canvas, photoFormat.quality / 100);
}

/** `quality` is between 0 and 1. */
export function encodeJpeg(canvas: HTMLCanvasElement, quality: number): Promise<Blob> {
  return new Promise((resolve, reject) =>
    canvas.toBlob(blob => (blob ? resolve(blob) : reject(new Error('The picture could not be encoded.'))), 'image/jpeg', quality),
  );
}
