/*
 * Lets tests call the service without opening a port, by injecting requests into a server that is
 * rebuilt before each test. `signIn` trades a name for a token and returns a client that uses the
 * current `service`, so a client must not be kept for a later test.
 */
import { beforeEach } from 'vitest';
import { buildService } from './start';

/** Each test of a file that imports this gets a service and a world of its own. */
export let service: ReturnType<typeof buildService>;

beforeEach(() => {
  // Without an index.html in this folder the server registers no static files, so tests need no
  // built app.
  service = buildService('no-app');
});

/** A client that is signed in as this user. */
export async function signIn(name: string) {
  const form = { 'content-type': 'application/x-www-form-urlencoded' };
  const signedIn = await service.inject({
    method: 'POST',
    url: '/v4/xauth',
    headers: form,
    payload: `user_name=${name}&user_password=${name}`,
  });
  const token = signedIn.json().response.access_token as string;
  const request = async (method: 'GET' | 'POST', path: string, payload?: string) => {
    const url = `/v4${path}${path.includes('?') ? '&' : '?'}access_token=${token}`;
    const reply = await service.inject({ method, url, headers: form, payload });
    return { status: reply.statusCode, ...reply.json() };
  };
  // Throws on a status other than 200, so a test that expects a refusal must use `request`.
  const succeed = async <T>(method: 'GET' | 'POST', path: string, payload?: string) => {
    const { status, meta, response } = await request(method, path, payload);
    if (status !== 200) throw new Error(`${method} ${path} answered ${status}: ${meta.error_detail}`);
    return response as T;
  };
  return {
    token,
    request,
    get: <T>(path: string) => succeed<T>('GET', path),
    post: <T>(path: string, payload?: string) => succeed<T>('POST', path, payload),
  };
}

export type Client = Awaited<ReturnType<typeof signIn>>;
