import { TestBed } from '@angular/core/testing';
import { ApiService } from '../api/api-service';
import { keepUpToDate } from '../lists/copies';
import { UserService } from './user-service';

describe('refresh', () => {
  let stored: object | null;
  let requests: { resolve(response: object): void; reject(error: Error): void }[];

  beforeEach(() => {
    [stored, requests] = [{ bio: 'old', user_cover_photo: 'old' }, []];
    vi.spyOn(console, 'error').mockReturnValue();
    const qv = {
      get: () => new Promise((resolve, reject) => requests.push({ resolve, reject })),
      getUser: async () => stored,
      setUser: async (user: object) => (stored = user),
    };
    TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: qv }] });
  });
  afterEach(() => vi.restoreAllMocks());

  /** Starts a refresh, and returns the function that ends it with a record, or else with a failure. */
  async function refresh(change?: object): Promise<(user?: object) => Promise<unknown>> {
    const index = requests.length;
    const done = TestBed.inject(UserService).refresh(change);
    await vi.waitUntil(() => requests[index]);
    return user => {
      if (user) requests[index].resolve({ user });
      else requests[index].reject(new Error('Not now.'));
      return done;
    };
  }

  it('keeps a saved change when its refresh fails and an older one comes late', async () => {
    const afterUpload = await refresh();
    const afterSave = await refresh({ bio: 'saved' });
    await afterSave();
    expect(stored).toEqual({ bio: 'saved', user_cover_photo: 'old' });
    await afterUpload({ bio: 'old', user_cover_photo: 'new' });
    expect(stored).toEqual({ bio: 'saved', user_cover_photo: 'new' });
  });

  it('shows a new name wherever the user appears, before the server has confirmed it', async () => {
    stored = { uid: 1, user_name: 'old' };
    const checkin = { user: { uid: 1, user_name: 'old' } };
    const release = keepUpToDate(() => checkin);
    await refresh({ user_name: 'new' });
    expect(checkin.user.user_name).toBe('new');
    release();
  });

  it('ignores a response that a newer one has overtaken', async () => {
    const older = await refresh();
    const newer = await refresh();
    await newer({ bio: 'newer' });
    await older({ bio: 'older' });
    expect(stored).toEqual({ bio: 'newer' });
  });
});

it('knows what a friend request has led to when the reply does not say it', async () => {
  TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: { get: async () => undefined } }] });
  const user = { uid: 7, relationship: 'pending_them' };
  const release = keepUpToDate(() => user);
  await TestBed.inject(UserService).removePendingFriendRequest(7);
  expect(user.relationship).toBe('none');
  release();
});
