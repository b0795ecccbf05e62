/*
 * Tests what follows when a check-in is posted: the request, the closing of the form, the messages
 * and the events, and also the announcement of an edit. Services for the server, the phone and the
 * overlays are replaced by mocks, while the event bus and the photo queue are real. The events
 * land in published in the order they are sent. Since post returns before the outcome has been
 * shown, the tests wait for later effects with vi.waitFor.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api-service';
import { CheckinData } from '../../core/data/checkin-data';
import { CheckinService } from '../../core/data/checkin-service';
import { isOutdated, statisticsRevision } from '../../core/lists/statistics';
import { HapticService } from '../../core/phone/haptic-service';
import { ToastService } from '../../core/phone/toast-service';
import { PhotoUploadService } from '../../core/photos/photo-upload-service';
import { NewCheckin } from '../../core/records';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Files } from '../../platform/files';
import { CheckinFinish } from './checkin-finish';

describe('CheckinFinish', () => {
  const checkin = { checkin_id: 7, beer: { bid: 1 }, media: { photo_key: 'key' }, stats: { beer: '3rd', beer_month: '2nd' } } as NewCheckin;
  // A failure ends in undefined, as the callback returns nothing, and that is what makes post stop
  // early.
  const attempt = (work: () => Promise<unknown>, fail: (error: unknown) => void) => work().catch(fail);
  const qv = { attempt, logError: vi.fn(), handleError: vi.fn(), displayError: vi.fn() };
  const checkinSvc = {
    add: vi.fn(),
    addPhoto: vi.fn(),
    recheckBeer: vi.fn(),
    trackPhotoError: vi.fn(async () => ({})),
    updateBeerList: vi.fn(),
    view: vi.fn(),
  };
  const toastSvc = { toast: vi.fn() };
  const stack = { closeModal: vi.fn(async () => undefined) };
  const modal = vi.fn();
  const published: string[] = [];
  let finish: CheckinFinish;

  beforeEach(() => {
    localStorage.clear();
    vi.clearAllMocks();
    published.length = 0;
    // Clearing the mocks forgets their calls but not their behaviour, so the answer that the first
    // test changes has to be set again.
    checkinSvc.add.mockResolvedValue(checkin);
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: qv },
        { provide: CheckinService, useValue: checkinSvc },
        { provide: Files, useValue: { read: async () => new Blob() } },
        { provide: HapticService, useValue: { haptic: vi.fn(), hapticSuccess: vi.fn(), hapticError: vi.fn() } },
        { provide: Overlays, useValue: { modal, closeModals: vi.fn() } },
        { provide: ToastService, useValue: toastSvc },
      ],
    });
    const events = TestBed.inject(EventBus);
    events.subscribe('discover:reload', () => published.push('discover:reload'));
    // Plays the part of the feed: goToFeed resolves only on feed:new, so without this answer the
    // success message would never come.
    events.subscribe('tab:post-checkin-reset', () => {
      published.push('tab:post-checkin-reset');
      setTimeout(() => events.publish('feed:new'));
    });
    finish = TestBed.inject(CheckinFinish);
  });
  const post = (data: Partial<CheckinData> = {}) => tap(Object.assign(new CheckinData(), data));
  const tap = (data: CheckinData) => finish.post(data, stack as unknown as PageStack);

  it('shows the cards of what was earned before the message, and moves the app below them', async () => {
    let closeCards!: () => void;
    // Reports the cards as shown at once but keeps them open until closeCards is called, so the
    // test can look at the state in between.
    modal.mockImplementation((_page, _params, { whenShown }: { whenShown: () => void }) => {
      whenShown();
      return new Promise<void>(done => (closeCards = done));
    });
    checkinSvc.add.mockResolvedValue({ ...checkin, promotions: { items: [{}] } });
    await post();
    await vi.waitFor(() => expect(published).toEqual(['tab:post-checkin-reset', 'discover:reload']));
    expect(toastSvc.toast).not.toHaveBeenCalled();
    closeCards();
    // Built from the stats of the shared record: beer is 3rd, not 1st, and beer_month is 2nd, so
    // the monthly part is appended.
    const message = 'Success! This is your 3rd check-in to this beer - 2nd this month!';
    await vi.waitFor(() => expect(toastSvc.toast).toHaveBeenCalledWith(message, 7000));
  });

  it('leaves the app where it is for those who want that', async () => {
    localStorage.setItem('CapacitorStorage.placeHolderEnabled', 'true');
    await post();
    await vi.waitFor(() => expect(toastSvc.toast).toHaveBeenCalled());
    expect(published).toEqual(['discover:reload']);
  });

  it('never lets a photo make the check-in look failed', async () => {
    checkinSvc.addPhoto.mockRejectedValue(new Error('no token'));
    await post({ is_photo: true, photo_data: 'photo.jpg' });
    await vi.waitFor(() => expect(qv.displayError).toHaveBeenCalledWith(expect.stringMatching(/^Your photo could not be uploaded/)));
    expect(stack.closeModal).toHaveBeenCalled();
    expect(toastSvc.toast).toHaveBeenCalled();
    expect(qv.handleError).not.toHaveBeenCalled();
    // The record is queued whenever it has an id, here 7, whatever becomes of the upload.
    expect(TestBed.inject(PhotoUploadService).pop()).toBe(checkin);
  });

  it('tells the former beer and the former venue of an edit too', async () => {
    const revision = statisticsRevision();
    checkinSvc.view.mockResolvedValue({ ...checkin, beer: { bid: 2 }, venue: { venue_id: 4 } });
    await finish.announceEdit({ ...checkin, venue: { venue_id: 3 } } as NewCheckin);
    // Beer 1 and venue 3 come from the record before the edit, beer 2 and venue 4 from the
    // reloaded one. Beer 5 belongs to neither and must stay current.
    const records = [{ bid: 1 }, { bid: 2 }, { bid: 5 }, { venue_id: 3 }, { venue_id: 4 }];
    expect(records.map(record => isOutdated({ ...record, stats: {} }, revision))).toEqual([true, true, false, true, true]);
    expect(checkinSvc.recheckBeer).toHaveBeenCalledWith(1);
  });

  it('keeps the form after a refusal, and posts one check-in however often it is tapped', async () => {
    // One object for all taps, because post recognises a repeated one by identity.
    const data = new CheckinData();
    checkinSvc.add.mockRejectedValueOnce('refused');
    await tap(data);
    expect(stack.closeModal).not.toHaveBeenCalled();
    expect(qv.handleError).toHaveBeenCalledWith('refused', 'Could not create check-in.');
    // The refusal has taken data off the posted set, so the first of these goes through. It marks
    // data again before its first await, which turns the second away.
    await Promise.all([tap(data), tap(data)]);
    await tap(data); // while the form leaves the screen
    // One refused request and one accepted; the other two taps never reached add.
    expect(checkinSvc.add).toHaveBeenCalledTimes(2);
  });
});
