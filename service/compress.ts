/*
 * Returns a payload either untouched or gzipped, depending on the request, the status and the
 * content type. Streams are piped and other payloads are packed in one go.
 */
import { Readable } from 'node:stream';
import { createGzip, gzipSync } from 'node:zlib';
import type { FastifyReply, FastifyRequest } from 'fastify';

const compressible = /^(text|application\/(json|javascript)|image\/svg)/;

/** Gzips responses as a production server does, so that load times measured locally are realistic. */
export async function compress(request: FastifyRequest, reply: FastifyReply, payload: unknown): Promise<unknown> {
  const wanted = /\bgzip\b/.test(request.headers['accept-encoding'] ?? '');
  // Replies to HEAD and those with status 304 carry no body to pack.
  if (!wanted || request.method === 'HEAD' || reply.statusCode === 304 || !compressible.test(String(reply.getHeader('content-type'))))
    return payload;
  const small = typeof payload === 'string' && payload.length < 1000;
  if (!payload || small) return payload;
  // The length was that of the unpacked body and would no longer match.
  reply.removeHeader('content-length');
  reply.header('Content-Encoding', 'gzip');
  return payload instanceof Readable ? payload.pipe(createGzip()) : gzipSync(payload as string | Buffer);
}
