import type { FastifyRequest } from 'fastify';

const ownNames = ['localhost', '127.0.0.1', '[::1]'];
/** An Android emulator calls this machine 10.0.2.2. The variable HOSTS adds the hosts of tunnels, as "one.example,two.example". */
const hosts = [...ownNames, '10.0.2.2', ...(process.env['HOSTS']?.split(',') ?? [])];

/**
 * Whether a page or an app of this machine sends the request. Any other web page that the user visits could sign in here too, and read
 * where they are.
 */
export function isFromHere({ headers: { host = '', origin } }: FastifyRequest): boolean {
  if (!hosts.includes(nameOf(host))) return false;
  const caller = origin?.replace(/^[\w+.-]+:\/\//, '');
  return caller === undefined || caller === host || ownNames.includes(nameOf(caller));
}

const nameOf = (host: string): string => host.replace(/:\d+$/, '').toLowerCase();
