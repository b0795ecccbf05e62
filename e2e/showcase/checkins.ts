/*
 * Builds check-in records from a few invented people and places, then draws them as a feed, as
 * single comments and as rows of friends. The records are layered: people go into comments and
 * friends, those go into the full check-in, and the feed adds variants by spreading a record and
 * overriding some fields. They are built once when the module loads, so their times count back
 * from that moment.
 */
import { Component } from '@angular/core';
import { CheckinComment } from '../../src/components/checkin/checkin-comment';
import { CheckinFeed } from '../../src/components/checkin/checkin-feed';
import { FriendsSummaryRow } from '../../src/components/people/friends-summary-row';
import { QvCard } from '../../src/components/controls/qv-card';
import type { Checkin, Comment, User } from '../../src/core/records';
import { photo, picture, portrait } from './pictures';

/**
 * Fields in more win because they are spread last: stranger replaces both the drawn portrait and
 * the default relationship. The cast lets a person leave out other fields of User.
 */
const person = (uid: number, first_name: string, last_name: string, color: string, more: Partial<User> = {}) =>
  ({
    uid,
    user_name: first_name.toLowerCase(),
    first_name,
    last_name,
    user_avatar: portrait(color),
    relationship: 'friends',
    ...more,
  }) as User;

const joe = person(1, 'Joe', 'Lindner', '#9DA88C');
const mira = person(2, 'Mira', 'Holt', '#8A5A44', { is_supporter: true, is_moderator: true, relationship: 'self' });
const ines = person(3, 'Ines', 'Albrecht', '#C9A98D');
const nora = person(4, 'Nora', '', '#CDBFA0', { is_supporter: true });
const stranger = person(5, 'Maximiliana-Theodora', 'von Hohenfels-Württemberg', '#fff', {
  user_avatar: 'data:image/png,',
  relationship: 'none',
  is_moderator: true,
});
/**
 * Cycles through four people to get nine friends, so index 4 is Joe again. The new uid, 10 to 18,
 * keeps the repeats distinct.
 */
const friends = Array.from({ length: 9 }, (_, index) => ({ user: { ...[joe, ines, nora, mira][index % 4], uid: 10 + index } }));

/**
 * toUTCString ends in GMT, whereas the records write the zone as +0000, as in Thu, 24 Dec 2026
 * 08:00:00 +0000.
 */
const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toUTCString().replace('GMT', '+0000');

/**
 * Oldest first: 60, 40 and 20 minutes ago. The second comment mentions Mira by position: indices
 * count from 0 and include the last character, so 40 to 48 covers the nine characters of Mira
 * Holt. Changing the text before the name means moving them.
 */
const comments: Comment[] = [
  [joe, 'I agreed under pressure.'],
  [nora, 'Save me a seat at the window next time, Mira Holt!'],
  [ines, 'Third.'],
].map(([user, comment], index) => ({
  comment_id: index + 1,
  comment: comment as string,
  created_at: minutesAgo(60 - index * 20),
  user: user as User,
  entities: index === 1 ? [{ id: 2, username: 'mira', indices: [40, 48] }] : [],
  comment_editor: true,
  comment_owner: true,
}));

const draft = { container_id: 1, container_name: 'Draft', container_image_url: picture('#5C5047') };
const heron = { venue_id: 1, venue_name: 'The Late Heron', is_verified: true };
const society = { venue_id: 2, venue_name: 'The Honourable Society of Late Herons and Early Larks', is_verified: true };

const plain = {
  checkin_id: 1,
  created_at: minutesAgo(12),
  checkin_comment: 'Orange peel, then a long dry goodbye. Would miss a train for this.',
  rating_score: 4.25,
  user: joe,
  beer: {
    bid: 1,
    beer_name: 'Fog Signal',
    beer_label: picture('#B9B2A4'),
    beer_style: 'IPA - Hazy',
    brewery: { brewery_name: 'Drumlin Beerworks' },
  },
  venue: { venue_id: 3, venue_name: 'Quay & Barrel', is_verified: true },
  serving_types: draft,
  toasts: { auth_toast: true, count: 1, total_count: 5, items: [{ user: ines }] },
  comments: { count: 0, total_count: 0, items: [] },
} as unknown as Checkin;

/**
 * Starts from plain and adds a mention, a second venue, an event, a badge, tagged friends and a
 * photo. Joe Lindner sits at 41 to 51 of the comment. total_count says 1204 though three comments
 * are present.
 */
const full = {
  ...plain,
  checkin_id: 2,
  created_at: minutesAgo(120),
  checkin_comment: 'The one that made me like bitter things. Joe Lindner finally agrees.',
  entities: [{ id: 1, username: 'joe', indices: [41, 51] }],
  rating_score: 3.5,
  user: mira,
  beer: { ...plain.beer, beer_name: 'Lantern Hill Pale Ale', beer_label: picture('#14423C'), has_had: true },
  venue: heron,
  retail_venue: society,
  event: { event_id: 1, event_name: 'Tap Takeover: Hollin Yard' },
  badges: { items: [{ user_badge_id: 1, badge_name: 'Night Shift (Level 12)', badge_image: { sm: picture('#1F1813') } }] },
  friend_tags: { items: friends },
  media: { items: [{ photo_id: 1, photo: { photo_img_md: photo } }] },
  toasts: { auth_toast: false, count: 2, total_count: 2, items: [{ user: joe }, { user: nora }] },
  comments: { count: 3, total_count: 1204, items: comments },
} as unknown as Checkin;

/**
 * Written out instead of spread from plain, so rating, comment, toasts and comments are absent,
 * not merely zero or empty. It is 30 days old.
 */
const bare = {
  checkin_id: 3,
  created_at: minutesAgo(60 * 24 * 30),
  user: stranger,
  beer: {
    ...plain.beer,
    beer_name: 'The Unreasonably Long Name of a Barrel Aged Imperial Stout with Donaudampfschifffahrtskapitänsmütze (2026)',
    beer_label: '',
  },
  venue: society,
  serving_types: draft,
} as unknown as Checkin;

@Component({
  selector: 'show-checkins',
  imports: [CheckinComment, CheckinFeed, FriendsSummaryRow, QvCard],
  template: `
    <h3 class="lab">Check-ins</h3>
    <checkin-feed [checkins]="checkins" />

    <h3 class="lab">Comments that may be opened</h3>
    <qv-card>
      @for (comment of comments; track comment) {
        <checkin-comment [comment]="comment" [checkinId]="1" />
      }
    </qv-card>

    <h3 class="lab">Friends</h3>
    <qv-card>
      <div class="row"><friends-summary-row [friends]="friends" /></div>
      <div class="row"><friends-summary-row [friends]="friends.slice(0, 6)" avatarSize="25px" /></div>
    </qv-card>
  `,
})
export class Checkins {
  protected readonly comments = comments;
  protected readonly friends = friends;
  /**
   * The ids 1 to 5 stay distinct. The third entry has a zero rating and a single comment; the
   * fifth has an empty array where the others have a venue object, and markup characters in its
   * text.
   */
  protected readonly checkins: Checkin[] = [
    plain,
    full,
    { ...full, checkin_id: 4, rating_score: 0, user: stranger, comments: { ...full.comments, items: comments.slice(0, 1) } },
    bare,
    { ...bare, checkin_id: 5, checkin_comment: '<b>Text</b> & nothing else', venue: [], user: nora },
  ];
}
