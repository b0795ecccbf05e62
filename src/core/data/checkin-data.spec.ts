import { CheckinData, fromCheckin, removeToast } from './checkin-data';
import { encodeFields } from '../api/paths';
import { Checkin } from '../records';

const none = { items: [] };
const bare = {
  beer: { bid: 7 },
  rating_score: 3.75,
  checkin_comment: '',
  entities: [],
  venue: [],
  retail_venue: [],
  serving_types: [],
  event: [],
  tags: none,
  friend_tags: none,
  media: none,
  flavor_profile: none,
} as unknown as Checkin;

const formOf = (data: Partial<CheckinData>) =>
  decodeURIComponent(encodeFields({ ...new CheckinData(), ...data }))
    .split('&')
    .sort();

describe('the form of a check-in', () => {
  it('sends what is empty, but not what is missing', () => {
    expect(formOf({ bid: 7, shout: '', foursquare_id: null, users_id: ['42|4,9'] })).toEqual([
      'bid=7',
      'is_photo=false',
      'is_reco=0',
      'shout=',
      'users_id[]=42|4,9',
    ]);
  });

  it('starts an edit from the record', () => {
    const full = {
      ...bare,
      checkin_comment: 'For @ann',
      entities: [{ id: 42, username: 'ann', indices: [4, 7] }],
      tags: { items: [{ user: { uid: 42 } }, { user: { uid: 43 } }] },
      friend_tags: { items: [{ user: { uid: 5 } }, { user: { uid: 6 } }] },
      media: { items: [{ photo: { photo_img_sm: 'small.jpg' } }] },
      venue: { foursquare: { foursquare_id: 'f1' } },
      serving_types: { container_id: 2 },
      flavor_profile: { items: [{ tag_id: 8 }, { tag_id: 9 }] },
    } as unknown as Checkin;

    expect(formOf(fromCheckin(bare))).toEqual(['bid=7', 'is_photo=false', 'is_reco=0', 'rating=3.75', 'shout=']);
    expect(formOf(fromCheckin(full))).toEqual([
      'bid=7',
      'checkin_tags=5,6',
      'container_id=2',
      'flavor_profiles=8,9',
      'foursquare_id=f1',
      'is_photo=true',
      'is_reco=0',
      'photo_data=small.jpg',
      'rating=3.75',
      'shout=For @ann',
      'users_id[]=42|4,7',
    ]);
  });
});

it('counts a toast that is taken back although it was never loaded', () => {
  const checkin = { toasts: { items: [{ user: { uid: 1 } }], count: 2, total_count: 30 } } as Checkin;
  removeToast(checkin, 2);
  expect(checkin.toasts).toEqual({ items: [{ user: { uid: 1 } }], count: 1, total_count: 29 });
});
