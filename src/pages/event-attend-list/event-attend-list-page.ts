/*
 * Lists the people who go to an event or are interested in it, with one loader for each of the two
 * answers. `filter` picks the list on show, and the template, the refresher and the loading all go
 * through `people`, so they follow the choice. Each list is requested when first needed and then
 * kept. For friends a segment bar switches between them; otherwise the page stays with the filter
 * it was opened with.
 */
import { Component, Input, OnInit, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { QvCard } from '../../components/controls/qv-card';
import { SegmentBar } from '../../components/controls/segment-bar';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { AddFriendButton } from '../../components/people/add-friend-button';
import { openAccount } from '../../components/people/open-account';
import { UserRow } from '../../components/people/user-row';
import { EmptyItem } from '../../components/state/empty-item';
import { VenueService } from '../../core/data/venue-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id, User } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

type Filter = 'going' | 'interested';

/** Who goes to an event or is interested in it: the friends, or everybody with a public account. */
@Component({
  selector: 'page-event-attend-list',
  imports: [PAGE_FRAME, AddFriendButton, EmptyItem, QvCard, SegmentBar, Tappable, UserRow],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ isOfFriends ? 'Friends' : params.title }}</ion-title>
      </ion-toolbar>
      @if (isOfFriends) {
        <qv-segment [options]="segments" [(value)]="filter" (valueChange)="onSegmentChange()" />
      }
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="people.reload" />
      <qv-loaded [of]="people" skeleton="people-in-card" more="Could not load next page of friends.">
        <qv-card>
          @for (person of people.value; track person.user.uid) {
            <user-row qvTap [user]="person.user" (click)="viewProfile(person.user)"><add-friend-button [user]="person.user" /></user-row>
          }
        </qv-card>
        <qv-card empty>
          <empty-item>
            @if (!isOfFriends) {
              There are no public users that are interested in or going to this event.
            } @else if (filter === 'going') {
              None of your friends have said they are going to this event.
            } @else {
              None of your friends have said they are interested in this event.
            }
          </empty-item>
        </qv-card>
      </qv-loaded>
    </ion-content>
  `,
})
export class EventAttendListPage implements OnInit {
  @Input() params!: { eventId: Id; mode: 'friends' | 'non-friends'; filter: Filter; title?: string };
  /**
   * Available once the view exists, which holds for `onSegmentChange`, as it is called from the
   * template.
   */
  private readonly content = viewChild.required(IonContent);

  private readonly stack = inject(PageStack);
  private readonly venueSvc = inject(VenueService);

  protected readonly segments = [
    { value: 'going', text: 'Going' },
    { value: 'interested', text: 'Interested' },
  ] as const;
  /**
   * Stands in until `ngOnInit` can read `params`.
   */
  protected filter: Filter = 'going';
  /**
   * Creating the loaders sends nothing, so this may happen before `params` is set.
   */
  private readonly lists = { going: this.listOf('going'), interested: this.listOf('interested') };

  protected get isOfFriends(): boolean {
    return this.params.mode === 'friends';
  }

  protected get people() {
    // Looked up at each read, so a change of `filter` is enough to switch lists.
    return this.lists[this.filter];
  }

  constructor() {
    trackPageViews('EventAttendListPage');
  }

  ngOnInit(): void {
    // Comes before the load: opened with 'interested', the page would otherwise request the list
    // of those going.
    this.filter = this.params.filter;
    void this.people.load();
  }

  protected onSegmentChange(): void {
    // Both lists share one scroll area, and the new one should begin at its top.
    void this.content().scrollToTop();
    // `filter` must already hold the new value here. Going back to a loaded list sends no request,
    // nor does returning to one that is still loading.
    if (!this.people.hasLoaded && !this.people.loading) void this.people.load();
  }

  protected viewProfile(user: User): void {
    openAccount(this.stack, user);
  }

  private listOf(filter: Filter) {
    // `eventId` and the mode are read at request time, while `filter` is fixed for each loader. A
    // mode other than friends asks for 'all'.
    return loader(
      () => this.venueSvc.eventsAttendList(this.params.eventId, this.isOfFriends ? 'friends' : 'all', filter),
      'Could not load event',
    );
  }
}
