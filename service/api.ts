import type { FastifyInstance, FastifyPluginAsync, FastifyReply, FastifyRequest } from 'fastify';
import { Ask } from './ask';
import { Refusal } from './refusal';
import { accounts } from './routes/accounts';
import { beers } from './routes/beers';
import { checkins } from './routes/checkins';
import { helpers } from './routes/helpers';
import { settings } from './routes/settings';
import { shelf } from './routes/shelf';
import { users } from './routes/users';
import { venues } from './routes/venues';
import type { World } from './world/world';

type Answer = (ask: Ask) => unknown;

/** What a group of endpoints is written against. A handler returns what stands in the envelope's `response`. */
export interface Api {
  world: World;
  get(path: string, answer: Answer): void;
  post(path: string, answer: Answer): void;
  /** For callers that are not signed in. */
  open: { get(path: string, answer: Answer): void; post(path: string, answer: Answer): void };
}

export const openApi =
  (world: World): FastifyPluginAsync =>
  async server => {
    const envelope = (ask: Ask | undefined, response: unknown, error_detail?: string) => ({
      meta: error_detail ? { error_detail } : {},
      ...(ask?.me ? { notifications: { unread_count: world.unread(ask.me) } } : {}),
      response,
    });
    const route = (method: 'GET' | 'POST', open: boolean) => (url: string, answer: Answer) =>
      void server.route({
        method,
        url,
        handler: async (request: FastifyRequest, reply: FastifyReply) => {
          const ask = new Ask(world, request);
          if (!open && !ask.me) throw new Refusal('Please sign in again.', 401);
          const response = await answer(ask);
          return reply.send(envelope(ask, response));
        },
      });
    const api: Api = {
      world,
      get: route('GET', false),
      post: route('POST', false),
      open: { get: route('GET', true), post: route('POST', true) },
    };
    for (const group of [accounts, helpers, checkins, beers, venues, users, settings, shelf]) group(api);

    server.setErrorHandler<Error & { statusCode?: number }>((error, _request, reply) => {
      const status = error.statusCode ?? 500;
      if (status >= 500) console.error(error);
      const text =
        error instanceof Refusal ? error.message : status >= 500 ? 'Something went wrong here.' : 'This request could not be read.';
      return reply.code(status).send(envelope(undefined, {}, text));
    });
    notFound(server);
  };

function notFound(server: FastifyInstance): void {
  server.setNotFoundHandler(() => {
    throw new Refusal('There is nothing at this address.', 404);
  });
}
