import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { AngularDelegate } from '@ionic/angular/common';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { LoadingController } from '@ionic/angular/loading-controller';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { ToastController } from '@ionic/angular/toast-controller';

/** The kit's overlays: a third of its code, and nothing that the first page needs. */
export function overlayKit(parent: EnvironmentInjector) {
  const kit = createEnvironmentInjector([AngularDelegate, ModalController, PopoverController], parent);
  return {
    alerts: kit.get(AlertController),
    loadings: kit.get(LoadingController),
    modals: kit.get(ModalController),
    popovers: kit.get(PopoverController),
    sheets: kit.get(ActionSheetController),
    toasts: kit.get(ToastController),
  };
}
