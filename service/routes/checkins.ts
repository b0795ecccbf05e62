/*
 * Creates, changes, shows and removes check-ins, with their photos, toasts and comments. Handlers
 * first fetch their subject through a guard: existing checks that it is there, visible that the
 * caller may see it, own that the caller made it, and commentOf does the like for comments. Adding
 * and editing share checkinForm, and shouts and comments share textOf, so limits and mention rules
 * are the same in both. The check-in objects are changed in place, so later requests see the
 * result.
 */
import type { Router } from '../router';
import type { ApiRequest } from '../api-request';
import { ApiError } from '../api-error';
import { items } from '../format';
import { flavours } from '../world/servings';
import type { Checkin, MentionedText, Person } from '../world/types';
import type { World } from '../world/world';
import { storePicture } from '../uploads';
import { promotionsOf } from '../checkin-promotions';
import { unknownBeer } from './beers';

const gone = 'This check-in is no longer here.';

/** Check-ins with their photos, toasts and comments. */
export function checkinRoutes({ world, get, post }: Router): void {
  const existing = (request: ApiRequest): Checkin => {
    const checkin = world.checkins.find(one => one.checkin_id === Number(request.param()));
    if (!checkin) throw new ApiError(gone);
    return checkin;
  };
  const visible = (request: ApiRequest): Checkin => {
    const checkin = existing(request);
    if (!request.canSee(checkin.by)) throw new ApiError('You cannot see this check-in.');
    return checkin;
  };
  const own = (request: ApiRequest): Checkin => {
    const checkin = existing(request);
    if (checkin.by !== request.caller) throw new ApiError('This check-in belongs to somebody else.');
    return checkin;
  };

  get('/checkin/view/:id', request => {
    const checkin = visible(request);
    // Without an event this is undefined, and spreading undefined adds no key.
    const event = checkin.event && { event: request.records.event(checkin.event) };
    return { checkin: { ...request.records.checkin(checkin), ...event } };
  });

  post('/checkin/add', request => {
    const beer = request.find(world.beers, unknownBeer, request.text('bid'));
    // Counted before the new check-in is stored. Taken afterwards, this number and the earlier
    // ones for the beer would include it, and the ordinals below would be one too high.
    const before = world.checkinsOf(request.caller).length;
    const earlier = world.checkinsOf(request.caller, beer);
    // The month number alone would also match last year, hence the limit of 31 days. On 15 March a
    // check-in of 1 March counts, one of 20 February does not, and neither does one from March a
    // year ago.
    const month = earlier.filter(one => new Date(one.at).getMonth() === new Date().getMonth() && Date.now() - one.at < 31 * 86_400_000);
    const checkin = world.addCheckin({ by: request.caller, beer, ...checkinForm(request, world) });
    const record = request.records.checkin(checkin);
    // Two earlier check-ins of this beer make the new one the 3rd. The lists offered for removal
    // are the caller's own that ask for it, with one option for each entry of this beer.
    return {
      ...record,
      media: { ...record.media, photo_key: record.session_time },
      stats: { beer: ordinal(earlier.length + 1), beer_month: ordinal(month.length + 1) },
      promotions: items(promotionsOf(request, world, checkin, before)),
      list_remove_options: items(
        world.lists
          .filter(list => list.owner === request.caller && list.offersRemoval)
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

  post('/checkin/edit/:id', request => {
    const checkin = own(request);
    const changes = checkinForm(request, world);
    // The old rating is withdrawn while the check-in still points at its old beer, and the new one
    // is entered after the changes, so each lands on the right beer when the beer itself is
    // changed.
    world.rate(checkin.beer, checkin.rating, 0);
    if (request.has('bid')) checkin.beer = request.find(world.beers, unknownBeer, request.text('bid'));
    // Keys with an undefined value overwrite too, which is how a venue is cleared. Flavours are
    // the exception: checkinForm leaves out the key when the field was not sent, so the old ones
    // stay.
    Object.assign(checkin, changes);
    world.rate(checkin.beer, 0, checkin.rating);
    return {};
  });

  post('/checkin/delete/:id', request => {
    world.removeCheckin(own(request));
    return {};
  });

  post('/photo/add/:id', async request => {
    const checkin = own(request);
    // Ownership is checked before this, so nothing is stored for somebody else's check-in.
    const { path } = await storePicture(world, request.raw);
    // The id of the former photo is remembered for one step back, which the delete route below
    // relies on.
    checkin.photo = { photo_id: world.nextId(), path, replaced: checkin.photo?.photo_id };
    return { media: { photo_id: checkin.photo.photo_id, ...request.records.images(path) } };
  });
  post('/helpers/log_photo_errors', () => ({}));
  post('/photo/delete/:id', request => {
    const id = Number(request.param());
    // If photo 90 replaced photo 70, both ids find the check-in. A request to delete 70 then
    // succeeds without touching 90, and a request to delete 90 clears the photo.
    const checkin = world.checkins.find(({ photo, by }) => by === request.caller && [photo?.photo_id, photo?.replaced].includes(id));
    if (!checkin) throw new ApiError('This photo is no longer here.');
    if (checkin.photo?.photo_id === id) checkin.photo = undefined;
    return {};
  });

  post('/checkin/removecheckinfriendtag/:id', request => {
    // Visibility is not asked for, so people can take their own tag off a check-in that they
    // cannot see. Other tags are left alone.
    const checkin = existing(request);
    checkin.tagged = checkin.tagged.filter(uid => uid !== request.caller.uid);
    return {};
  });

  get('/checkin/validatelocation/:id', request => {
    const { venue } = own(request);
    return venue ? { result: 'success', ...venue.at } : { result: 'unknown' };
  });

  post('/checkin/toast/:id', request => {
    const checkin = visible(request);
    const { uid } = request.caller;
    const others = checkin.toasts.filter(toast => toast.by !== uid);
    // If filtering made the list shorter, the caller had toasted already and the toast is taken
    // back. Otherwise a new one goes in front, so the latest stay first.
    checkin.toasts = others.length < checkin.toasts.length ? others : [{ by: uid, at: world.now() }, ...others];
    return { toasts: request.records.toasts(checkin, 0, 15) };
  });
  get('/checkin/viewtoasts/:id', request => ({ toasts: request.records.toasts(visible(request), request.number('offset') ?? 0, 25) }));

  get('/checkin/viewcomments/:id', request => ({ comments: request.records.comments(visible(request)) }));
  post('/checkin/addcomment/:id', request => {
    const checkin = visible(request);
    // The form is read before push runs, so an empty or too long comment adds nothing.
    checkin.comments.push({ comment_id: world.nextId(), by: request.caller, at: world.now(), ...commentForm(request, world) });
    return { comments: request.records.comments(checkin) };
  });
  // The rule receives the writer of the comment and the owner of the check-in, so each route
  // states who may act.
  const commentOf = (request: ApiRequest, may: (by: Person, owner: Person) => boolean) => {
    const place = world.findComment(Number(request.param()));
    if (!place) throw new ApiError('This comment is no longer here.');
    if (!may(place.comment.by, place.checkin.by)) throw new ApiError('This comment belongs to somebody else.');
    return place;
  };
  post('/checkin/editcomment/:id', request => {
    const { checkin, comment } = commentOf(request, by => by === request.caller);
    // Text and mentions are replaced together, since the mentions are positions in the text. The
    // id and the time stay.
    Object.assign(comment, commentForm(request, world));
    return { comment: request.records.comment(comment, checkin.by) };
  });
  post('/checkin/deletecomment/:id', request => {
    // The owner of a check-in may remove comments of others from it, but editing is left to the
    // writer.
    const { checkin, comment } = commentOf(request, (by, owner) => by === request.caller || owner === request.caller);
    checkin.comments = checkin.comments.filter(one => one !== comment);
    return { comments: request.records.comments(checkin) };
  });

  get('/checkin/serving_types', request => request.records.servings());
  get('/checkin/flavor_profiles', request => items(flavours.map((_, index) => request.records.flavour(index + 1))));
}

/** The form fields of a check-in. A field that is left out clears its value. */
function checkinForm(request: ApiRequest, world: World) {
  const rating = request.number('rating') ?? 0;
  // A quarter step times 4 is whole: 3.75 gives 15, while 3.8 gives 15.2 and is refused. A rating
  // left out becomes 0, which counts as unrated.
  if (rating < 0 || rating > 5 || (rating * 4) % 1) throw new ApiError('A rating goes from 0 to 5 in quarters.');
  const place = (field: string) => {
    const id = request.text(field);
    // The id may carry a prefix: fsq-12 and 12 name the same venue. An empty field means no place,
    // but an unknown id is refused.
    return id ? request.find(world.venues, 'We do not know this place.', id.replace('fsq-', '')) : undefined;
  };
  // An unknown event, a tag for somebody who is not a friend and an unknown flavour are dropped
  // silently instead of refusing the form.
  return {
    ...textOf(request, world, request.text('shout')),
    rating,
    venue: place('foursquare_id'),
    boughtAt: place('purchase_foursquare_id'),
    event: world.events.get(request.number('event_id') ?? 0),
    container: request.number('container_id') ?? 0,
    tagged: request.ids('checkin_tags').filter(uid => request.caller.friends.has(uid)),
    ...(request.has('flavor_profiles') ? { flavours: request.ids('flavor_profiles').filter(id => flavours[id - 1]) } : {}),
  };
}

function commentForm(request: ApiRequest, world: World): MentionedText {
  // Trimming comes first, so a comment of spaces is refused, and both the length and the mention
  // positions are judged on the trimmed text.
  const text = request.text('comment').trim();
  if (!text) throw new ApiError('Please write a comment first.');
  return textOf(request, world, text);
}

function textOf(request: ApiRequest, world: World, text: string): MentionedText {
  if (text.length > 140) throw new ApiError('Your comment is longer than 140 characters.');
  const mentions = request.list('users_id').flatMap(mention => {
    // A mention such as 12|0|4 says that characters 0 to 4 name person 12. The last position is
    // included, so a text of 5 characters allows 4 but not 5. Missing or unreadable positions fail
    // the comparisons, and the mention is dropped while the text is kept.
    const [uid, first, last] = mention.split(/[|,]/).map(Number);
    return world.people.has(uid) && first >= 0 && last >= first && last < text.length ? [{ uid, first, last }] : [];
  });
  return { text, mentions };
}

/**
 * 11 to 13 are sent to th, also in 112, before the last digit is looked at. So 21 gives 21st, and
 * digits from 4 up fall off the list and get th.
 */
const ordinal = (n: number) => n + (['th', 'st', 'nd', 'rd'][n % 100 > 10 && n % 100 < 14 ? 0 : n % 10] ?? 'th');
