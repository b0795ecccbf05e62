import { Component, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { showPlainNotice } from '../../navigation/plain-notice';
import { LoadFailure } from './load-failure';

/** For the `@error` of a `@defer` block. Angular never fetches the block's code a second time, so trying again reloads the app. */
@Component({
  selector: 'missing-part',
  imports: [LoadFailure],
  template: '<load-failure text="This could not be loaded." (retry)="reload()" />',
})
export class MissingPart {
  private readonly qv = inject(ApiService);

  protected async reload(): Promise<void> {
    // Without a connection, reloading would lose the app too.
    if (await this.qv.ping()) location.reload();
    else showPlainNotice();
  }
}
