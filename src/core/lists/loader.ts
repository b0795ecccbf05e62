import { DestroyRef, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import type { OnFailure } from '../api/failures';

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

  private newest = 0;
  private isDestroyed = false;
  private afterLoad?(value: T): void;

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

  /** `load` for templates: `[refresh]="beers.reload"`. */
  readonly reload = (): Promise<boolean> => this.load();

  /** Never rejects. Resolves to true when the response became the value; false after a failure or when a newer request took over. */
  async load(request: Request<T> = this.request, failure = this.failure): Promise<boolean> {
    if (this.isDestroyed) return false;
    const id = ++this.newest;
    this.state = 'loading';
    try {
      const value = await request();
      if (id !== this.newest) return false;
      this.set(value);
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

  /** Takes a value that was loaded elsewhere, in place of any pending response. */
  set(value: T | undefined): void {
    this.value = value;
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

  destroy(): void {
    this.isDestroyed = true;
    this.cancel();
  }
}

/** A loader that ends with its page, component or service. Call it in a field initializer, and show it with `<qv-loaded>`. */
export function loader<T>(request: Request<T>, failure?: OnFailure): Loader<T> {
  const qv = inject(ApiService);
  const created = new Loader(request, (error, how) => qv.handleFailure(error, how), failure);
  inject(DestroyRef).onDestroy(() => created.destroy());
  return created;
}
