import { checkinPage } from '../checkin-pages';
import { distance, town } from '../world/geo';
import type { Router } from '../router';

export function feedRoutes({ world, get }: Router): void {
  get('/checkin/recent', request =>
    checkinPage(request, world, one => one.by === request.caller || request.caller.friends.has(one.by.uid), 10),
  );
  get('/thepub', request => checkinPage(request, world, one => !one.by.settings.is_private));
  get('/thepub/local', request => {
    const here = request.position ?? town;
    return checkinPage(
      request,
      world,
      one => !one.by.settings.is_private && !!one.venue && !one.venue.home && distance(here, one.venue.at) <= 25,
    );
  });
}
