/*
 * Converts the objects of the world into the records that the API sends, for one caller and one
 * origin. Small builders, such as those for users, beers and venues, are reused inside the larger
 * ones for check-ins and events, so the caller's view and the full picture addresses carry
 * through. Records are computed afresh on each call. Without a caller, personal members fall back
 * to neutral values such as 'none', 0 or false.
 */
import type * as Api from '../src/core/records';
import { badgeRecord, factsOf } from './badge-records';
import { dateText, items, rounded, slug } from './format';
import { isBlocked, relationship } from './world/relationships';
import { flavours, servings } from './world/servings';
import type { Beer, Brewery, Checkin, Comment, EarnedBadge, ItemList, ListEntry, Person, Venue, WorldEvent } from './world/types';
import type { World } from './world/world';

/** The API's records as one caller sees them. Where a type has members for single endpoints, those endpoints add them. */
export class Records {
  /**
   * `me` is the caller, absent for a request without one. It is compared by identity below, so it
   * must be the same object that the world holds.
   */
  constructor(
    private readonly world: World,
    readonly origin: string,
    private readonly me?: Person,
  ) {}

  address(path: string): Api.Url {
    return this.origin + path;
  }

  user(person: Person): Api.User {
    return {
      uid: person.uid,
      user_name: person.user_name,
      first_name: person.first_name,
      last_name: person.last_name,
      user_avatar: this.avatar(person),
      relationship: this.me ? relationship(this.me, person) : 'none',
      is_supporter: person.supporter,
      is_moderator: person.moderator,
      is_private: person.settings.is_private,
      account_type: 'user',
    };
  }

  friendAlerts(uid: Api.Id): Api.SubscribeStatus {
    const type = this.me?.friendAlerts.get(uid);
    return { is_subscribed: !!type, subscribe_type: type ?? 'none' };
  }

  avatar(person: Person): Api.Url {
    return this.address(person.avatar ?? (person.face ? `/pictures/people/${person.user_name}` : `/pictures/gravatar.com/${person.uid}`));
  }

  /**
   * Ids that the world does not know vanish here, as flatMap drops the empty array. The result
   * keeps the order of the ids but can be shorter.
   */
  users(ids: Iterable<Api.Id>): Api.UserEntry[] {
    return [...ids].flatMap(uid => this.world.people.get(uid) ?? []).map(person => ({ user: this.user(person) }));
  }

  /**
   * The brewery is left out because it is sent beside the beer, as in beerItem and checkin.
   */
  beer(beer: Beer): Omit<Api.CompactBeer, 'brewery'> {
    // auth_rating below is the first non-zero rating among these, in the order that checkinsOf
    // yields them. A rating of 0 counts as unrated and is passed over.
    const mine = this.me ? this.world.checkinsOf(this.me, beer) : [];
    const { count, sum } = beer.ratings;
    return {
      bid: beer.bid,
      beer_name: beer.name,
      beer_label: this.address(`/pictures/beers/${beer.bid}`),
      beer_slug: slug(`${beer.brewery.name} ${beer.name}`),
      beer_style: beer.style.type_name,
      beer_style_id: beer.style.type_id,
      beer_abv: beer.abv,
      beer_ibu: beer.ibu,
      is_in_production: beer.retired ? 0 : 1,
      rating_score: count ? rounded(sum / count) : 0,
      rating_count: count,
      auth_rating: mine.find(checkin => checkin.rating)?.rating ?? 0,
      has_had: mine.length > 0,
    };
  }

