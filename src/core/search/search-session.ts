import { OnFailure } from '../api/failures';
import { Loader, loader } from '../lists/loader';

/** The text of a search box and what was found for it. Only the response to the newest text counts. */
export class SearchSession<T> {
  term = '';
  /** The previous results stay while a search runs, and after it has failed. */
  readonly results: Loader<T>;

  /** Create it in a field initializer: pending responses are dropped when the page is destroyed. */
  constructor(find: (term: string) => Promise<T>, failure?: OnFailure) {
    this.results = loader(() => find(this.term), failure);
  }

  /** An empty text clears the results without a request. Never rejects. */
  async search(term = this.term): Promise<void> {
    this.term = term;
    if (term) await this.results.load();
    else this.results.reset();
  }
}
