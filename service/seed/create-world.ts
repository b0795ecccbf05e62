/*
 * Builds the sample world by passing one World through a chain of seeders, each working on what
 * the earlier ones left, so their order matters.
 */
import { World } from '../world/world';
import { seedAccountMessages } from './account-messages';
import { seedBarcodes } from './barcodes';
import { seedBreweryDetails } from './brewery-details';
import { seedCellar } from './cellar';
import { seedCheckins } from './checkins';
import { seedClosedPlaces } from './closed-places';
import { seedInbox } from './inbox';
import { seedLists } from './lists';
import { seedPurchases } from './purchases';
import { seedSocial } from './social';
import { seedTown } from './town';

/** A world with the sample data: the same at each start, apart from its dates. */
export function createWorld(): World {
  const world = new World();
  seedTown(world);
  seedLists(world);
  seedCheckins(world);
  seedSocial(world);
  seedInbox(world);
  seedPurchases(world);
  // Runs after the check-ins, so that its new beers stay out of the random history, and before the
  // closed places, which look up two of them.
  seedBreweryDetails(world);
  seedAccountMessages(world);
  seedCellar(world);
  seedBarcodes(world);
  seedClosedPlaces(world);
  world.placeTown(world.harbour);
  return world;
}
