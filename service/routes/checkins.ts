import type { Api } from '../api';
import type { Ask } from '../ask';
import { Refusal } from '../refusal';
import { items } from '../wire';
import { town, distance } from '../world/places';
import { flavours } from '../world/servings';
import type { Checkin, MentionedText, Person } from '../world/types';
import type { World } from '../world/world';
import { storePicture } from '../uploads';
import { pickCheckins } from './feeds';
import { promotionsOf } from './promotions';

const gone = 'This check-in is no longer here.';

/** Check-ins with their toasts and comments. */
export function checkins({ world, get, post }: Api): void {
  const found = (ask: Ask): Checkin => {
    const checkin = world.checkins.find(one => one.checkin_id === Number(ask.param()));
    if (!checkin) throw new Refusal(gone);
    return checkin;
  };
  const own = (ask: Ask): Checkin => {
    const checkin = found(ask);
    if (checkin.by !== ask.caller) throw new Refusal('This check-in belongs to somebody else.');
    return checkin;
  };

  get('/checkin/recent', ask => pickCheckins(ask, world, one => one.by === ask.caller || ask.caller.friends.has(one.by.uid), 10));
  get('/thepub', ask => pickCheckins(ask, world, one => !one.by.settings.is_private));
  get('/thepub/local', ask => {
    const here = ask.position ?? town;
    return pickCheckins(
      ask,
      world,
      one => !one.by.settings.is_private && !!one.venue && !one.venue.home && distance(here, one.venue.at) <= 25,
    );
  });

  get('/checkin/view/:id', ask => {
    const checkin = found(ask);
    const event = checkin.event && { event: ask.show.event(checkin.event) };
    return { checkin: { ...ask.show.checkin(checkin), ...event } };
  });

  post('/checkin/add', ask => {
    const beer = ask.find(world.beers, 'This Beer ID is invalid.', ask.text('bid'));
    const before = world.tastings(ask.caller).length;
    const earlier = world.tastings(ask.caller, beer);
    const month = earlier.filter(one => new Date(one.at).getMonth() === new Date().getMonth() && Date.now() - one.at < 31 * 86_400_000);
    const checkin = world.addCheckin({ by: ask.caller, beer, ...written(ask, world) });
    const record = ask.show.checkin(checkin);
    return {
      ...record,
      media: { ...record.media, photo_key: record.session_time },
      stats: { beer: ordinal(earlier.length + 1), beer_month: ordinal(month.length + 1) },
      promotions: items(promotionsOf(ask, world, checkin, before)),
      list_remove_options: items(
        world.lists
          .filter(list => list.owner === ask.caller && list.offersRemoval)
          .flatMap(list => list.items.filter(item => item.beer === beer).map(item => ({ list, item })))
          .map(({ list, item }) => ({
            list_item_id: item.list_item_id,
            list_name: list.name,
            quantity: item.quantity,
            quantity_to_remove: 1,
          })),
      ),
    };
  });

  post('/checkin/edit/:id', ask => {
    const checkin = own(ask);
    const changes = written(ask, world);
    world.rate(checkin.beer, checkin.rating, 0);
    if (ask.has('bid')) checkin.beer = ask.find(world.beers, 'This Beer ID is invalid.', ask.text('bid'));
    Object.assign(checkin, changes);
    world.rate(checkin.beer, 0, checkin.rating);
    return {};
  });

  post('/checkin/delete/:id', ask => {
    world.removeCheckin(own(ask));
    return {};
  });

  post('/photo/add/:id', async ask => {
    const checkin = own(ask);
    const { path } = await storePicture(world, ask.request);
    checkin.photo = { photo_id: world.nextId(), path, replaced: checkin.photo?.photo_id };
    return { media: { photo_id: checkin.photo.photo_id, ...ask.show.images(path) } };
  });
  post('/photo/delete/:id', ask => {
    const id = Number(ask.param());
    const checkin = world.checkins.find(({ photo, by }) => by === ask.caller && [photo?.photo_id, photo?.replaced].includes(id));
    if (!checkin) throw new Refusal('This photo is no longer here.');
    if (checkin.photo?.photo_id === id) checkin.photo = undefined;
    return {};
  });

  post('/checkin/removecheckinfriendtag/:id', ask => {
    const checkin = found(ask);
    checkin.tagged = checkin.tagged.filter(uid => uid !== ask.caller.uid);
    return {};
  });

  get('/checkin/validatelocation/:id', ask => {
    const { venue } = own(ask);
    return venue ? { result: 'success', ...venue.at } : { result: 'unknown' };
  });

  post('/checkin/toast/:id', ask => {
    const checkin = found(ask);
    const { uid } = ask.caller;
    const others = checkin.toasts.filter(toast => toast.by !== uid);
    checkin.toasts = others.length < checkin.toasts.length ? others : [{ by: uid, at: Date.now() }, ...others];
    return { toasts: ask.show.toasts(checkin, 0, 15) };
  });
  get('/checkin/viewtoasts/:id', ask => ({ toasts: ask.show.toasts(found(ask), ask.number('offset') ?? 0, 25) }));

  get('/checkin/viewcomments/:id', ask => ({ comments: ask.show.comments(found(ask)) }));
  post('/checkin/addcomment/:id', ask => {
    const checkin = found(ask);
    checkin.comments.push({ comment_id: world.nextId(), by: ask.caller, at: Date.now(), ...said(ask, world) });
    return { comments: ask.show.comments(checkin) };
  });
  const commentOf = (ask: Ask, may: (by: Person, owner: Person) => boolean) => {
    const place = world.comment(Number(ask.param()));
    if (!place) throw new Refusal('This comment is no longer here.');
    if (!may(place.comment.by, place.checkin.by)) throw new Refusal('This comment belongs to somebody else.');
    return place;
  };
  post('/checkin/editcomment/:id', ask => {
    const { checkin, comment } = commentOf(ask, by => by === ask.caller);
    Object.assign(comment, said(ask, world));
    return { comment: ask.show.comment(comment, checkin.by) };
  });
  post('/checkin/deletecomment/:id', ask => {
    const { checkin, comment } = commentOf(ask, (by, owner) => by === ask.caller || owner === ask.caller);
    checkin.comments = checkin.comments.filter(one => one !== comment);
    return { comments: ask.show.comments(checkin) };
  });

  get('/checkin/serving_types', ask => ask.show.servings());
  get('/checkin/flavor_profiles', ask => items(flavours.map((_, index) => ask.show.flavour(index + 1))));
}

