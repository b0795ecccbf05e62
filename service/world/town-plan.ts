import type { Point } from './geo';

// The lie of the land around the harbour. It is counted in Web Mercator pixels of one zoom level, so that it looks the same on a map
// wherever on earth the town stands.

/** Pixels east and south of the harbour. */
export interface Spot {
  x: number;
  y: number;
}

export const planZoom = 14;
export const earthWidth = 256 * 2 ** planZoom;
export const riverWidth = 11;
/** The sea's eastern shore: beyond it there is land again, for places far away. */
export const farShore = 6000;

export const shoreAt = (y: number) => 34 + 16 * Math.sin(y / 61) + 7 * Math.sin(y / 23 + 1) + 200 * (1 - Math.cos(y / 520));
export const riverAt = (x: number) => 62 + 26 * Math.sin(x / 70) + 9 * Math.sin(x / 27) - 0.22 * x;

/** The spot itself, or if it lies in the water or at its edge, a dry one nearby. */
export function ashore({ x, y }: Spot): Spot {
  const bank = riverWidth + 3;
  const quay = shoreAt(y) - bank;
  // Mirrored rather than set on the quay, where pins would stand in a row.
  if (x > quay && x < farShore + bank) x = 2 * quay - x;
  const fromRiver = y - riverAt(x);
  if (x < farShore && Math.abs(fromRiver) < bank) y += (fromRiver < 0 ? -bank : bank) - fromRiver;
  return { x, y };
}

const radians = Math.PI / 180;
/** The value from -range / 2 to range / 2 that means the same on a circle. */
const wrap = (value: number, range: number) => value - range * Math.round(value / range);

/** Pixels from the top left corner of the world map. */
export const project = ({ lat, lng }: Point): Spot => ({
  x: earthWidth * (lng / 360 + 0.5),
  y: earthWidth * (0.5 - Math.asinh(Math.tan(lat * radians)) / (2 * Math.PI)),
});

/** Where a pixel of the world map lies in the plan. */
export function inPlan({ x, y }: Spot, harbour: Point): Spot {
  const origin = project(harbour);
  return { x: wrap(x - origin.x, earthWidth), y: y - origin.y };
}

export const spotOf = (point: Point, harbour: Point): Spot => inPlan(project(point), harbour);

export function pointOf({ x, y }: Spot, harbour: Point): Point {
  const origin = project(harbour);
  const lat = Math.atan(Math.sinh(Math.PI * (1 - (2 * (origin.y + y)) / earthWidth))) / radians;
  const lng = wrap((360 * (origin.x + x)) / earthWidth - 180, 360);
  return { lat: Number(lat.toFixed(6)), lng: Number(lng.toFixed(6)) };
}
