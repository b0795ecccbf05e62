import { utcOffset } from '../dates';
import { Beer, Checkin, Id, User } from '../records';

/** The form fields of a check-in. Null and undefined are not sent. */
export class CheckinData {
  bid?: Id;
  /** 0 to 5 in steps of 0.25; 0 is no rating. */
  rating?: number;
  shout?: string;
  /** One `uid|first,last` for each mention, with the indices of its first and last character in `shout`. */
  users_id: string[] = [];
  /** Ids of the tagged friends, joined by commas. */
  checkin_tags?: string | null;
  foursquare_id?: string | null;
  purchase_foursquare_id?: string | null;
  event_id?: Id | null;
  /** 0 is no serving style. */
  container_id?: Id;
  /** Ids of flavours, joined by commas. */
  flavor_profiles?: string | null;
  geolat?: number;
  geolng?: number;
  /** The name of the phone's time zone. */
  timezone?: string | null;
  /** Hours east of UTC. */
  gmt_offset?: number | null;
  facebook?: 'on' | 'off';
  twitter?: 'on' | 'off';
  foursquare?: 'on' | 'off';
  network_type?: string;
  promo_v2?: 'true';
  dyk_enabled?: 'true';
  is_reco: 0 | 1 = 0;
  is_photo = false;
  /** A path on the phone. The picture itself is uploaded afterwards. */
  photo_data?: string | null;
}

export const onOff = (isOn: boolean) => (isOn ? 'on' : 'off');

/** The initial form values for a new check-in. */
export function fromBeer({ bid, auth_rating }: Pick<Beer, 'bid' | 'auth_rating'>, isRecommended = false): Partial<CheckinData> {
  return { bid, rating: auth_rating || 0, is_reco: isRecommended ? 1 : 0, promo_v2: 'true', gmt_offset: utcOffset() };
}

/** The initial form values for editing a check-in. */
export function fromCheckin(checkin: Checkin): Partial<CheckinData> {
  return {
    users_id: checkin.tags.items.flatMap(({ user }) => {
      const mention = checkin.entities?.find(({ id }) => id === user.uid);
      return mention ? [`${user.uid}|${mention.indices.join()}`] : [];
    }),
    checkin_tags: joined(checkin.friend_tags.items.map(({ user }) => user.uid)),
    bid: checkin.beer.bid,
    rating: checkin.rating_score,
    shout: checkin.checkin_comment,
    is_photo: checkin.media.items.length > 0,
    photo_data: checkin.media.items[0]?.photo.photo_img_sm,
    foursquare_id: present(checkin.venue)?.foursquare?.foursquare_id,
    purchase_foursquare_id: present(checkin.retail_venue)?.foursquare?.foursquare_id,
    // An edit keeps the check-in's original time.
    gmt_offset: null,
    timezone: null,
    flavor_profiles: joined(checkin.flavor_profile?.items.map(({ tag_id }) => tag_id)),
    container_id: present(checkin.serving_types)?.container_id,
    event_id: present(checkin.event)?.event_id,
  };
}

/** The form of a new check-in, for changing what was made of it. An edit keeps the original time, and is not shared again. */
export const asEdit = (data: CheckinData): CheckinData => ({
  ...data,
  gmt_offset: null,
  timezone: null,
  facebook: undefined,
  twitter: undefined,
  foursquare: undefined,
});

/** The record, or undefined: the API sends a missing related record as an empty array or as 0. */
export function present<T extends object>(record: T | [] | 0 | false | null | undefined): T | undefined {
  return record && !Array.isArray(record) ? (record as T) : undefined;
}

function joined(values: number[] = []): string | null {
  return values.length ? values.join() : null;
}

/** Shows a toast before the server has confirmed it. */
export function prependToast({ toasts }: Checkin, user: User): void {
  toasts.items.unshift({ user });
  toasts.total_count++;
  toasts.count++;
}

/** The counts go down also when the toast is not among the loaded ones. */
export function removeToast({ toasts }: Checkin, uid: Id): void {
  toasts.items = toasts.items.filter(({ user }) => user.uid !== uid);
  toasts.total_count--;
  toasts.count--;
}

/** Whose statistics count one of the user's check-ins. */
export const countedIn = ({ beer, brewery, venue }: Checkin) => ({
  bid: beer.bid,
  brewery_id: brewery?.brewery_id,
  venue_id: present(venue)?.venue_id,
  relationship: 'self' as const,
});

/** The author and friends may toast and comment. */
export const isOfFriend = ({ user }: Partial<Checkin>): boolean => ['self', 'friends'].includes(user?.relationship ?? '');
