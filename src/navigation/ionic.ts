import {
  EnvironmentInjector,
  EnvironmentProviders,
  Injectable,
  inject,
  makeEnvironmentProviders,
  provideAppInitializer,
} from '@angular/core';
import { ConfigToken } from '@ionic/angular/config';
import { initialize, IonicConfig } from '@ionic/core/components';
import { codeForTap } from './code-for-tap';
import type { createOverlayControllers } from './overlay-controllers';

/** Sets up Ionic. Its own provider would pull in Angular's router, which this app does not use. */
export function provideIonic(config: IonicConfig): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
}

/** Lazy-loads the code of the overlays, on first use or by preloading. */
@Injectable({ providedIn: 'root' })
export class OverlayControllers {
  private readonly injector = inject(EnvironmentInjector);
  private controllers?: Promise<ReturnType<typeof createOverlayControllers>>;

  load(): Promise<ReturnType<typeof createOverlayControllers>> {
    this.controllers ??= import('./overlay-controllers').then(module => module.createOverlayControllers(this.injector));
    this.controllers.catch(() => (this.controllers = undefined)); // loading failed, e.g. offline: the next overlay tries again
    return this.controllers;
  }

  /** Like `load`, but when the code cannot be fetched, shows the user the overlay's message or else an error. */
  loadOrReport(message?: string): Promise<ReturnType<typeof createOverlayControllers> | undefined> {
    return codeForTap(() => this.load(), message);
  }
}