  brewery(brewery: Brewery): Api.Brewery {
    // The score weighs ratings, not beers: 2 ratings with a sum of 8 and 1 rating of 2 give 10 /
    // 3, about 3.33, where averaging the beers' 4 and 2 would give 3. Without ratings the score is
    // 0, which avoids a division by 0. Each call goes through all beers of the world.
    const beers = [...this.world.beers.values()].filter(beer => beer.brewery === brewery);
    const count = beers.reduce((total, beer) => total + beer.ratings.count, 0);
    const sum = beers.reduce((total, beer) => total + beer.ratings.sum, 0);
    return {
      brewery_id: brewery.brewery_id,
      brewery_name: brewery.name,
      brewery_slug: slug(brewery.name),
      brewery_label: this.address(`/pictures/breweries/${brewery.brewery_id}`),
      brewery_type: brewery.type,
      country_name: brewery.country,
      location: { brewery_address: brewery.street ?? '', brewery_city: brewery.city, brewery_state: brewery.state, ...brewery.at },
      rating: { rating_score: count ? rounded(sum / count) : 0, count },
    };
  }

  beerItem(beer: Beer): Api.BeerItem {
    const mine = this.me ? this.world.checkinsOf(this.me, beer).length : 0;
    return {
      beer: this.beer(beer),
      brewery: this.brewery(beer.brewery),
      has_had: mine > 0,
      your_count: mine,
      subscribe_status: { is_subscribed: this.me?.beerAlerts.has(beer.bid) ?? false },
    };
  }

  categoryIcon(category: string): Api.Url {
    return this.address(`/pictures/categories/${slug(category)}.png`);
  }

  venue(venue: Venue): Api.Venue {
    // Derived from the category's address: /pictures/categories/x.png becomes
    // /pictures/categories_v2/x_bg_64.png. A change to the form of categoryIcon's address must
    // keep both replaced parts.
    const icon = (size: number) =>
      this.categoryIcon(venue.category).replace('/categories/', '/categories_v2/').replace('.png', `_bg_${size}.png`);
    return {
      venue_id: venue.venue_id,
      venue_name: venue.name,
      venue_slug: slug(venue.name),
      venue_icon: { sm: icon(64), md: icon(64), lg: icon(88) },
      is_verified: venue.verified,
      is_closed: venue.closed ? 1 : 0,
      primary_category: venue.category,
      categories: items([{ category_name: venue.category, is_primary: true }]),
      location: {
        venue_address: venue.street,
        venue_city: 'Skerrymouth',
        venue_state: 'North Shore',
        venue_country: 'United Kingdom',
        ...venue.at,
      },
      foursquare: { foursquare_id: `fsq-${venue.venue_id}` },
      contact: { twitter: '', yelp: '', facebook: '', venue_url: '' },
    };
  }

  /** `attendee` is the person in whose list of events it stands. */
  event(event: WorldEvent, attendee = this.me): Api.Event {
    // 1 is going, 2 interested and 3 neither. Going is tested first, so it wins for somebody in
    // both sets. Without a uid the answer is 3.
    const attendance = (uid?: Api.Id): Api.Attendance => (uid && event.going.has(uid) ? 1 : uid && event.interested.has(uid) ? 2 : 3);
    const guests = [...event.going, ...event.interested];
    const { at, street } = event.venue;
    // An open end leaves event_end_time empty, yet event_past still goes by the stored `end`.
    // attendee_status is for the person in whose list the event stands, auth_attendee_status for
    // the caller, so they can differ.
    return {
      event_id: event.event_id,
      event_name: event.name,
      event_description: event.text,
      event_start_time: dateText(event.start),
      event_end_time: event.hasOpenEnd ? '' : dateText(event.end),
      event_past: event.end < Date.now(),
      event_link: event.link ?? '',
      event_share_url: this.address(`/event/${event.event_id}`),
      location_name: event.venue.name,
      location: { event_street: street, event_city: 'Skerrymouth', event_state: 'North Shore', event_lat: at.lat, event_lng: at.lng },
      location_static_image_url: this.address(`/pictures/map?center=${at.lat},${at.lng}`),
      venue: { ...this.venue(event.venue), subscribe_status: this.venueAlerts(event.venue) },
      attendee_status: attendance(attendee?.uid),
      auth_attendee_status: attendance(this.me?.uid),
      total_attending: { total: guests.length, going: event.going.size, interested: event.interested.size },
      friends_attending: items(
        this.users(guests.filter(uid => this.me?.friends.has(uid))).map(({ user }) => ({ user, attend_type: attendance(user.uid) })),
      ),
    };
  }

