import formbody from '@fastify/formbody';
import multipart from '@fastify/multipart';
import files from '@fastify/static';
import fastify, { type FastifyInstance, type FastifyRequest } from 'fastify';
import { existsSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { restApi } from './api';
import { isFromHere } from './callers';
import { compress } from './compress';
import { drawDefaultCover } from './drawing/covers';
import { drawCategory } from './drawing/emblems';
import { rasterize } from './rasterize';
import { hostedSearch } from './routes/hosted-search';
import { linkingPages } from './routes/linking-pages';
import { maps } from './routes/maps';
import { pictures } from './routes/pictures';
import { createWorld } from './seed/create-world';

export interface Service {
  address: string;
  close(): Promise<void>;
}

/** One server with a world of its own. `app` is the folder of the built app. */
export function buildService(app = 'dist/quorvel/browser'): FastifyInstance {
  const world = createWorld();
  const server = fastify({
    bodyLimit: 20_000_000,
    routerOptions: { ignoreTrailingSlash: true, maxParamLength: 500 },
    // A tunnel to a phone speaks https, and so must the addresses in responses.
    trustProxy: 'loopback',
  });

  // The app may come from another port of this machine, or from a phone, and reads error replies too.
  server.addHook('onRequest', async (request, reply) => {
    if (!isFromHere(request)) return reply.code(403).type('text/plain').send('This service is only for apps on its own machine.');
    const { origin } = request.headers;
    reply.header('Vary', 'Origin, Accept-Encoding');
    if (origin) reply.headers({ 'Access-Control-Allow-Origin': origin, 'Access-Control-Expose-Headers': 'Content-Type' });
    if (request.method !== 'OPTIONS') return;
    await reply
      .code(204)
      .headers({
        'Access-Control-Allow-Methods': 'GET, POST, OPTIONS',
        'Access-Control-Allow-Headers':
          'Content-Type, X-Quorvel-App, X-Quorvel-App-Version, X-Algolia-Application-Id, X-Algolia-API-Key, X-Algolia-Agent',
      })
      .send();
  });
  server.addHook('onSend', compress);
  if (process.env['DELAY']) delayData(server, Number(process.env['DELAY']));

  server.register(formbody);
  server.register(multipart, { limits: { fileSize: 20_000_000, files: 1 } });
  server.register(restApi(world), { prefix: '/v4' });
  server.register(hostedSearch(world), { prefix: '/search' });
  server.register(pictures(world), { prefix: '/pictures' });
  server.register(maps(world));
  server.register(linkingPages(world));
  // The app loads this small picture to tell a slow network from a slow service.
  server.get('/verfied-venue.png', (_request, reply) => reply.type('image/svg+xml').send(drawCategory('pub')));
  // The picture of an invitation.
  server.get('/share/joinme.jpg', async (_request, reply) => {
    const picture = await rasterize(drawDefaultCover(), 1300, 'jpeg');
    return picture ? reply.type('image/jpeg').send(picture) : reply.type('image/svg+xml').send(drawDefaultCover());
  });
  serveApp(server, resolve(app));
  return server;
}

/** Each request for data takes up to so many milliseconds longer, half of them on its way here. */
function delayData(server: FastifyInstance, longest: number): void {
  const travel = async ({ url }: FastifyRequest) => {
    if (/^\/(v4|search)\//.test(url)) await wait((longest / 2) * (0.25 + 0.75 * Math.random()));
  };
  server.addHook('onRequest', travel);
  server.addHook('onSend', travel);
}

function serveApp(server: FastifyInstance, root: string): void {
  const built = existsSync(join(root, 'index.html'));
  if (built) {
    server.register(files, {
      root,
      cacheControl: false,
      setHeaders: (reply, path) => {
        const hashed = /-[\w-]{8}\.(js|css)$/.test(path);
        reply.setHeader('Cache-Control', hashed ? 'public, max-age=31536000, immutable' : 'no-cache');
      },
    });
  }
  // Any other address without a file extension is a page, which the app resolves itself.
  server.setNotFoundHandler((request, reply) => {
    const page = request.method === 'GET' && !/\.\w+$/.test(request.url.split('?')[0]);
    if (page && built) return reply.header('Cache-Control', 'no-cache').sendFile('index.html');
    return reply
      .code(404)
      .type('text/plain')
      .send(page ? 'The app is not built yet: run "npm run build".' : 'Not found.');
  });
}

export async function startService(options: { port: number; app?: string }): Promise<Service> {
  const server = buildService(options.app);
  const address = await server.listen({ port: options.port, host: 'localhost' });
  return { address: address.replace(/127\.0\.0\.1|\[::1\]/, 'localhost'), close: () => server.close() };
}
