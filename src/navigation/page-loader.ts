import { Injectable, NgZone, Type, inject } from '@angular/core';
import { codeForTap } from './code-for-tap';
import { OverlayControllers } from './ionic';
import { IdleScreen } from './idle-screen';
import { PAGE_TABLE, PageName } from './page-types';

/** The pages that are opened most often, behind the first tabs. */
const likely: PageName[] = ['CheckinDetailPage', 'BeerPage', 'CheckinPage', 'ProfilePage', 'VenuePage'];

/** Lazy-loads the code of pages, when they are opened or by preloading while the app is idle. */
@Injectable({ providedIn: 'root' })
export class PageLoader {
  private readonly table = inject(PAGE_TABLE);
  private readonly controllers = inject(OverlayControllers);
  private readonly zone = inject(NgZone);
  private readonly screen = this.zone.runOutsideAngular(() => new IdleScreen());
  /** Cached here because `import()` of an already loaded script still resolves only after the next frame. */
  private readonly loaded = new Map<PageName, Type<unknown>>();

  async load(name: PageName): Promise<Type<unknown>> {
    const page = this.loaded.get(name) ?? (await this.table[name].load())[name]!;
    this.loaded.set(name, page);
    return page;
  }

  /** Like `load`, but shows the user that the page is coming, or an error when its code cannot be fetched. */
  loadOrReport(name: PageName): Promise<Type<unknown> | undefined> {
    return codeForTap(() => this.load(name));
  }

  /** Fetches the pages that need not wait until they are opened, the likely ones first. */
  preload(): void {
    const others = (Object.keys(this.table) as PageName[]).filter(name => this.table[name].preload !== false);
    const waiting = new Set([...likely, ...others]);
    const next = (): void => {
      const [name] = waiting;
      if (!name) return;
      waiting.delete(name);
      // Ends at the first failure: Firefox never fetches again what it could not fetch once.
      void this.load(name).then(
        () => this.screen.run(next),
        () => undefined,
      );
    };
    const begin = () => {
      void this.zone.run(() => this.controllers.load().catch(() => undefined));
      next();
    };
    this.zone.runOutsideAngular(() => this.screen.run(begin));
  }
}
