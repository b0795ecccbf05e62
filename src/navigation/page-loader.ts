import { Injectable, NgZone, Type, inject } from '@angular/core';
import { OverlayControllers } from './ionic';
import { PAGE_TABLE, PageName } from './page-types';

/** Lazy-loads the code of pages, when they are opened or by preloading while the app is idle. */
@Injectable({ providedIn: 'root' })
export class PageLoader {
  private readonly table = inject(PAGE_TABLE);
  private readonly controllers = inject(OverlayControllers);
  private readonly zone = inject(NgZone);
  /** Cached here because `import()` of an already loaded script still resolves only after the next frame. */
  private readonly loaded = new Map<PageName, Type<unknown>>();

  async load(name: PageName): Promise<Type<unknown>> {
    const page = this.loaded.get(name) ?? (await this.table[name].load());
    this.loaded.set(name, page);
    return page;
  }

  /** Like `load`, but shows the user an error when the code cannot be fetched. */
  async loadOrReport(name: PageName): Promise<Type<unknown> | undefined> {
    const page = await this.load(name).catch(() => undefined);
    if (page) return page;
    const { toasts } = await this.controllers.load();
    const toast = await toasts.create({ message: 'This page could not be loaded. Please try again.', duration: 3000 });
    await toast.present();
    return undefined;
  }

  preload(): void {
    const waiting = (Object.keys(this.table) as PageName[]).filter(name => this.table[name].priority === 'low');
    const whenIdle = window.requestIdleCallback ?? ((next: () => void) => setTimeout(next, 200));
    const next = (): void => {
      const name = waiting.shift();
      // A page that cannot be fetched now is fetched when it is opened.
      if (name)
        void this.load(name)
          .catch(() => undefined)
          .then(() => whenIdle(next));
    };
    const begin = () => {
      void this.zone.run(() => this.controllers.load().catch(() => undefined));
      next();
    };
    this.zone.runOutsideAngular(() => whenIdle(begin));
  }
}
