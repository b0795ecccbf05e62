/*
 * Draws a card with the custom lists that the shared Profile holds, one tile per list. It fetches
 * nothing itself: when Profile loads, reloads or filters `customLists`, the tiles follow. The
 * heading and the tiles push further pages and hand on whose lists they are, while a new list
 * comes back from a modal and is added to that same shared array. Without lists, the own profile
 * shows a message with a search button, and another user's shows just the heading.
 */
import { Component, Input, inject } from '@angular/core';
import { CardHeading } from '../../components/controls/card-heading';
import { TrackClick } from '../../components/controls/track-click';
import { Message } from '../../components/state/message';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import type { CustomList } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { KnownUser, Profile } from './profile';
import { ProfileLinks } from './profile-links';

/** The user's lists, side by side. */
@Component({
  selector: 'profile-lists',
  imports: [CardHeading, DateFormatPipe, Message, PluralizePipe, TrackClick],
  host: { class: 'card' },
  template: `
    <div class="cardhead">
      <card-heading (open)="stack.push('CustomListsPage', owner)">Lists</card-heading>
      @if (profile.isAuthedProfile) {
        <button type="button" class="aside" (click)="addNewList()">New List</button>
      }
    </div>
    @if (profile.customLists.length) {
      <div class="slider">
        @for (list of profile.customLists; track list.list_id) {
          <button type="button" class="slide list-tile tap" (click)="viewCustomList(list)">
            <span class="labels">
              @for (label of labelsOf(list); track $index) {
                @if (label) {
                  <img [src]="label" alt="" loading="lazy" />
                } @else {
                  <i></i>
                }
              }
            </span>
            <span class="name">{{ list.list_name }}</span>
            @if (list.total_item_count > 0) {
              <span class="s2">{{ 'Item' | pluralize: list.total_item_count : true }}</span>
              <span class="s3">Updated: {{ list.updated_at | dateFormat }}</span>
            }
          </button>
        }
      </div>
    } @else if (profile.isAuthedProfile) {
      <qv-message>
        <p>You don't have any items on your lists!</p>
        <button type="button" class="btn line" qvTrack="Profile:ViewDiscoverPage" (click)="links.viewDiscoverPage()">Search</button>
      </qv-message>
    }
  `,
})
export class ProfileLists {
  @Input({ required: true }) user!: KnownUser;

  protected readonly links = inject(ProfileLinks);
  protected readonly profile = inject(Profile);
  protected readonly stack = inject(PageStack);
  private readonly overlays = inject(Overlays);

  /**
   * Worked out anew at each use, because `isAuthedProfile` can turn true once the full record has
   * brought the relationship.
   */
  protected get owner() {
    return { username: this.user.user_name, isAuthUser: this.profile.isAuthedProfile };
  }

  /** Always four places; a short list leaves some blank. */
  protected labelsOf({ list_image }: Partial<CustomList>): (string | undefined)[] {
    // The mapper runs for index 0 to 3 whatever the list holds: two items give two labels and two
    // undefined, which the template draws as empty places, and a fifth item is ignored. Without
    // `list_image` all four are undefined.
    return Array.from({ length: 4 }, (_, index) => list_image?.items[index]?.beer_label);
  }

  protected viewCustomList(customList: CustomList): void {
    void this.stack.push('CustomListDetailPage', { customList, ...this.owner });
  }

  protected async addNewList(): Promise<void> {
    const list = (await this.overlays.modal('CreateCustomListPage')) as CustomList | undefined;
    // Read after the modal has closed, not before. Profile replaces the array on a reload, so one
    // picked up earlier might no longer be the one on display, and the new list would be pushed
    // out of sight.
    const { customLists } = this.profile;
    // The form also announces the list, and the reload that follows may have been quicker.
    if (list && !customLists.some(({ list_id }) => list_id === list.list_id)) customLists.push(list);
  }
}
