import type { DateText, Id, Items, Url } from './common';
import type { User } from './user';
import type { Venue } from './venue';

export interface Event {
  event_id: Id;
  event_name: string;
  event_description: string;
  event_start_time: DateText;
  event_end_time: DateText | '';
  event_past: boolean;
  /** The organiser's page, may be "". */
  event_link: Url;
  /** The public page to share. */
  event_share_url: Url;
  /** "" stands for the venue's name. */
  location_name: string;
  location?: { event_street: string; event_city: string; event_state: string; event_lat: number; event_lng: number };
  location_static_image_url: Url;
  /** The host. */
  venue: Venue;
  /** The listed user's on /user/events/{user_name}, else the caller's. */
  attendee_status: Attendance;
  /** Always the caller's. May be missing where `attendee_status` is the caller's too. */
  auth_attendee_status?: Attendance;
  /** Where `UserService.events` puts the listed user's, so that `attendee_status` is the caller's there too. */
  listed_status?: Attendance;
  total_attending?: { total: number; going: number; interested: number };
  friends_attending?: Items<{ user: User; attend_type: Attendance }>;
}

/** Going, interested, not attending. */
export type Attendance = 1 | 2 | 3;
