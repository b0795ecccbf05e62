/*
 * Builds the set of Ionic overlay controllers that the app opens its overlays with.
 * OverlayControllers imports this module on first use and keeps the result, so a successful load
 * runs the setup once.
 */
import { EnvironmentInjector, NgZone, createEnvironmentInjector } from '@angular/core';
import { AngularDelegate } from '@ionic/angular/common';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { ToastController } from '@ionic/angular/toast-controller';
import { disableCoveredLayers } from './covered-layers';

/** Loaded lazily: overlays are a third of Ionic's code, and the first page needs none of them. */
export function createOverlayControllers(parent: EnvironmentInjector) {
  // The three classes listed get their instances here; the other controllers are looked up through
  // `parent`.
  const injector = createEnvironmentInjector([AngularDelegate, ModalController, PopoverController], parent);
  // `ion-app` must already be in the document, as `!` checks nothing at run time.
  parent.get(NgZone).runOutsideAngular(() => disableCoveredLayers(document.querySelector('ion-app')!));
  return {
    alerts: injector.get(AlertController),
    loadings: injector.get(LoadingController),
    modals: injector.get(ModalController),
    popovers: injector.get(PopoverController),
    sheets: injector.get(ActionSheetController),
    toasts: injector.get(ToastController),
  };
}