/** The form of a check-in. What is missing is cleared. */
function written(ask: Ask, world: World) {
  const rating = ask.number('rating') ?? 0;
  if (rating < 0 || rating > 5 || (rating * 4) % 1) throw new Refusal('A rating goes from 0 to 5 in quarters.');
  const place = (field: string) => {
    const id = ask.text(field);
    return id ? ask.find(world.venues, 'We do not know this place.', id.replace('fsq-', '')) : undefined;
  };
  return {
    ...textOf(ask, world, ask.text('shout')),
    rating,
    venue: place('foursquare_id'),
    boughtAt: place('purchase_foursquare_id'),
    event: world.events.get(ask.number('event_id') ?? 0),
    container: ask.number('container_id') ?? 0,
    tagged: ask.ids('checkin_tags').filter(uid => ask.caller.friends.has(uid)),
    ...(ask.has('flavor_profiles') ? { flavours: ask.ids('flavor_profiles').filter(id => flavours[id - 1]) } : {}),
  };
}

function said(ask: Ask, world: World): MentionedText {
  const text = ask.text('comment').trim();
  if (!text) throw new Refusal('Please write a comment first.');
  return textOf(ask, world, text);
}

function textOf(ask: Ask, world: World, text: string): MentionedText {
  if (text.length > 140) throw new Refusal('Your comment is longer than 140 characters.');
  const mentions = ask.list('users_id').flatMap(mention => {
    const [uid, first, last] = mention.split(/[|,]/).map(Number);
    return world.people.has(uid) && first >= 0 && last >= first && last < text.length ? [{ uid, first, last }] : [];
  });
  return { text, mentions };
}

const ordinal = (n: number) => n + (['th', 'st', 'nd', 'rd'][n % 100 > 10 && n % 100 < 14 ? 0 : n % 10] ?? 'th');