  venueAlerts({ venue_id }: Venue): Api.SubscribeStatus {
    const type = this.me?.venueAlerts.get(venue_id);
    return { is_subscribed: !!type, subscribe_type: type ?? 'none' };
  }

  /**
   * Ids start at 1, so id 1 is servings[0]. An id outside the table, such as 0, gives the empty
   * array that stands for a missing object.
   */
  serving(id: Api.Id): Api.ServingType | [] {
    const serving = servings[id - 1];
    if (!serving) return [];
    return {
      container_id: id,
      container_name: serving[0],
      container_description: serving[1],
      container_image_url: this.address(`/pictures/servings/${serving[0].toLowerCase()}`),
    };
  }

  servings(): Api.Items<Api.ServingType> {
    return items(servings.flatMap((_, index) => this.serving(index + 1)));
  }

  /**
   * Also counted from 1, but without a fallback: the id must be one of the table's.
   */
  flavour(id: Api.Id): Api.FlavorTag {
    return { tag_id: id, tag_name: flavours[id - 1] };
  }

  checkin(checkin: Checkin): Api.Checkin {
    // Somebody mentioned twice is listed once under `tags`, while `entities` keeps both positions.
    const mentioned = new Set(checkin.mentions.map(one => one.uid));
    // A missing venue or event is sent as [], not as null. Only the first 15 toasts go along,
    // though with their total, and badges whose id has no facts are dropped.
    return {
      checkin_id: checkin.checkin_id,
      created_at: dateText(checkin.at),
      checkin_comment: checkin.text,
      entities: this.mentions(checkin.mentions),
      rating_score: checkin.rating,
      user: this.user(checkin.by),
      beer: this.beer(checkin.beer),
      brewery: this.brewery(checkin.beer.brewery),
      venue: checkin.venue ? this.venue(checkin.venue) : [],
      retail_venue: checkin.boughtAt ? this.venue(checkin.boughtAt) : [],
      serving_types: this.serving(checkin.container),
      event: checkin.event ? { event_id: checkin.event.event_id, event_name: checkin.event.name } : [],
      flavor_profile: items(checkin.flavours.map(id => this.flavour(id))),
      friend_tags: items(this.users(checkin.tagged)),
      tags: items(this.users(mentioned)),
      badges: items(checkin.badges.flatMap(earned => this.badge(earned.badge_id, earned) ?? [])),
      media: items(checkin.photo ? [this.photo(checkin)] : []),
      toasts: this.toasts(checkin, 0, 15),
      comments: this.comments(checkin),
      session_time: `s${checkin.checkin_id}`,
    };
  }

  /**
   * The fallbacks 0 and '' apply to a check-in without a photo. checkin avoids them by asking only
   * when there is one.
   */
  photo(checkin: Checkin): Api.Photo {
    return {
      photo_id: checkin.photo?.photo_id ?? 0,
      photo: this.images(checkin.photo?.path ?? ''),
      created_at: dateText(checkin.at),
      checkin_id: checkin.checkin_id,
      user: this.user(checkin.by),
      beer: this.beer(checkin.beer),
      brewery: this.brewery(checkin.beer.brewery),
      venue: checkin.venue ? this.venue(checkin.venue) : [],
    };
  }

  /**
   * The smaller sizes are the same address with a width appended as its query, so `path` must not
   * bring a query of its own.
   */
  images(path: string): Api.PhotoImages {
    const url = this.address(path);
    return { photo_img_sm: `${url}?width=200`, photo_img_md: `${url}?width=700`, photo_img_lg: url, photo_img_og: url };
  }

