import type { FastifyPluginAsync, FastifyReply } from 'fastify';
import { ApiRequest } from '../api-request';
import type { Person } from '../world/types';
import type { World } from '../world/world';

const RESULT_PAGE = '/account/settings/social';
const networks = { twitter: 'Twitter', foursquare: 'Foursquare' } as const;
type Network = keyof typeof networks;

/**
 * The pages of the web site that link a Twitter or Foursquare account. The networks are simulated: any name signs in. The app opens them
 * in a web view and reads the result from the address of the last page.
 */
export const linkingPages =
  (world: World): FastifyPluginAsync =>
  async server => {
    for (const network of Object.keys(networks) as Network[]) {
      server.get(`/auth/${network}`, (raw, reply) => {
        if (!new ApiRequest(world, raw).me) return reply.redirect(`${RESULT_PAGE}?result=error`);
        // A form without an action posts to this address, with its access token.
        return sendPage(
          reply,
          `<h1>Link ${networks[network]}</h1>
          <form method="post">
            <p><label>Account name <input name="account" required></label></p>
            <button>Authorize</button>
            <button name="deny" formnovalidate>Deny</button>
          </form>`,
        );
      });
      server.post(`/auth/${network}`, (raw, reply) => {
        const request = new ApiRequest(world, raw);
        const result = request.has('deny') ? 'denied' : link(world, request.me, network, request.text('account').trim());
        return reply.redirect(`${RESULT_PAGE}?result=${result}`, 303);
      });
    }
    server.get(RESULT_PAGE, (_request, reply) => sendPage(reply, '<p>You can close this window.</p>'));
  };

function link(world: World, person: Person | undefined, network: Network, account: string): string {
  if (!person || !account) return 'error';
  if ([...world.people.values()].some(other => other !== person && other.settings.contact[network] === account)) return 'dupe';
  person.settings.contact[network] = account;
  if (network === 'twitter') person.settings.settings.badge.badges_to_twitter = 1;
  return 'success';
}

function sendPage(reply: FastifyReply, body: string): FastifyReply {
  const head = '<meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Quorvel</title>';
  return reply.type('text/html').send(`<!doctype html><html lang="en">${head}<body style="font-family: system-ui">${body}</body></html>`);
}
