import { Component, Input } from '@angular/core';
import type { Loader } from '../../core/lists/loader';
import type { PagedList } from '../../core/lists/paged-list';
import type { Event, User } from '../../core/records';
import { QvCard } from '../controls/qv-card';
import { EmptyItem } from '../state/empty-item';
import { Loaded } from '../state/loaded';
import { EventCard } from './event-card';

/** A card for each event, or a notice that there are none. */
@Component({
  selector: 'event-list',
  imports: [EmptyItem, EventCard, Loaded, QvCard],
  template: `
    <qv-loaded skeleton="rows-in-card" more="Could not load next page of events." [of]="of">
      @for (event of of.value; track event) {
        <qv-card>
          <event-card
            [locationEvent]="event"
            [timeFormat]="isPast ? '12' : undefined"
            [isDetailPush]="isPast"
            [showButtons]="!isPast"
            [showComplicatedStructure]="!isPast"
            [enhancedFeed]="true"
            [isProfilePage]="!!listedUser"
            [userFirstName]="listedUser?.first_name ?? ''"
            [userProfilePicture]="listedUser?.user_avatar ?? ''"
          />
        </qv-card>
      }
      <qv-card empty>
        <empty-item>
          <span class="name">This {{ owner }} doesn't have any {{ kind }} events</span>
          <span class="s2">Be sure to check back soon!</span>
        </empty-item>
      </qv-card>
    </qv-loaded>
  `,
})
export class EventList {
  @Input({ required: true }) of!: Loader<PagedList<Event>>;
  @Input({ required: true }) owner!: 'user' | 'venue';
  /** Past events have no buttons. */
  @Input({ required: true }) kind!: 'upcoming' | 'past' | 'recent';
  /** Another user whose events these are. */
  @Input() listedUser?: Partial<Pick<User, 'first_name' | 'user_avatar'>>;

  protected get isPast(): boolean {
    return this.kind === 'past';
  }
}
