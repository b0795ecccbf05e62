import { Injectable, inject } from '@angular/core';
import { LoadingController } from '@ionic/angular';

/** One overlay for all operations that ask for it: it shows while at least one of them runs. */
@Injectable({ providedIn: 'root' })
export class LoadingOverlay {
  private readonly controller = inject(LoadingController);
  private wanted = 0;
  private element?: HTMLIonLoadingElement;
  private settling?: Promise<void>;

  get isOn(): boolean {
    return this.wanted > 0 || !!this.element;
  }

  on(): Promise<void> {
    this.wanted++;
    return this.settle();
  }

  off(): Promise<void> {
    this.wanted = Math.max(0, this.wanted - 1);
    return this.settle();
  }

  /** One worker brings the overlay in line with what is wanted, however often that changes while it works. */
  private settle(): Promise<void> {
    this.settling ??= this.work().finally(() => (this.settling = undefined));
    return this.settling;
  }

  private async work(): Promise<void> {
    while (this.wanted > 0 !== !!this.element) {
      if (this.element) {
        const leaving = this.element;
        this.element = undefined;
        await leaving.dismiss();
      } else {
        const created = await this.controller.create({ spinner: 'crescent', backdropDismiss: false });
        if (this.wanted > 0) {
          this.element = created;
          await created.present();
        } else created.remove();
      }
    }
  }
}
