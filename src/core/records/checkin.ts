import type { Badge, NewBadge } from './badge';
import type { Beer, FlavorTag, ServingType } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Id, Items, Pagination, Url } from './common';
import type { Event } from './event';
import type { Promotion } from './inbox';
import type { ListRemoveOption } from './list';
import type { User, UserEntry } from './user';
import type { Venue } from './venue';

/** A first page, embedded in another record. */
export interface CheckinBlock extends Items<Checkin> {
  pagination: Pagination;
}

/** A page that is a response of its own. */
export interface CheckinListReply {
  checkins: Items<Checkin>;
  pagination: Pagination;
}

export interface PhotoListReply {
  media: Items<Photo>;
  pagination: Pagination;
}

export interface Checkin {
  checkin_id: Id;
  created_at: DateText;
  checkin_comment: string;
  entities?: Mention[];
  /** Up to 5 in steps of 0.25; 0 when it is not rated. */
  rating_score: number;
  user: User;
  beer: Beer;
  brewery: Brewery;
  /** Where it was drunk. */
  venue: Venue | [];
  /** Where it was bought. */
  retail_venue: Venue | [];
  /** One serving style, in spite of its name. */
  serving_types: ServingType | [];
  event: (Pick<Event, 'event_id' | 'event_name'> & Partial<Event>) | [];
  flavor_profile: Items<FlavorTag>;
  /** Tagged friends. */
  friend_tags: Items<UserEntry>;
  /** Users mentioned in the comment. */
  tags: Items<UserEntry>;
  /** Earned with this check-in. */
  badges: Items<Badge>;
  /** `photo_key` comes only from /checkin/add: the slot of the photo that follows. */
  media: Items<Photo> & { photo_key?: string };
  toasts: ToastBlock;
  comments: CommentBlock;
  /** Opaque. Names the slot of a photo that an edit adds. */
  session_time: string;
}

/** The response of /checkin/add. */
export interface NewCheckin extends Checkin {
  badges: Items<NewBadge>;
  /** Ordinals: the "3rd" check-in of this beer, the "2nd" this month. */
  stats?: { beer: string; beer_month: string };
  promotions?: Items<Promotion>;
  list_remove_options?: Items<ListRemoveOption>;
}

export interface Mention {
  /** The user's id. */
  id: Id;
  username: string;
  /** The first and last character (inclusive), in UTF-16 units from 0. */
  indices: [number, number];
}

export interface CommentBlock {
  /** The length of `items`. */
  count: number;
  total_count: number;
  items: Comment[];
}

export interface Comment {
  comment_id: Id;
  comment: string;
  created_at: DateText;
  user: User;
  entities: Mention[];
  /** The caller may edit. */
  comment_editor: boolean;
  /** The caller may delete. */
  comment_owner: boolean;
}

export interface ToastBlock {
  /** The caller has toasted. */
  auth_toast: boolean;
  count: number;
  total_count: number;
  /** Newest first. */
  items: Toast[];
  custom_icon?: Url;
  /** With `custom_icon`, replaces the app's toast icons. */
  custom_active_icon?: Url;
}

export interface Toast {
  user: User;
}

export interface Photo {
  photo_id: Id;
  photo: PhotoImages;
  created_at: DateText;
  checkin_id: Id;
  user: User;
  beer: Beer;
  brewery: Brewery;
  /** A record, or a list with the one venue. */
  venue: Venue | [Venue] | [];
}

/** From small to original size. */
export interface PhotoImages {
  photo_img_sm: Url;
  photo_img_md: Url;
  photo_img_lg: Url;
  photo_img_og: Url;
}
