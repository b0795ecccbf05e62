import { ListLoader, PagedList } from './paged-list';

const later = <T>() => {
  let resolve!: (value: T) => void;
  let reject!: (error: unknown) => void;
  const promise = new Promise<T>((done, fail) => ([resolve, reject] = [done, fail]));
  return { promise, resolve, reject };
};

describe('PagedList', () => {
  it('asks for one page at a time, and again after a failure', async () => {
    let answer = later<PagedList<number>>();
    const ask = vi.fn(() => answer.promise);
    const list = new PagedList([1, 2], '/beers?offset=2', ask);

    const first = list.loadMore();
    await list.loadMore();
    answer.reject('offline');
    await expect(first).rejects.toBe('offline');
    expect([ask.mock.calls, list.items, list.hasMorePages]).toEqual([[['/beers?offset=2']], [1, 2], true]);

    answer = later();
    answer.resolve(new PagedList([3]));
    await list.loadMore();
    await list.loadMore();
    expect([ask.mock.calls.length, [...list], list.hasMorePages]).toEqual([2, [1, 2, 3], false]);
  });
});

describe('ListLoader', () => {
  it('keeps the rows until the newest answer is there, and lets older ones go', async () => {
    const loader = new ListLoader<string>();
    const [first, second, third] = [later<string>(), later<string>(), later<string>()];
    const loads = [first, second].map(({ promise }) => loader.load(() => promise));
    second.resolve('second');
    await loads[1];
    first.reject('too late');
    await loads[0];
    expect([loader.list, loader.loading]).toEqual(['second', false]);

    const last = loader.load(() => third.promise);
    expect([loader.list, loader.loading]).toEqual(['second', true]);
    third.reject('offline');
    await expect(last).rejects.toBe('offline');
    expect([loader.list, loader.loading]).toEqual(['second', false]);
  });
});
