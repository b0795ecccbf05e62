/*
 * Answers search queries in the form the app's search client expects, either for one index or as a
 * batch. Each query runs through `answer`, which merges its parameters, picks the index, finds and
 * filters the hits and only then cuts out the page, so the totals count all matches. Errors thrown
 * on the way end in the error handler, which passes on the text of an `ApiError` and replaces any
 * other.
 */
import type { FastifyPluginAsync } from 'fastify';
import { randomUUID } from 'node:crypto';
import { ApiError } from '../api-error';
import { memberNamed } from '../collections';
import { Records } from '../records';
import { findHits, indexes } from '../search-index';
import { distance, parsePoint, type Point } from '../world/geo';
import type { World } from '../world/world';

type Parameters = Record<string, string | number | boolean | undefined>;

/** The hosted search as the app's search client speaks to it. */
export const hostedSearch =
  (world: World): FastifyPluginAsync =>
  async server => {
    // The body is JSON, whatever its type says.
    server.removeAllContentTypeParsers();
    // With the built-in parsers removed, this one takes every content type. An empty body becomes
    // an empty object.
    server.addContentTypeParser('*', { parseAs: 'string' }, (_request, body, done) => {
      try {
        done(null, body ? JSON.parse(body as string) : {});
      } catch {
        done(new ApiError('The search could not be read.'));
      }
    });
    server.setErrorHandler<Error & { statusCode?: number }>((error, _request, reply) =>
      reply.code(error.statusCode ?? 500).send({ message: error instanceof ApiError ? error.message : 'The search does not answer.' }),
    );

    const answer = (indexName: string, sent: Parameters, origin: string) => {
      // `params` is a URL-encoded string whose values win over the fields beside it:
      // `query=stout&page=2` sets `page` to the text `2`. Values may therefore be text or typed,
      // which is why each is converted before use.
      const all: Parameters = { ...sent, ...Object.fromEntries(new URLSearchParams(String(sent['params'] ?? ''))) };
      // The suffix asks for exact matching on the index named before it. The user index has no
      // such variant and gives a 404.
      const exact = indexName.endsWith('_exact');
      const index = memberNamed(indexes, indexName.replace(/_exact$/, ''));
      if (!index || (exact && indexName === 'user_exact')) throw new ApiError(`There is no index called ${indexName}.`, 404);
      const page = Number(all['page'] ?? 0) || 0;
      // Text that is no number, or 0, falls back to 25, and 500 is cut to 100.
      const size = Math.min(100, Number(all['hitsPerPage'] ?? 25) || 25);
      const position = parsePoint(String(all['aroundLatLng'] ?? ''));
      // This comes before the index is read, so the hits are drawn from the world as it stands
      // after this call.
      if (position) world.settleTown(position);
      let hits = findHits(index(world, new Records(world, origin)), String(all['query'] ?? ''), exact).filter(
        allowed(String(all['filters'] ?? '')),
      );
      if (String(all['getRankingInfo']) === 'true') {
        // The distance is in kilometres and is sent as whole metres, so 1.234 becomes 1234.
        // Without a position it is measured from the harbour.
        hits = hits.map(hit => ({
          ...hit,
          _rankingInfo: { geoDistance: Math.round(distance(position ?? world.harbour, hit['_geoloc'] as Point, 'km') * 1000) },
        }));
      }
      // Pages count from 0. With 60 hits and a size of 25 there are 3 pages, and page 2 holds the
      // last 10. A page past the end is empty.
      return {
        hits: hits.slice(page * size, (page + 1) * size),
        page,
        nbHits: hits.length,
        nbPages: Math.ceil(hits.length / size),
        hitsPerPage: size,
        ...(String(all['clickAnalytics']) === 'true' ? { queryID: randomUUID().replaceAll('-', '') } : {}),
      };
    };

    server.post('/1/indexes/:index/:what', async request => {
      const { index, what } = request.params as { index: string; what: string };
      const body = (request.body ?? {}) as Parameters & { requests?: Parameters[] };
      const origin = `${request.protocol}://${request.host}`;
      // `*` marks a batch in which each request names its own index. The results keep the order of
      // the requests, and an error in one fails the whole batch.
      if (index !== '*') return answer(index, body, origin);
      if (what !== 'queries' || !Array.isArray(body.requests)) throw new ApiError('The search holds no requests.');
      return { results: body.requests.map(one => answer(String(one['indexName']), one, origin)) };
    });
    server.post('/1/events', async () => ({ status: 200, message: 'OK' }));
  };

/** `brewery_id:101 AND in_production:1` */
function allowed(filters: string): (hit: Record<string, unknown>) => boolean {
  // An empty filter text leaves no pairs, and `every` on an empty list lets all hits through.
  const wanted = filters
    .split(' AND ')
    .filter(Boolean)
    .map(filter => filter.trim().split(':'));
  // A field may hold one value or a list; `flat` makes both a list, and comparing as text lets the
  // number 101 match `101`. All pairs must match.
  return hit => wanted.every(([name, value]) => [hit[name]].flat().map(String).includes(value));
}
