import type { Badge, NewBadge } from './badge';
import type { Beer, FlavorTag, ServingType } from './beer';
import type { Brewery } from './brewery';
import type { DateText, Id, Items, Pagination, Url } from './common';
import type { Event } from './event';
import type { Promotion } from './inbox';
import type { ListRemoveOption } from './list';
import type { User, UserEntry } from './user';
import type { Venue } from './venue';

export interface CheckinBlock extends Items<Checkin> {
  pagination: Pagination;
} // a first page, embedded in another record

export interface CheckinListReply {
  checkins: Items<Checkin>;
  pagination: Pagination;
} // a page that is a response of its own

export interface PhotoListReply {
  media: Items<Photo>;
  pagination: Pagination;
}

export interface Checkin {
  checkin_id: Id;
  created_at: DateText;
  checkin_comment: string;
  entities?: Mention[];
  rating_score: number; // 0 to 5 in steps of 0.25; 0 = not rated
  user: User;
  beer: Beer;
  brewery: Brewery;
  venue: Venue | []; // where it was drunk
  retail_venue: Venue | []; // where it was bought
  serving_types: ServingType | []; // one serving style, in spite of its name
  event: (Pick<Event, 'event_id' | 'event_name'> & Partial<Event>) | [];
  flavor_profile: Items<FlavorTag>;
  friend_tags: Items<UserEntry>; // tagged friends
  tags: Items<UserEntry>; // users mentioned in the comment
  badges: Items<Badge>; // earned with this check-in
  media: Items<Photo> & { photo_key?: string }; // photo_key: only /checkin/add; the slot of the photo that follows
  toasts: ToastBlock;
  comments: CommentBlock;
  session_time: string; // opaque; the photo slot when a photo is added by an edit
}

/** The response of /checkin/add. */
export interface NewCheckin extends Checkin {
  badges: Items<NewBadge>;
  stats?: { beer: string; beer_month: string }; // ordinals: "3rd" check-in of this beer, "2nd" this month
  promotions?: Items<Promotion>;
  list_remove_options?: Items<ListRemoveOption>;
}

export interface Mention {
  id: Id; // the user's id
  username: string;
  indices: [number, number]; // the first and last character (inclusive), in UTF-16 units from 0
}

export interface CommentBlock {
  count: number; // the length of items
  total_count: number;
  items: Comment[];
}

export interface Comment {
  comment_id: Id;
  comment: string;
  created_at: DateText;
  user: User;
  entities: Mention[];
  comment_editor: boolean; // the caller may edit
  comment_owner: boolean; // the caller may delete
}

export interface ToastBlock {
  auth_toast: boolean; // the caller has toasted
  count: number;
  total_count: number;
  items: Toast[]; // newest first
  custom_icon?: Url;
  custom_active_icon?: Url; // with custom_icon, replaces the app's toast icons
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
  venue: Venue | [Venue] | []; // a record, or a list with the one venue
}

export interface PhotoImages {
  photo_img_sm: Url;
  photo_img_md: Url;
  photo_img_lg: Url;
  photo_img_og: Url;
} // from small to original size
