/*
 * Builds the Fastify plugin that answers the REST API. Each domain receives one router and
 * registers its addresses on it. A call is wrapped in an `ApiRequest`, checked for a token where
 * the route needs one, and passed to the domain's handler, whose result goes into the envelope.
 * Whatever is thrown on the way ends in the error handler, which answers with an envelope of the
 * same outline.
 */
import type { FastifyPluginAsync } from 'fastify';
import { ApiError } from './api-error';
import { ApiRequest } from './api-request';
import type { Handler, Router } from './router';
import { accountRoutes } from './routes/accounts';
import { badgeRoutes } from './routes/badges';
import { barcodeRoutes } from './routes/barcodes';
import { beerDetailRoutes } from './routes/beer-details';
import { beerRoutes } from './routes/beers';
import { breweryRoutes } from './routes/breweries';
import { breweryDetailRoutes } from './routes/brewery-details';
import { catalogueRoutes } from './routes/catalogue';
import { checkinRoutes } from './routes/checkins';
import { discoverRoutes } from './routes/discover';
import { eventRoutes } from './routes/events';
import { feedRoutes } from './routes/feeds';
import { friendRoutes } from './routes/friends';
import { groupRoutes } from './routes/groups';
import { historyRoutes } from './routes/history';
import { inboxRoutes } from './routes/inbox';
import { listBeersNearbyRoutes } from './routes/list-beers-nearby';
import { listRoutes } from './routes/lists';
import { mapPlaceRoutes } from './routes/map-places';
import { menuRoutes } from './routes/menus';
import { nearbyRoutes } from './routes/nearby';
import { ownProfileRoutes } from './routes/own-profile';
import { placeRoutes } from './routes/places';
import { pushRoutes } from './routes/push';
import { rankingRoutes } from './routes/rankings';
import { recentSearchRoutes } from './routes/recent-searches';
import { settingsRoutes } from './routes/settings';
import { sharingRoutes } from './routes/sharing';
import { socialAccountRoutes } from './routes/social-accounts';
import { startupRoutes } from './routes/startup';
import { statisticsRoutes } from './routes/statistics';
import { userRoutes } from './routes/users';
import { venueDetailRoutes } from './routes/venue-details';
import { venueSubscriptionRoutes } from './routes/venue-subscriptions';
import { venueRoutes } from './routes/venues';
import { unreadCount } from './world/inbox';
import type { World } from './world/world';

/**
 * A domain's addresses exist only once it is listed here; until then its calls end in the 404
 * below.
 */
const domains = [
  accountRoutes,
  badgeRoutes,
  barcodeRoutes,
  beerDetailRoutes,
  beerRoutes,
  breweryDetailRoutes,
  breweryRoutes,
  catalogueRoutes,
  checkinRoutes,
  discoverRoutes,
  eventRoutes,
  feedRoutes,
  friendRoutes,
  groupRoutes,
  historyRoutes,
  inboxRoutes,
  listBeersNearbyRoutes,
  listRoutes,
  mapPlaceRoutes,
  nearbyRoutes,
  placeRoutes,
  menuRoutes,
  ownProfileRoutes,
  pushRoutes,
  rankingRoutes,
  recentSearchRoutes,
  settingsRoutes,
  sharingRoutes,
  socialAccountRoutes,
  startupRoutes,
  statisticsRoutes,
  userRoutes,
  venueDetailRoutes,
  venueRoutes,
  venueSubscriptionRoutes,
];

/** The REST API: authentication, the envelope of every response, and the routes of all domains. */
export const restApi =
  (world: World): FastifyPluginAsync =>
  async server => {
    // Takes the method and token rule first, so that the router can offer functions that need only
    // an address and a handler.
    const route = (method: 'GET' | 'POST', needsToken: boolean) => (url: string, handler: Handler) =>
      void server.route({
        method,
        url,
        handler: async raw => {
          const request = new ApiRequest(world, raw);
          if (needsToken && !request.me) throw new ApiError('Please sign in again.', 401);
          // Runs before the handler, so the handler already finds the town settled. Reading the
          // position parses the coordinates, so `lat=abc` is refused with status 400 even where
          // the handler ignores them.
          if (request.position) world.settleTown(request.position);
          const response = await handler(request);
          // The unread count is taken after the handler has run and so includes its changes,
          // unless the handler stored an earlier count in `request.unreadCount`.
          return {
            meta: {},
            ...(request.me ? { notifications: { unread_count: request.unreadCount ?? unreadCount(world, request.me) } } : {}),
            response,
          };
        },
      });
    // The anonymous routes only skip the refusal: a caller who sends a valid token is still
    // recognised and gets notifications.
    const router: Router = {
      world,
      get: route('GET', true),
      post: route('POST', true),
      anonymous: { get: route('GET', false), post: route('POST', false) },
    };
    for (const addRoutes of domains) addRoutes(router);

    // A route, not a not-found handler: the wildcard route of the app's files would match an unknown GET first.
    server.all('/*', () => {
      throw new ApiError('There is nothing at this address.', 404);
    });
    // Errors without a status count as 500 and are logged. Others keep theirs, such as the 400
    // that Fastify gives a malformed body.
    server.setErrorHandler<Error & { statusCode?: number }>((error, _request, reply) => {
      const status = error.statusCode ?? 500;
      if (status >= 500) console.error(error);
      // Only the text of an `ApiError` is written for users. Other errors get a general sentence,
      // so internal messages stay out of the response.
      const error_detail =
        error instanceof ApiError ? error.message : status >= 500 ? 'Something went wrong here.' : 'This request could not be read.';
      return reply.code(status).send({ meta: { error_detail }, response: {} });
    });
  };
