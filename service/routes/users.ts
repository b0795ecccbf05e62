import type { User } from '../../src/core/records';
import type { Api } from '../api';
import type { Ask } from '../ask';
import { Refusal } from '../refusal';
import { dateText, items } from '../wire';
import { town } from '../world/places';
import type { Person } from '../world/types';
import type { World } from '../world/world';
import { firstCheckins, firstPhotos, pickCheckins } from './feeds';

export function users({ world, get }: Api): void {
  const named = (ask: Ask): Person => {
    const name = ask.param('name');
    const person = name ? world.named(name) : ask.caller;
    if (!person) throw new Refusal('There is no user with this name.');
    return person;
  };
  const getFor = (path: string, answer: (ask: Ask, person: Person) => unknown) => {
    get(path, ask => answer(ask, named(ask)));
    get(`${path}/:name`, ask => answer(ask, named(ask)));
  };

  getFor('/user/info', (ask, person) => ({ user: { ...ask.show.user(person), ...more(ask, world, person) } }));
  getFor('/user/checkins', (ask, person) => pickCheckins(ask, world, one => one.by === person && ask.includes(person)));
  getFor('/user/friends', (ask, person) => ({
    friends: items(ask.show.users(person.friends)),
    ...(ask.text('intent') === 'friendTagging'
      ? { intent: items(ask.show.users(new Set(world.tastings(ask.caller).flatMap(one => one.tagged))).slice(0, 25)) }
      : {}),
  }));

  get('/user/nearby', ask => {
    const lately = world.checkins.filter(one => Date.now() - one.at < 7_200_000 && one.venue && ask.caller.friends.has(one.by.uid));
    const near = ask.near(lately, one => one.venue?.at ?? town, ask.number('radius') ?? 5);
    return items(ask.show.users(new Set(near.map(({ item }) => item.by.uid))).slice(0, ask.limit(10)));
  });

  get('/user/user_beer_list', ask => [...new Set(world.tastings(ask.caller).map(one => one.beer.bid))]);
}

function more(ask: Ask, world: World, person: Person): Partial<User> {
  const { caller, show } = ask;
  const all = world.tastings(person);
  const visible = ask.includes(person);
  const size = ask.limit(5);
  const ratings = all.filter(one => one.rating);
  return {
    user_avatar_hd: show.avatar(person),
    user_cover_photo: show.address(person.cover ?? '/pictures/cover_default.jpg'),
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
    ...(ask.text('compact') === 'enhanced'
      ? {
          media: items(visible ? firstPhotos(ask, world, one => one.by === person, size) : []),
          checkins: firstCheckins(ask, world, one => visible && one.by === person, `/user/checkins/${person.user_name}`, size),
          events: items(
            [...world.events.values()]
              .filter(event => event.going.has(person.uid))
              .slice(0, 2)
              .map(event => show.event(event)),
          ),
          customlists: items(
            world.lists.filter(list => list.owner === person && (list.isPublic || person === caller)).map(list => show.list(list)),
          ),
          ...(person === caller
            ? {}
            : { friends_in_common: items(show.users([...person.friends].filter(uid => caller.friends.has(uid)))) }),
        }
      : {}),
    ...(ask.is('badges')
      ? { badges: items(person.badges.slice(0, ask.number('badgeLimit') ?? 5).flatMap(one => show.badge(one.badge_id, one) ?? [])) }
      : {}),
    ...(ask.is('rating_breakdown')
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
