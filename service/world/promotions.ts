import type { Checkin, Person, Promotion } from './types';
import type { World } from './world';

/** The promotions that a person has unlocked, each with the first check-in that qualified while it ran. */
export function unlockedPromotions(world: World, person: Person): { promotion: Promotion; checkin: Checkin }[] {
  const oldestFirst = world.checkinsOf(person).reverse();
  return world.promotions.flatMap(promotion => {
    const checkin = oldestFirst.find(
      ({ at, beer }) => at >= promotion.start && at <= promotion.end && beer.style.family === promotion.family,
    );
    return checkin ? [{ promotion, checkin }] : [];
  });
}
