import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { ApiError } from './api-error';
import type { World } from './world/world';

const kinds: [type: string, start: RegExp][] = [
  ['image/jpeg', /^\xff\xd8\xff/],
  ['image/png', /^\x89PNG/],
  ['image/gif', /^GIF8/],
  ['image/webp', /^RIFF....WEBP/s],
];

/** Stores an uploaded picture. Its type is read from its first bytes, not from the declared content type. */
export async function storePicture(world: World, request: FastifyRequest): Promise<{ path: string; fields: Record<string, string> }> {
  if (!request.isMultipart()) throw new ApiError('There is no photo in this upload.');
  const fields: Record<string, string> = {};
  let data: Buffer | undefined;
  for await (const part of request.parts()) {
    if (part.type === 'file') data = await part.toBuffer();
    else fields[part.fieldname] = String(part.value);
  }
  const start = data?.subarray(0, 16).toString('latin1') ?? '';
  const type = kinds.find(([, mark]) => mark.test(start))?.[0];
  if (!data || !type) throw new ApiError('This photo could not be read.');
  const name = randomUUID(); // browsers cache pictures, so an address must not be reused after a restart
  world.uploads.set(name, { type, data });
  return { path: `/pictures/uploads/${name}`, fields };
}
