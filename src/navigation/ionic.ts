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
import type { createOverlayControllers } from './overlay-controllers';

/** Starts Ionic. Its own provider would bring the framework's router along, which this app does not use. */
export function provideIonic(config: IonicConfig): EnvironmentProviders {
  return makeEnvironmentProviders([
    { provide: ConfigToken, useValue: config },
    provideAppInitializer(() => {
      document.documentElement.classList.add('ion-ce');
      initialize(config);
    }),
  ]);
}

/** Fetches the code of the overlays when the first one opens, or ahead of that. */
@Injectable({ providedIn: 'root' })
export class OverlayControllers {
  private readonly injector = inject(EnvironmentInjector);
  private controllers?: Promise<ReturnType<typeof createOverlayControllers>>;

  load(): Promise<ReturnType<typeof createOverlayControllers>> {
    this.controllers ??= import('./overlay-controllers').then(module => module.createOverlayControllers(this.injector));
    this.controllers.catch(() => (this.controllers = undefined)); // without a network; the next overlay tries again
    return this.controllers;
  }
}
