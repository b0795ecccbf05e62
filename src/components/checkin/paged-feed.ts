import { Component, Input } from '@angular/core';
import type { CheckinPagedList } from '../../core/lists/list-requests';
import type { Loader } from '../../core/lists/loader';
import { QvCard } from '../controls/qv-card';
import { Loaded } from '../state/loaded';
import { Message } from '../state/message';
import { CheckinFeed } from './checkin-feed';

/** A feed of check-ins with its loading, empty and failed states. The projected content is the message for an empty feed. */
@Component({
  selector: 'paged-feed',
  imports: [CheckinFeed, Loaded, Message, QvCard],
  template: `
    <qv-loaded [of]="source" skeleton="cards" more="Could not load next page of check-ins.">
      @if (source.value; as checkins) {
        <checkin-feed [checkins]="checkins" />
      }
      <qv-card empty>
        <qv-message>
          <ng-content><p>There are no check-ins yet.</p></ng-content>
        </qv-message>
      </qv-card>
    </qv-loaded>
  `,
})
export class PagedFeed<L extends CheckinPagedList> {
  @Input({ required: true }) source!: Loader<L>;
}
