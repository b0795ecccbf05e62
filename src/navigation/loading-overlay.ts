import { DOCUMENT, Injectable, inject } from '@angular/core';
import { showComing } from './coming-sign';
import { OverlayControllers } from './ionic';

/** One loading overlay shared by all operations: it shows while at least one of them runs. */
@Injectable({ providedIn: 'root' })
export class LoadingOverlay {
  private readonly controllers = inject(OverlayControllers);
  private readonly document = inject(DOCUMENT);
  /** Takes the taps until the overlay is up: a second one would start the same work again. */
  private readonly shield = Object.assign(this.document.createElement('div'), { className: 'tap-shield' });
  private wanted = 0;
  private pauses = 0;
  private element?: HTMLIonLoadingElement;
  private settled = Promise.resolve();

  get isOn(): boolean {
    return this.shouldShow || !!this.element;
  }

  /** Resolves when the overlay is not or no longer there. Nothing below it can take the focus. */
  async gone(): Promise<void> {
    while (this.isOn) await new Promise(done => setTimeout(done, 50));
  }

  /** Shows the overlay while the work runs. Settles like the work, after the overlay has gone. */
  async during<T>(work: () => Promise<T>, message?: string): Promise<T> {
    this.wanted++;
    void this.settle(message);
    try {
      return await work();
    } finally {
      this.wanted--;
      await this.settle();
    }
  }

  /** Hides the overlay while the user answers a question that running work depends on. The overlay would cover the question. */
  async pausedFor<T>(question: () => Promise<T>): Promise<T> {
    this.pauses++;
    await this.settle();
    try {
      return await question();
    } finally {
      this.pauses--;
      void this.settle();
    }
  }

  private get shouldShow(): boolean {
    return this.wanted > 0 && !this.pauses;
  }

  /** Queues the updates; each shows or hides the overlay according to the state when its turn comes. */
  private settle(message?: string): Promise<void> {
    if (!this.shouldShow) this.shield.remove();
    else if (!this.element) this.document.body.append(this.shield);
    this.settled = this.settled.then(() => this.showOrHide(message)).catch(error => console.error(error));
    return this.settled;
  }

  private async showOrHide(message?: string): Promise<void> {
    if (this.shouldShow && !this.element) {
      const { loadings } = await showComing(this.controllers.load());
      const arriving = await loadings.create({
        message,
        spinner: 'crescent',
        backdropDismiss: false,
        htmlAttributes: { 'aria-label': message ?? 'Loading' },
      });
      // If the work has ended meanwhile, presenting would flash the overlay over the result and close the keyboard.
      if (!this.shouldShow) return arriving.remove();
      this.element = arriving;
      await this.element.present();
      this.shield.remove();
    } else if (!this.shouldShow && this.element) {
      await this.element.dismiss().finally(() => (this.element = undefined));
    }
  }
}
