import { Directive, Input } from '@angular/core';

/** Reports taps of its element as an analytics event named "screen:action". */
@Directive({ selector: '[qvTrack]' })
export class TrackClick {
  @Input({ alias: 'qvTrack', required: true }) eventName!: string;
}
