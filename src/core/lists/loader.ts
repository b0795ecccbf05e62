import { DestroyRef, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { PageLifecycle } from '../../navigation/page-lifecycle';
import { isRefusal } from '../api/api-response';
import { ApiService } from '../api/api-service';
import { Connection } from '../api/connection';
import type { OnFailure } from '../api/failures';
import { report } from '../api/report';
import { resume } from './continue-with';
import { keepUpToDate, upToDate } from './copies';
import { PagedList } from './paged-list';
import { isOutdated, onStatistics, statisticsRevision } from './statistics';

type Request<T> = () => Promise<T | undefined>;

/** Data that a page loads, with its loading state. The newest request wins, and the old value stays until its response arrives. */
export class Loader<T> {
  /** May be assigned to show a preview, which does not count as loaded. */
  value?: T;
  state: 'idle' | 'loading' | 'loaded' | 'failed' = 'idle';
  /** Why the newest request failed. */
  error?: unknown;
  /** The value is a complete response, even if a later request failed. */
  hasLoaded = false;

  /** The number of the newest request. */
  newest = 0;
  private newestRequest?: Request<T>;
  private isDestroyed = false;
  /** The revision of all statistics when the value was requested, and that of the newest request. */
  private revision = 0;
  private asked = 0;
  private afterLoad?(value: T): void;
  private readonly release = keepUpToDate(() => this.value);

  constructor(
    private readonly request: Request<T>,
    private readonly handleFailure: (error: unknown, failure?: OnFailure) => void,
    private readonly failure?: OnFailure,
  ) {}

  get loading(): boolean {
    return this.state === 'loading';
  }

  /** What to do with each response that becomes the value, whoever started the request. */
  onLoaded(react: (value: T) => void): this {
    this.afterLoad = react;
    return this;
  }

  /** The value has statistics that have changed since, and no request for them is under way. */
  get isOutdated(): boolean {
    return isOutdated(this.value, this.loading ? this.asked : this.revision);
  }

  /** The newest request has got no answer from the service, which may not even have heard of it. */
  get wasCut(): boolean {
    return this.state === 'failed' && !isRefusal(this.error);
  }

  /** `load` for templates: `[refresh]="beers.reload"`. */
  readonly reload = (): Promise<boolean> => this.load();

  /** Never rejects. Resolves to true when the response became the value; false after a failure or when a newer request took over. */
  async load(request: Request<T> = this.request, failure = this.failure): Promise<boolean> {
    if (this.isDestroyed) return false;
    const id = ++this.newest;
    this.newestRequest = request;
    this.asked = statisticsRevision();
    this.state = 'loading';
    try {
      const value = await upToDate(request);
      if (id !== this.newest) return false;
      this.set(value, this.asked);
      if (value !== undefined) this.afterLoad?.(value);
      return true;
    } catch (error) {
      if (id !== this.newest) return false;
      this.state = 'failed';
      this.error = error;
      this.handleFailure(error, failure);
      return false;
    }
  }

  /** Loads again what is there, a list down to where it was loaded. The user did not ask for it, so a failure is only logged. */
  async update(): Promise<boolean> {
    return this.hasLoaded ? this.load(this.resuming(this.request), report) : this.load();
  }

  /** Sends the newest request again, which may be another one than that of `load`. By default a failure is only logged, as by `update`. */
  repeat(failure: OnFailure = report): Promise<boolean> {
    const { newestRequest = this.request } = this;
    const done = this.load(this.resuming(newestRequest), failure);
    this.newestRequest = newestRequest;
    return done;
  }

  /** Takes a value that was loaded elsewhere, in place of any pending response. */
  set(value: T | undefined, revision = statisticsRevision()): void {
    this.value = value;
    this.revision = revision;
    this.hasLoaded = true;
    this.cancel();
  }

  /** Ignores the pending response and forgets a failure. The value stays. */
  cancel(): void {
    this.newest++;
    this.error = undefined;
    this.state = this.hasLoaded ? 'loaded' : 'idle';
  }

  /** Back to the state before the first request. */
  reset(): void {
    this.value = undefined;
    this.hasLoaded = false;
    this.cancel();
  }

  /** A request whose list goes on to where the one that is there was loaded, so that nothing moves. */
  private resuming(request: Request<T>): Request<T> {
    const held = this.value;
    return async () => {
      const { newest } = this;
      const fresh = await request();
      if (fresh instanceof PagedList && held instanceof PagedList) await resume(fresh, held, () => newest === this.newest);
      return fresh;
    };
  }

  destroy(): void {
    this.isDestroyed = true;
    this.release();
    this.cancel();
  }
}

/**
 * A loader that ends with its page, component or service. Call it in a field initializer, and show it with `<qv-loaded>`. What it holds
 * takes part in `updateCopies`, and is loaded again when its statistics have changed or when the network had cut it off; on a covered page
 * when that is shown again.
 */
export function loader<T>(request: Request<T>, failure?: OnFailure): Loader<T> {
  const qv = inject(ApiService);
  const connection = inject(Connection);
  const page = inject(PageLifecycle, { optional: true });
  /** The request that was under way when the network came back. It may still fail for having been sent before. */
  let early = 0;
  const fail = (error: unknown, how?: OnFailure) => {
    if (created.wasCut && created.newest === early && page?.isShown) return void created.repeat(how ?? '');
    if (created.wasCut) connection.missedAnswer();
    qv.handleFailure(error, how);
  };
  const created = new Loader(request, fail, failure);
  const endings = [() => created.destroy()];
  if (page) {
    const refresh = () => {
      if (!page.isShown) return;
      if (created.wasCut) void created.repeat();
      else if (created.isOutdated) void created.update();
    };
    const comeBack = () => {
      if (created.loading) early = created.newest;
      refresh();
    };
    endings.push(
      page.on('ionViewWillEnter', refresh),
      onStatistics(refresh),
      inject(EventBus).subscribe('system:network-correct', comeBack),
    );
  }
  inject(DestroyRef).onDestroy(() => endings.forEach(end => end()));
  return created;
}
