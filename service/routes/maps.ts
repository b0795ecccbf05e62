import type { FastifyPluginAsync, FastifyReply } from 'fastify';
import { setTimeout } from 'node:timers/promises';
import { drawMap, drawTile } from '../drawing/map';
import { parsePoint } from '../world/geo';
import type { World } from '../world/world';

/** Map tiles, and the small map of one place. */
export const maps =
  (world: World): FastifyPluginAsync =>
  async server => {
    // The town may stand elsewhere after the next start.
    const send = (reply: FastifyReply, picture: string) => reply.type('image/svg+xml').header('Cache-Control', 'no-store').send(picture);

    for (const path of ['/pictures/map', '/maps/api/staticmap'])
      server.get<{ Querystring: { center?: string } }>(path, (request, reply) =>
        send(reply, drawMap(parsePoint(String(request.query.center)) ?? world.harbour, world.harbour)),
      );

    server.get<{ Params: Record<'z' | 'x' | 'y', string>; Querystring: { again?: string } }>(
      '/pictures/map/:z/:x/:y',
      async (request, reply) => {
        const [zoom, column, row] = [request.params.z, request.params.x, request.params.y].map(Number);
        const isBelow = (limit: number) => (value: number) => Number.isInteger(value) && value >= 0 && value < limit;
        if (!isBelow(23)(zoom) || ![column, row].every(isBelow(2 ** zoom))) return reply.callNotFound();
        if (!world.isTownSettled) {
          // A map asks for its tiles and its pins at the same moment, and the request for the pins is about to settle the town. A browser
          // opens only six connections, so the redirect first lets that request overtake the tiles.
          if (!request.query.again) return reply.redirect(`/pictures/map/${zoom}/${column}/${row}?again=1`);
          await setTimeout(200);
        }
        return send(reply, drawTile(zoom, column, row, world.harbour));
      },
    );
  };
