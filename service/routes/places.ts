import type { Place } from '../../src/core/records';
import { groupBy } from '../collections';
import { normalize } from '../format';
import type { Router } from '../router';
import type { Point } from '../world/geo';
import type { World } from '../world/world';

interface NamedPlace {
  name: string;
  /** The town, region and country that it lies in. */
  area: string;
  at: Point;
}

/** Geocoding: the places that match a typed text. */
export function placeRoutes({ world, get }: Router): void {
  get('/location/coords', (request): Place[] => {
    const typed = words(request.text('q'));
    if (!typed.length) return [];
    const isTyped = (word: string) => typed.some(start => word.startsWith(start));
    // Of two matches, the one whose own name was typed more completely is the better one.
    const fit = ({ name }: NamedPlace) => words(name).filter(isTyped).length / words(name).length;
    return knownPlaces(world)
      .filter(({ name, area }) => typed.every(start => words(`${name} ${area}`).some(word => word.startsWith(start))))
      .sort((a, b) => fit(b) - fit(a))
      .slice(0, 5)
      .map(({ at }) => ({ lat: at.lat.toFixed(5), lon: at.lng.toFixed(5) }));
  });
}

const words = (text: string) => normalize(text).match(/[\p{L}\d]+/gu) ?? [];

/** The towns of the breweries, then the streets of the venues. */
function knownPlaces(world: World): NamedPlace[] {
  const towns = groupBy([...world.breweries.values()], brewery => brewery.city).map(([name, group]) => ({
    name,
    area: `${group[0].state} ${group[0].country}`,
    at: centre(group),
  }));
  const [home] = towns;
  const streets = groupBy([...world.venues.values()], venue => venue.street.replace(/^\d+ /, '')).map(([name, group]) => ({
    name,
    area: `${group.map(venue => venue.street.match(/^\d+/) ?? '').join(' ')} ${home.name} ${home.area}`,
    at: centre(group),
  }));
  return [...towns, ...streets];
}

function centre(places: { at: Point }[]): Point {
  const mean = (axis: keyof Point) => places.reduce((sum, { at }) => sum + at[axis], 0) / places.length;
  return { lat: mean('lat'), lng: mean('lng') };
}
