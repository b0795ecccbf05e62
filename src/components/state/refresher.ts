import { Component, Input, inject } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { ApiService } from '../../core/api/api-service';

/** Pulling the content down loads it again: `<qv-refresher slot="fixed" [refresh]="load" />`, first in the content. */
@Component({
  selector: 'qv-refresher',
  imports: [IonRefresher, IonRefresherContent],
  styles: ':host { display: contents; }',
  template: `
    @defer (on idle) {
      <ion-refresher slot="fixed" (ionRefresh)="run($event)"><ion-refresher-content /></ion-refresher>
    }
  `,
})
export class Refresher {
  /** The pull ends with it, also when it fails. */
  @Input({ required: true }) refresh!: () => Promise<unknown>;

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
