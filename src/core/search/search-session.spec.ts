/*
 * Checks that only the newest text of a SearchSession sets its results, using a find function
 * whose promises the test resolves in an order of its own choice.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../api/api-service';
import { SearchSession } from './search-session';

describe('SearchSession', () => {
  it('ignores late responses to a text that was changed or cleared', async () => {
    TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: {} }] });
    const respond = new Map<string, (found: string) => void>();
    const session = TestBed.runInInjectionContext(() => new SearchSession<string>(term => new Promise(done => respond.set(term, done))));
    // Starts a search and returns a function that delivers its response and then waits for that
    // search to end.
    const start = (term: string) => {
      const searching = session.search(term);
      return () => (respond.get(term)!(`hits for ${term}`), searching);
    };

    const [finishOlder, finishNewer] = [start('v'), start('ve')];
    await finishNewer();
    await finishOlder();
    expect(session.results.value).toBe('hits for ve');

    // Clearing the text must also outdate the request still under way.
    const finishCleared = start('ves');
    await session.search('');
    await finishCleared();
    expect(session.results.value).toBeUndefined();
  });
});
