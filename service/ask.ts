import type { FastifyRequest } from 'fastify';
import type { Id, Unit } from '../src/core/records';
import { Records } from './records';
import { Refusal } from './refusal';
import { distance, town, type Point } from './world/places';
import type { Person } from './world/types';
import type { World } from './world/world';

type Fields = Record<string, string | string[] | undefined>;

/** One request: who asks, the fields sent, and the records as this caller sees them. */
export class Ask {
  readonly me?: Person;
  readonly show: Records;
  private readonly fields: Fields;

  constructor(
    world: World,
    readonly request: FastifyRequest,
  ) {
    const query = request.query as Fields;
    this.fields = request.method === 'POST' ? { ...query, ...(request.body as Fields | undefined) } : query;
    this.me = world.signedIn(lastOf(query['access_token']));
    this.show = new Records(world, `${request.protocol}://${request.host}`, this.me);
  }

  /** The caller of an endpoint that needs a token. */
  get caller(): Person {
    if (!this.me) throw new Refusal('Please sign in again.', 401);
    return this.me;
  }

  has(name: string): boolean {
    return this.fields[name] !== undefined;
  }

  text(name: string): string {
    return lastOf(this.fields[name]) ?? '';
  }

  is(name: string): boolean {
    return ['true', '1', 'on'].includes(this.text(name));
  }

  number(name: string): number | undefined {
    const text = this.text(name).trim();
    if (text === '') return undefined;
    const value = Number(text);
    if (!Number.isFinite(value)) throw new Refusal(`The value of ${name} is not a number.`);
    return value;
  }

  /** `name[]=a&name[]=b`. */
  list(name: string): string[] {
    return [this.fields[`${name}[]`] ?? []].flat();
  }

  /** `name=4,7`, or one `name[]` for each. */
  ids(name: string): Id[] {
    return [...this.list(name), this.text(name)]
      .flatMap(text => text.split(','))
      .filter(Boolean)
      .map(Number);
  }

  param(name = 'id'): string {
    return (this.request.params as Record<string, string>)[name] ?? '';
  }

  /** The record that the path names. */
  find<T>(from: Map<Id, T>, refusal: string, id: string | number = this.param()): T {
    const found = from.get(Number(id));
    if (!found) throw new Refusal(refusal);
    return found;
  }

  /** The town lies wherever the app is opened: a caller from far away stands at its harbour. */
  get position(): Point | undefined {
    const lat = this.number('lat');
    const lng = this.number('lng');
    if (!lat || !lng) return undefined;
    return distance({ lat, lng }, town) > 500 ? town : { lat, lng };
  }

  get unit(): Unit {
    return (this.text('dist_pref') || this.text('dis_pref')) === 'km' ? 'km' : 'm';
  }

  /** What lies within the radius that was asked for, nearest first. */
  near<T>(items: Iterable<T>, at: (item: T) => Point, radius = this.number('radius') ?? 25): { item: T; distance: number }[] {
    const { position, unit } = this;
    if (!position) throw new Refusal('Where are you? We need your location for this.');
    return [...items]
      .map(item => ({ item, distance: distance(position, at(item), unit) }))
      .filter(entry => entry.distance <= radius)
      .sort((a, b) => a.distance - b.distance);
  }

  /** Whose check-ins the caller sees: `type` is "friends", "filter" for the caller's own, or "" for everyone. */
  includes(person: Person, type = ''): boolean {
    const { caller } = this;
    if (person === caller) return type !== 'friends';
    return caller.friends.has(person.uid) ? type !== 'filter' : type === '' && !person.settings.is_private;
  }

  /** The slice that `offset` and `limit` ask for. */
  slice<T>(all: T[], size: number): T[] {
    const offset = Math.max(0, this.number('offset') ?? 0);
    return all.slice(offset, offset + this.limit(size));
  }

  limit(size: number): number {
    return Math.min(50, Math.max(1, this.number('limit') ?? size));
  }
}

const lastOf = (value: string | string[] | undefined) => (Array.isArray(value) ? value[value.length - 1] : value);
