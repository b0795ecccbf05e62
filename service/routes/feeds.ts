/*
 * Serves three feeds of check-ins by giving `checkinPage` a different test for each: the caller
 * and their friends, everything public, or public check-ins near a point.
 */
import type { ApiRequest } from '../api-request';
import { checkinPage } from '../checkin-pages';
import type { Router } from '../router';
import { distance } from '../world/geo';
import type { Checkin } from '../world/types';

export function feedRoutes({ world, get }: Router): void {
  get('/checkin/recent', request =>
    checkinPage(request, world, one => one.by === request.caller || request.caller.friends.has(one.by.uid), 10),
  );
  get('/thepub', request => checkinPage(request, world, one => isPublic(request, one)));
  get('/thepub/local', request => {
    // Without a position from the request, the harbour is the centre. The venue tests must stand
    // before the distance, which reads `venue.at`; a distance of exactly 25 still counts.
    const here = request.position ?? world.harbour;
    return checkinPage(
      request,
      world,
      one => isPublic(request, one) && !!one.venue && !one.venue.home && distance(here, one.venue.at) <= 25,
    );
  });
}

/** Private accounts stay out of the public feeds, even for their friends. */
const isPublic = (request: ApiRequest, { by }: Checkin) => !by.settings.is_private && request.canSee(by);
