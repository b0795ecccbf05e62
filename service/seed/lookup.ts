import type { World } from '../world/world';

function byName<T extends { name: string }>(all: Map<number, T>) {
  return (name: string): T => [...all.values()].find(one => one.name === name) ?? missing(name);
}

function missing(name: string): never {
  throw new Error(`Nothing in the world is called ${name}`);
}

/** Finds what the sample data refers to by name, and throws on a misspelt one. */
export const lookup = (world: World) => ({
  person: (name: string) => world.personNamed(name) ?? missing(name),
  beer: byName(world.beers),
  brewery: byName(world.breweries),
  venue: byName(world.venues),
  event: byName(world.events),
});
