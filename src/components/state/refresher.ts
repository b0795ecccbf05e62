import { Component, Input, inject } from '@angular/core';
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
      <ion-refresher slot="fixed" aria-hidden="true" [disabled]="disabled" (ionRefresh)="run($event)"
        ><ion-refresher-content
      /></ion-refresher>
    }
  `,
})
export class Refresher {
  /** The spinner stops when this promise settles. */
  @Input({ required: true }) refresh!: () => Promise<unknown>;
  @Input() disabled = false;

  private readonly qv = inject(ApiService);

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
