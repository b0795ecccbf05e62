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
  get('/location/coords', (request): Record<keyof Place, string>[] => {
    const typed = words(request.text('q'));
    if (!typed.length) return [];
    // Else the town could move to these coordinates when the next request brings them back.
    world.settleTown(world.harbour);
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

/** The towns of the breweries, then the streets of the venues, each at its first brewery or venue. */
function knownPlaces(world: World): NamedPlace[] {
  const towns = groupBy(world.breweries.values(), brewery => brewery.city || undefined).map(([name, [first]]) => ({
    name,
    area: `${first.state} ${first.country}`,
    at: first.at,
  }));
  const [home] = towns;
  home.at = world.harbour;
  const streets = groupBy(world.venues.values(), venue => venue.street.replace(/^\d+ /, '')).map(([name, group]) => ({
    name,
    area: `${group.map(venue => venue.street).join(' ')} ${home.name} ${home.area}`,
    at: group[0].at,
  }));
  return [...towns, ...streets];
}
