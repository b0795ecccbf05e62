import type { ApiRequest } from './api-request';
import type { World } from './world/world';

/** Returns the `response` member of the envelope, or throws an `ApiError`. */
export type Handler = (request: ApiRequest) => unknown;

interface Methods {
  get(path: string, handler: Handler): void;
  post(path: string, handler: Handler): void;
}

/** What a route file registers its endpoints with. They need an access token, except for those under `anonymous`. */
export interface Router extends Methods {
  world: World;
  anonymous: Methods;
}
