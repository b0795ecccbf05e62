import { Directive, Input, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';

/** Reports taps of its element as an analytics event named "screen:action". */
@Directive({ selector: '[qvTrack]', host: { '(click)': 'track()' } })
export class TrackClick {
  private readonly qv = inject(ApiService);

  @Input({ alias: 'qvTrack', required: true }) eventName: string | undefined;

  protected track(): void {
    if (!this.eventName) return;
    // eslint-disable-next-line no-console -- shows in a browser what a phone reports
    console.log(`simulating event ${this.eventName}`);
    this.qv.trackEventView(this.eventName);
  }
}
