/** Web Mercator's ground resolution on the equator at zoom 0, for tiles of 256 px. */
const METRES_PER_PIXEL = 156543.03392;
const METRES_PER_MILE = 1610;

interface MapView {
  latitude: number;
  zoom: number;
  width: number;
  height: number;
  pixelRatio: number;
}

/** How far to search around the centre: in miles whatever the user's unit, with three decimals. Undefined for a map without a size. */
export function calculateRadius({ latitude, zoom, width, height, pixelRatio }: MapView): string | undefined {
  const pixels = Math.min(height / pixelRatio, width);
  if (!pixels) return undefined;
  const metresPerPixel = (METRES_PER_PIXEL * Math.cos((latitude * Math.PI) / 180)) / 2 ** zoom;
  return ((pixels * metresPerPixel) / METRES_PER_MILE).toFixed(3);
}
