import { Random } from '../world/random';
import { day } from '../world/time';
import type { World } from '../world/world';

/** Some of the beers that other people had at home, or at no venue, were bought in the town's bottle shops. */
export function seedPurchases(world: World): void {
  const random = new Random('purchases');
  const shops = [...world.venues.values()].filter(venue => venue.category === 'Bottle Shop');
  for (const checkin of world.checkins) {
    const isAtHome = !checkin.venue || checkin.venue.home;
    if (isAtHome && checkin.by.user_name !== 'demo' && checkin.at < world.started - 3 * day && random.chance(0.6))
      checkin.boughtAt = shops.find(shop => shop.taps.some(tap => tap.beer === checkin.beer)) ?? random.pick(shops);
  }
}
