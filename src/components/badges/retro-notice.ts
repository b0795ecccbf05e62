/*
 * Draws a card filled by a single button, with the projected content as its title above a fixed
 * line of text. A tap passes the address of the help page to ApiService and does not wait for the
 * outcome.
 */
import { Component, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { Icon } from '../../theme/icon';
import { QvCard } from '../controls/qv-card';
import { MoreArrow } from '../rows/more-arrow';

/** Says that retroactive badges play a part here, and leads to their help page: `<retro-notice>…Enabled</retro-notice>`. */
@Component({
  selector: 'retro-notice',
  imports: [Icon, MoreArrow, QvCard],
  template: `
    <qv-card>
      <button type="button" class="notice tap" (click)="viewRetroFAQ()">
        <qv-icon class="i" name="star-line" />
        <span class="t"
          ><span class="name"><ng-content /></span><span class="s2">Not sure what this is? Tap here.</span></span
        >
        <more-arrow />
      </button>
    </qv-card>
  `,
})
export class RetroNotice {
  private readonly qv = inject(ApiService);

  protected viewRetroFAQ(): void {
    // The start of the address comes from the build settings; only the last part is fixed here.
    void this.qv.visitURL(`${buildSettings.shortLinks}/retroBadgeFAQ`);
  }
}
