import type { Unit } from '../../src/core/records';

export interface Point {
  lat: number;
  lng: number;
}

/** Where the harbour of Skerrymouth lies until the town has settled: the sample data is written for this position. */
export const firstHarbour: Point = { lat: 55.42, lng: -1.6 };

/** The region of the town and its villages, which move with it. */
export const homeRegion = 'North Shore';

/** The position of a brewery that was added without an address. The API sends it as 0, 0; it is near to nothing. */
export const nowhere: Point = { lat: 0, lng: 0 };

/** "55.42,-1.6" */
export function parsePoint(text: string): Point | undefined {
  const [lat, lng] = text.split(',').map(Number);
  return lat && lng && Number.isFinite(lat + lng) ? { lat, lng } : undefined;
}

/** Along the earth's surface, in miles or kilometres. */
export function distance(a: Point, b: Point, unit: Unit = 'm'): number {
  const rad = Math.PI / 180;
  const h =
    Math.sin(((b.lat - a.lat) * rad) / 2) ** 2 + Math.cos(a.lat * rad) * Math.cos(b.lat * rad) * Math.sin(((b.lng - a.lng) * rad) / 2) ** 2;
  const km = 12742 * Math.asin(Math.min(1, Math.sqrt(h)));
  return Math.round((unit === 'km' ? km : km * 0.621371) * 100) / 100;
}
