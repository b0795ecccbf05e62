import { items } from '../format';
import type { Router } from '../router';

export function eventRoutes({ world, get }: Router): void {
  get('/user/events/:name?', request => {
    const person = request.visiblePerson;
    return items(request.page(world.upcomingEventsOf(person), 25).map(event => request.records.event(event, person)));
  });
}
