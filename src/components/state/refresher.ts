import { Component, Input, OnDestroy, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { ApiService } from '../../core/api/api-service';

/** Pull to refresh: `<qv-refresher slot="fixed" [refresh]="load" />`, as the first child of `ion-content`. */
@Component({
  selector: 'qv-refresher',
  imports: [IonRefresher, IonRefresherContent],
  styles: ':host { display: contents; }',
  template: `
    @defer (on idle) {
      <ion-refresher
        slot="fixed"
        aria-hidden="true"
        [disabled]="disabled"
        (ionPullStart)="pulled = $event.target"
        (ionRefresh)="run($event)"
        ><ion-refresher-content
      /></ion-refresher>
    }
  `,
})
export class Refresher implements OnDestroy {
  /** The spinner stops when this promise settles. */
  @Input({ required: true }) refresh!: () => Promise<unknown>;
  @Input() disabled = false;

  /** The control, once it has been pulled. */
  protected pulled: (EventTarget & { gesture?: { enable(isOn: boolean): void } }) | null = null;
  private readonly qv = inject(ApiService);

  /** Released just before its page closes, the control still animates, and then enables the gesture that it has dropped by now. */
  ngOnDestroy(): void {
    const { pulled } = this;
    if (pulled) queueMicrotask(() => (pulled.gesture ??= { enable: () => undefined }));
  }

  protected async run({ target }: RefresherCustomEvent | Event): Promise<void> {
    try {
      await this.refresh();
    } catch (error) {
      this.qv.logError(error);
    } finally {
      await (target as RefresherCustomEvent['target']).complete();
    }
  }
}