  toasts(checkin: Checkin, offset: number, limit: number): Api.ToastBlock {
    // Blocked people are removed before the page is cut, so offset and total both count what is
    // left. With 20 such toasts, offset 15 and limit 15, count is 5 and total_count 20.
    const toasts = checkin.toasts.filter(toast => !this.isHidden(this.world.people.get(toast.by)));
    const shown = this.users(toasts.slice(offset, offset + limit).map(toast => toast.by));
    return {
      auth_toast: toasts.some(toast => toast.by === this.me?.uid),
      count: shown.length,
      total_count: toasts.length,
      items: shown,
    };
  }

  comments({ comments, by }: Checkin): Api.CommentBlock {
    // This `items` is a local array and hides the imported helper of that name. Comments are not
    // paged, so both counts are equal.
    const items = comments.filter(comment => !this.isHidden(comment.by)).map(comment => this.comment(comment, by));
    return { count: items.length, total_count: items.length, items };
  }

  /**
   * `owner` is the person whose check-in the comment stands under. A comment's author gets both
   * flags; the check-in's owner gets only comment_owner on comments by others.
   */
  comment(comment: Comment, owner: Person): Api.Comment {
    return {
      comment_id: comment.comment_id,
      comment: comment.text,
      created_at: dateText(comment.at),
      user: this.user(comment.by),
      entities: this.mentions(comment.mentions),
      comment_editor: comment.by === this.me,
      comment_owner: comment.by === this.me || owner === this.me,
    };
  }

  /** A block hides what the two have written, also on somebody else's check-in. */
  private isHidden(person?: Person): boolean {
    // Without a caller, or for an unknown person, nothing is hidden.
    return !!this.me && !!person && isBlocked(this.me, person);
  }

  private mentions(mentions: Checkin['mentions']): Api.Mention[] {
    return mentions.map(({ uid, first, last }) => ({
      id: uid,
      username: this.world.people.get(uid)?.user_name ?? '',
      indices: [first, last],
    }));
  }

  /**
   * Undefined for an id without facts, so that a list can drop it with `?? []`.
   */
  badge(badge_id: Api.Id, earned?: EarnedBadge): Api.Badge | undefined {
    const facts = factsOf(badge_id);
    return facts && badgeRecord(this, facts, earned);
  }

  list(list: ItemList): Api.CustomList {
    // The wish list is the one with id 0. The extra details of an entry are offered for other
    // lists only.
    const isWishList = list.list_id === 0;
    const hasDetails = isWishList ? 0 : 1;
    return {
      list_id: list.list_id,
      list_name: list.name,
      list_description: list.text || null,
      is_public: list.isPublic,
      is_wish_list: isWishList ? 1 : 0,
      is_owner: list.owner === this.me ? 1 : 0,
      owner: { first_name: list.owner.first_name, is_private: list.owner.settings.is_private },
      edit_item_view: list.keepsDetails ? 1 : 0,
      is_remove_checkin: list.offersRemoval ? 1 : 0,
      total_item_count: list.items.length,
      created_at: dateText(list.created),
      updated_at: dateText(list.changed),
      list_image: items(list.items.slice(0, 4).map(item => ({ beer_label: this.entryPicture(item) }))),
      is_quantity: hasDetails,
      is_serving_style: hasDetails,
      is_purchase_price: hasDetails,
      is_purchase_location: hasDetails,
      is_purchase_date: hasDetails,
      is_bottled_date: hasDetails,
      is_best_by_date: hasDetails,
      is_notes: hasDetails,
      is_photos: hasDetails,
    };
  }

  /**
   * The first of beer, brewery and venue that is set decides. An entry with none of them gets the
   * icon of 'Residence'.
   */
  private entryPicture({ beer, brewery, venue }: ListEntry): Api.Url {
    if (beer) return this.address(`/pictures/beers/${beer.bid}`);
    return brewery ? this.address(`/pictures/breweries/${brewery.brewery_id}`) : this.categoryIcon(venue?.category ?? 'Residence');
  }
}
