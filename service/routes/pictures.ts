/*
 * Serves images under one route per kind, plus photos, list entry photos, the default cover and
 * uploads. A drawing function turns the name in the address into an SVG text, or into undefined if
 * there is no such subject. `send` then makes a bitmap of it, or answers not found. Uploads skip
 * the drawing and go out with the type and data they were stored with.
 */
import type { FastifyPluginAsync, FastifyReply, FastifyRequest } from 'fastify';
import { factsOf } from '../badge-records';
import { drawCover, drawDefaultCover } from '../drawing/covers';
import { drawBadge, drawCategory, drawLogo, drawStyle, drawVessel } from '../drawing/emblems';
import { drawLabel } from '../drawing/labels';
import { drawPortrait, drawSilhouette } from '../drawing/portraits';
import { drawScene } from '../drawing/scenes';
import { rasterize } from '../rasterize';
import { featured } from '../world/featured';
import { servings } from '../world/servings';
import { styles } from '../world/styles';
import type { Beer } from '../world/types';
import type { World } from '../world/world';

/**
 * Undefined means that nothing goes by this name, which `send` turns into a not-found answer.
 */
type Draw = (name: string) => string | undefined;

/**
 * Compared with the venue's category as a whole, so the spelling must match exactly.
 */
const outdoors = ['Beach', 'Park', 'Garden', 'Beer Garden', 'Campground', 'Festival'];
/**
 * 86400 seconds, so clients may show a picture for a day before they ask again.
 */
const cached = 'public, max-age=86400';

/** All pictures of the world, drawn when they are asked for. */
export const pictures =
  (world: World): FastifyPluginAsync =>
  async server => {
    // The keys become path segments of the routes below, so renaming one changes public addresses.
    const draws: Record<string, Draw> = {
      // An id that is no number becomes NaN, which finds no beer and ends as not found.
      beers: id => drawn(world.beers.get(Number(id)), drawLabel),
      breweries: id => drawn(world.breweries.get(Number(id)), drawLogo),
      people: name => drawn(world.personNamed(name)?.face, drawPortrait),
      // The app knows a default avatar by this domain in its address.
      'gravatar.com': drawSilhouette,
      covers: drawCover,
      // `parseInt` stops at the first character that is no digit, so "12-locked" gives badge 12,
      // and the ending alone selects the locked drawing.
      badges: name => drawn(factsOf(parseInt(name)), facts => drawBadge(facts, name.endsWith('-locked'))),
      categories: name => drawCategory(name.replace('.png', '')),
      // Strips the size suffix as well: "pub_bg_64.png" becomes "pub".
      categories_v2: name => drawCategory(name.replace(/_bg_\d+\.png$/, '')),
      servings: drawVessel,
      // Style ids count from 1 and the array from 0, so id 1 reads `styles[0]`.
      styles: id => drawn(styles[Number(id) - 1], drawStyle),
      // A tile leads to its picture in two steps: the id finds the featured list, and the list's
      // `art` is the name of the beer whose label is drawn.
      tiles: id => {
        const art = featured.find(list => list.id === Number(id))?.art;
        return drawn(
          [...world.beers.values()].find(beer => beer.name === art),
          drawLabel,
        );
      },
    };
    const send = async (reply: FastifyReply, picture: string | undefined, width?: number) => {
      if (!picture) return reply.callNotFound();
      const bitmap = await rasterize(picture, width);
      reply.header('Cache-Control', cached);
      // If `rasterize` yields no bitmap, the SVG itself is sent, so the picture still shows.
      return bitmap ? reply.type('image/webp').send(bitmap) : reply.type('image/svg+xml').send(picture);
    };

    for (const [kind, draw] of Object.entries(draws)) {
      server.get(`/${kind}/:name`, (request, reply) => send(reply, draw((request.params as { name: string }).name)));
    }
    const sendPhoto = (request: FastifyRequest, reply: FastifyReply, beer: Beer, container = 0, isOutside = false) => {
      // `container` counts from 1. The default 0 reads index -1, which is undefined, and the scene
      // gets an empty serving name.
      const scene = drawScene((request.params as { id: string }).id, beer, servings[container - 1]?.[0] ?? '', isOutside);
      const wanted = Number((request.query as { width?: string }).width);
      // Just 200 and 700 are taken as they are; 500, a missing width or plain text all end at
      // 1300. This keeps the number of sizes to be rendered small.
      return send(reply, scene, [200, 700].find(width => width === wanted) ?? 1300);
    };
    server.get('/photos/:id', (request, reply) => {
      const { id } = request.params as { id: string };
      const checkin = world.checkins.find(one => one.photo?.photo_id === Number(id));
      if (!checkin) return reply.callNotFound();
      // A check-in without a venue is compared as an empty text, which is not in the list, so its
      // scene is drawn indoors.
      return sendPhoto(request, reply, checkin.beer, checkin.container, outdoors.includes(checkin.venue?.category ?? ''));
    });
    // The sample photos of list entries.
    server.get('/entries/:id', (request, reply) => {
      const { id } = request.params as { id: string };
      const entry = world.lists.flatMap(list => list.items).find(one => one.list_item_id === Number(id));
      return entry?.beer ? sendPhoto(request, reply, entry.beer, entry.container) : reply.callNotFound();
    });
    server.get('/cover_default.jpg', (_request, reply) => send(reply, drawDefaultCover()));
    server.get('/uploads/:name', (request, reply) => {
      const upload = world.uploads.get((request.params as { name: string }).name);
      if (!upload) return reply.callNotFound();
      return reply.type(upload.type).headers({ 'Cache-Control': cached, 'X-Content-Type-Options': 'nosniff' }).send(upload.data);
    });
  };

/**
 * Passes a missing subject through as undefined, so the drawing functions need no check of their
 * own.
 */
const drawn = <T>(subject: T | undefined, draw: (subject: T) => string) => subject && draw(subject);
