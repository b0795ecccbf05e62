import type { User } from '../../src/core/records';
import type { Router } from '../router';
import type { ApiRequest } from '../api-request';
import { ApiError } from '../api-error';
import { dateText, items } from '../format';
import { town } from '../world/geo';
import type { Person } from '../world/types';
import type { World } from '../world/world';
import { firstCheckins, firstPhotos, checkinPage } from '../checkin-pages';

export function userRoutes({ world, get }: Router): void {
  const named = (request: ApiRequest): Person => {
    const name = request.param('name');
    const person = name ? world.personNamed(name) : request.caller;
    if (!person) throw new ApiError('There is no user with this name.');
    return person;
  };
  const getFor = (path: string, handler: (request: ApiRequest, person: Person) => unknown) => {
    get(path, request => handler(request, named(request)));
    get(`${path}/:name`, request => handler(request, named(request)));
  };

  getFor('/user/info', (request, person) => ({ user: { ...request.records.user(person), ...details(request, world, person) } }));
  getFor('/user/checkins', (request, person) => checkinPage(request, world, one => one.by === person && request.canSee(person)));
  getFor('/user/friends', (request, person) => ({
    friends: items(request.records.users(person.friends)),
    ...(request.text('intent') === 'friendTagging'
      ? { intent: items(request.records.users(new Set(world.checkinsOf(request.caller).flatMap(one => one.tagged))).slice(0, 25)) }
      : {}),
  }));

  get('/user/nearby', request => {
    const lately = world.checkins.filter(one => Date.now() - one.at < 7_200_000 && one.venue && request.caller.friends.has(one.by.uid));
    const near = request.near(lately, one => one.venue?.at ?? town, request.number('radius') ?? 5);
    return items(request.records.users(new Set(near.map(({ item }) => item.by.uid))).slice(0, request.limit(10)));
  });

  get('/user/user_beer_list', request => [...new Set(world.checkinsOf(request.caller).map(one => one.beer.bid))]);
}

function details(request: ApiRequest, world: World, person: Person): Partial<User> {
  const { caller, records } = request;
  const all = world.checkinsOf(person);
  const visible = request.canSee(person);
  const size = request.limit(5);
  const ratings = all.filter(one => one.rating);
  return {
    user_avatar_hd: records.avatar(person),
    user_cover_photo: records.address(person.cover ?? '/pictures/cover_default.jpg'),
    bio: person.bio,
    location: person.location,
    date_joined: dateText(person.joined),
    block_status: 'none',
    contact: person.settings.contact,
    stats: {
      total_checkins: all.length,
      total_beers: new Set(all.map(one => one.beer)).size,
      total_badges: person.badges.length,
      total_friends: person.friends.size,
    },
    ...(person === caller
      ? { settings: { email_address: person.email } }
      : { subscribe: { is_subscribed: false, subscribe_type: 'none' } }),
    ...(request.text('compact') === 'enhanced'
      ? {
          media: items(visible ? firstPhotos(request, world, one => one.by === person, size) : []),
          checkins: firstCheckins(request, world, one => visible && one.by === person, `/user/checkins/${person.user_name}`, size),
          events: items(
            [...world.events.values()]
              .filter(event => event.going.has(person.uid))
              .slice(0, 2)
              .map(event => records.event(event)),
          ),
          customlists: items(
            world.lists.filter(list => list.owner === person && (list.isPublic || person === caller)).map(list => records.list(list)),
          ),
          ...(person === caller
            ? {}
            : { friends_in_common: items(records.users([...person.friends].filter(uid => caller.friends.has(uid)))) }),
        }
      : {}),
    ...(request.flag('badges')
      ? { badges: items(person.badges.slice(0, request.number('badgeLimit') ?? 5).flatMap(one => records.badge(one.badge_id, one) ?? [])) }
      : {}),
    ...(request.flag('rating_breakdown')
      ? {
          rating_breakdown: items(
            Array.from({ length: 20 }, (_, i) => ({
              rating_score: (i + 1) / 4,
              count: ratings.filter(one => one.rating === (i + 1) / 4).length,
            })),
          ),
        }
      : {}),
  };
}
