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
  event_link: Url; // the organiser's page, may be ""
  event_share_url: Url; // the public page to share
  location_name: string; // "" = use the venue's name
  location: { event_street: string; event_city: string; event_state: string; event_lat: number; event_lng: number };
  location_static_image_url: Url;
  venue: Venue; // the host
  attendee_status: Attendance; // the listed user's on /user/events/{user_name}, else the caller's
  auth_attendee_status: Attendance; // always the caller's
  listed_status?: Attendance; // where `UserService.events` puts the listed user's, so that `attendee_status` is the caller's there too
  total_attending?: { total: number; going: number; interested: number };
  friends_attending?: Items<{ user: User; attend_type: Attendance }>;
}
export type Attendance = 1 | 2 | 3; // going, interested, not attending
