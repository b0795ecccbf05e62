/*
 * Answers with a short tag, the address hashed and written in base 36; share reports are just
 * acknowledged.
 */
import { hash } from '../world/random';
import type { Router } from '../router';

export function sharingRoutes({ post }: Router): void {
  post('/helpers/shorten', request => ({ domain: request.records.address('/s'), data: { tag: hash(request.text('url')).toString(36) } }));
  post('/helpers/track_facebook_social_share/:id', () => ({}));
}
