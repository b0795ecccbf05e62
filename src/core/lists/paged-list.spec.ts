import { Loader } from './loader';
import { PagedList } from './paged-list';

const later = <T>() => {
  let resolve!: (value: T) => void;
  let reject!: (error: unknown) => void;
  const promise = new Promise<T>((done, fail) => ([resolve, reject] = [done, fail]));
  return { promise, resolve, reject };
};

describe('PagedList', () => {
  it('asks for one page at a time, and again after a failure', async () => {
    let answer = later<PagedList<number>>();
    const fetchPage = vi.fn(() => answer.promise);
    const list = new PagedList([1, 2], '/beers?offset=2', fetchPage);

    const first = list.loadMore();
    await list.loadMore();
    answer.reject('offline');
    await expect(first).rejects.toBe('offline');
    expect([fetchPage.mock.calls, list.items, list.hasMorePages]).toEqual([[['/beers?offset=2']], [1, 2], true]);

    answer = later();
    answer.resolve(new PagedList([3]));
    await list.loadMore();
    await list.loadMore();
    expect([fetchPage.mock.calls.length, [...list], list.hasMorePages]).toEqual([2, [1, 2, 3], false]);
  });

  it('ends at an empty page, even if that names a next one', async () => {
    const list = new PagedList([1], '/beers?offset=1', async () => new PagedList<number>([], '/beers?offset=1'));
    await list.loadMore();
    expect(list.hasMorePages).toBe(false);
  });
});

describe('Loader', () => {
  it('keeps the value until the newest response is there, and ignores older ones', async () => {
    const failures: unknown[] = [];
    const [first, second, third] = [later<string>(), later<string>(), later<string>()];
    const loader = new Loader(
      () => third.promise,
      error => failures.push(error),
    );
    expect(loader.state).toBe('idle');
    const loads = [first, second].map(({ promise }) => loader.load(() => promise));
    second.resolve('second');
    first.reject('too late');
    expect([await Promise.all(loads), loader.value, loader.state]).toEqual([[false, true], 'second', 'loaded']);

    const last = loader.reload();
    expect([loader.value, loader.state]).toEqual(['second', 'loading']);
    third.reject('offline');
    expect([await last, loader.value, loader.state, failures]).toEqual([false, 'second', 'failed', ['offline']]);
  });

  it.each(['reset', 'destroy'] as const)('ignores a response and a failure that arrive after %s', async end => {
    const react = vi.fn();
    for (const request of [() => Promise.resolve('late'), () => Promise.reject('offline')]) {
      const loader = new Loader(request, react).onLoaded(react);
      const load = loader.load();
      loader[end]();
      expect([await load, loader.value, loader.state]).toEqual([false, undefined, 'idle']);
    }
    expect(react).not.toHaveBeenCalled();
  });
});
