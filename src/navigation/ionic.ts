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
import type { overlayKit } from './overlay-controllers';

/** Starts the UI kit. Its own provider would bring the framework's router along, which this app does not use. */
export function provideKit(config: IonicConfig): EnvironmentProviders {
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
export class OverlayKit {
  private readonly injector = inject(EnvironmentInjector);
  private kit?: Promise<ReturnType<typeof overlayKit>>;

  load(): Promise<ReturnType<typeof overlayKit>> {
    this.kit ??= import('./overlay-controllers').then(module => module.overlayKit(this.injector));
    this.kit.catch(() => (this.kit = undefined)); // without a network; the next overlay tries again
    return this.kit;
  }
}
