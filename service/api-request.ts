import type { FastifyRequest } from 'fastify';
import type { Id, Unit, UnreadCount } from '../src/core/records';
import { ApiError } from './api-error';
import { Records } from './records';
import { distance, nowhere, type Point } from './world/geo';
import { seesActivity } from './world/relationships';
import type { Person } from './world/types';
import type { World } from './world/world';

type Fields = Record<string, string | string[] | undefined>;

/** A request to the API: its caller, its query and form fields, and the records as this caller sees them. */
export class ApiRequest {
  readonly me?: Person;
  readonly records: Records;
  /** Set by a handler whose response must carry the counts from before its own change. */
  unreadCount?: UnreadCount;
  private readonly fields: Fields;

  constructor(
    private readonly world: World,
    readonly raw: FastifyRequest,
  ) {
    const query = raw.query as Fields;
    this.fields = raw.method === 'POST' ? { ...query, ...(raw.body as Fields | undefined) } : query;
    this.me = world.personWithToken(lastOf(query['access_token']));
    this.records = new Records(world, `${raw.protocol}://${raw.host}`, this.me);
  }

  /** The caller of an endpoint that needs a token. */
  get caller(): Person {
    if (!this.me) throw new ApiError('Please sign in again.', 401);
    return this.me;
  }

  /** The user that the path names, or else the caller. */
  get namedPerson(): Person {
    const name = this.param('name');
    const person = name ? this.world.personNamed(name) : this.caller;
    if (!person) throw new ApiError('There is no user with this name.');
    return person;
  }

  /** As `namedPerson`, for endpoints that show nothing but this user's activity. */
  get visiblePerson(): Person {
    const person = this.namedPerson;
    if (!this.canSee(person)) throw new ApiError('You cannot see the activity of this user.');
    return person;
  }

  has(name: string): boolean {
    return this.fields[name] !== undefined;
  }

  text(name: string): string {
    return lastOf(this.fields[name]) ?? '';
  }

  flag(name: string): boolean {
    return ['true', '1', 'on'].includes(this.text(name));
  }

  number(name: string): number | undefined {
    const text = this.text(name).trim();
    if (text === '') return undefined;
    const value = Number(text);
    if (!Number.isFinite(value)) throw new ApiError(`The value of ${name} is not a number.`);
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

  /** Whether a filter field includes the id. A filter that was not sent includes all. */
  allows(name: string, id: Id): boolean {
    const ids = this.ids(name);
    return !ids.length || ids.includes(id);
  }

  param(name = 'id'): string {
    return (this.raw.params as Record<string, string>)[name] ?? '';
  }

  /** The record with the id in the path, or an error with the message `notFound`. */
  find<T>(from: Map<Id, T>, notFound: string, id: string | number = this.param()): T {
    const found = from.get(Number(id));
    if (!found) throw new ApiError(notFound);
    return found;
  }

  /** The position that was sent, by a search or with a check-in. */
  get position(): Point | undefined {
    const lat = this.number('lat') ?? this.number('geolat');
    const lng = this.number('lng') ?? this.number('geolng');
    return lat && lng ? { lat, lng } : undefined;
  }

  /** The caller's zone in hours east of UTC, if it was sent. */
  get utcOffset(): number | undefined {
    const hours = this.number('timezoneOffset');
    if (hours && Math.abs(hours) > 24) throw new ApiError('This time zone does not exist.');
    return hours;
  }

  get unit(): Unit {
    return (this.text('dist_pref') || this.text('dis_pref')) === 'km' ? 'km' : 'm';
  }

  /** What lies within the radius that was asked for, nearest first. */
  near<T>(items: Iterable<T>, at: (item: T) => Point, radius = this.number('radius') ?? 25): { item: T; distance: number }[] {
    const { position, unit } = this;
    if (!position) throw new ApiError('Where are you? We need your location for this.');
    return [...items]
      .filter(item => at(item) !== nowhere)
      .map(item => ({ item, distance: distance(position, at(item), unit) }))
      .filter(entry => entry.distance <= radius)
      .sort((a, b) => a.distance - b.distance);
  }

  /** Whose check-ins the caller sees: `type` is "friends", "filter" for the caller's own, or "" for everyone. */
  canSee(person: Person, type = ''): boolean {
    const { caller } = this;
    if (type === 'friends') return caller.friends.has(person.uid);
    return type === 'filter' ? person === caller : seesActivity(caller, person);
  }

  /** The part of a list that `offset` and `limit` ask for. */
  page<T>(all: T[], size: number): T[] {
    const offset = Math.max(0, this.number('offset') ?? 0);
    return all.slice(offset, offset + this.limit(size));
  }

  limit(size: number): number {
    return Math.min(50, Math.max(1, this.number('limit') ?? size));
  }
}

const lastOf = (value: string | string[] | undefined) => (Array.isArray(value) ? value[value.length - 1] : value);
