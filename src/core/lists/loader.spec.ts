import { TestBed } from '@angular/core/testing';
import { EventBus } from '../../navigation/events';
import { PageLifecycle } from '../../navigation/page-lifecycle';
import { ApiResponse } from '../api/api-response';
import { ApiService } from '../api/api-service';
import { Connection } from '../api/connection';
import { loader } from './loader';
import { PagedList } from './paged-list';
import { updateStatistics } from './statistics';

describe('loader()', () => {
  const lost = new ApiResponse('GET', 'https://x.example', 0);
  const refused = new ApiResponse('GET', 'https://x.example', 500, new Headers({ 'Content-Type': 'application/json' }), '{"meta":{}}');
  const handleFailure = vi.fn();
  const missedAnswer = vi.fn();
  let page: PageLifecycle;
  let comeBack: () => Promise<unknown>;

  beforeEach(() => {
    vi.clearAllMocks();
    vi.spyOn(console, 'error').mockReturnValue();
    page = new PageLifecycle();
    page.emit('ionViewWillEnter');
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { handleFailure } },
        { provide: Connection, useValue: { missedAnswer } },
        { provide: PageLifecycle, useValue: page },
      ],
    });
    comeBack = () => {
      TestBed.inject(EventBus).publish('system:network-correct');
      return new Promise(done => setTimeout(done));
    };
  });

  const create = <T>(request: () => Promise<T>) => TestBed.runInInjectionContext(() => loader(request));

  it('repeats what the network has cut off, with the same request and without a word, when the page is seen', async () => {
    const usual = vi.fn(async () => 'usual');
    const special = vi.fn(async () => 'special').mockRejectedValueOnce(lost);
    const loaded = create(usual);
    await loaded.load(special);
    expect([handleFailure.mock.calls.length, missedAnswer.mock.calls.length]).toEqual([1, 1]);

    page.emit('ionViewDidLeave');
    special.mockRejectedValueOnce(lost);
    await comeBack();
    expect(special).toHaveBeenCalledTimes(1);
    // This one is still under way when the network comes back, and fails all the same.
    page.emit('ionViewWillEnter');
    await comeBack();
    expect([loaded.value, special.mock.calls.length, usual.mock.calls.length]).toEqual(['special', 3, 0]);
    await comeBack();
    expect([special.mock.calls.length, handleFailure.mock.calls.length]).toEqual([3, 1]);
  });

  it('leaves what the service has refused to the user', async () => {
    const request = vi.fn(() => Promise.reject(refused));
    const refusedLoad = create(request);
    await refusedLoad.load();
    await comeBack();
    expect([request.mock.calls.length, missedAnswer.mock.calls.length, refusedLoad.state]).toEqual([1, 0, 'failed']);
  });

  it('brings a list back as long as it was, so that nothing moves', async () => {
    const request = vi.fn(async () => new PagedList([{ bid: 1 }], 1, async () => new PagedList([{ bid: 2 }], 2)));
    const list = create(request);
    await list.load();
    await list.value!.loadMore();
    request.mockRejectedValueOnce(lost);
    await list.reload();
    await comeBack();
    expect([request.mock.calls.length, list.state, list.value!.items]).toEqual([3, 'loaded', [{ bid: 1 }, { bid: 2 }]]);
  });

  it('takes the older pages of a feed from where they are', async () => {
    const pages = vi.fn(async (page: number) => feedFrom(page * 10));
    const feedFrom = (first: number): PagedList<object> =>
      new PagedList(
        Array.from({ length: 10 }, (_, i) => ({ checkin_id: 1000 - first - i, checkin_comment: '' })),
        first / 10 + 1,
        page => pages(Number(page)),
      );
    const request = vi.fn(async () => feedFrom(0));
    const list = create(request);
    await list.load();
    for (let i = 0; i < 20; i++) await list.value!.loadMore();
    pages.mockClear();
    // Fifteen check-ins were made while the phone had no network.
    request.mockRejectedValueOnce(lost).mockImplementationOnce(async () => feedFrom(-15));
    await list.reload();
    await comeBack();
    const ids = list.value!.items.map(item => (item as { checkin_id: number }).checkin_id);
    expect([ids[0], ids.length, new Set(ids).size, ids.at(-1)]).toEqual([1015, 225, 225, 791]);
    expect(pages).toHaveBeenCalledTimes(1);
  });

  it('loads a long list with counts again once for each change, however often it is looked at, and not for a photo', async () => {
    const pages = vi.fn(
      async (page: number): Promise<PagedList<object>> => new PagedList([{ page }], page + 1, next => pages(Number(next))),
    );
    const list = create(async () => Object.assign(await pages(1), { counts: () => true }));
    await list.load();
    for (let i = 1; i < 20; i++) await list.value!.loadMore();
    const look = () => (page.emit('ionViewDidLeave'), page.emit('ionViewWillEnter'));

    pages.mockClear();
    updateStatistics({ bid: 1 });
    look();
    // Another change, of which the first page may not tell yet.
    updateStatistics({ bid: 2 });
    look();
    await vi.waitFor(() => expect(list.loading).toBe(false));
    updateStatistics({ bid: 2, isPhoto: true });
    look();
    expect([list.loading, list.value!.length, pages.mock.calls.length]).toEqual([false, 20, 21]);
  });
});
