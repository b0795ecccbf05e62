import type { FastifyPluginAsync } from 'fastify';
import { drawPortrait } from '../drawing/portraits';
import type { World } from '../world/world';

export const pictures =
  (world: World): FastifyPluginAsync =>
  async server => {
    server.get('/people/:name.svg', async (request, reply) => {
      const face = world.named((request.params as { name: string }).name)?.face;
      if (!face) return reply.callNotFound();
      return reply.type('image/svg+xml').header('Cache-Control', 'public, max-age=86400').send(drawPortrait(face));
    });
  };
