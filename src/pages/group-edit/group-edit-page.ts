import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { PAGE_FRAME } from '../../components/page-frame';
import { UserRow } from '../../components/people/user-row';
import { ApiService } from '../../core/api/api-service';
import { GroupService } from '../../core/data/group-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Group, UserEntry } from '../../core/records';
import { EventBus } from '../../navigation/events';
import { whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

/** The members of a group, to remove them or add more. */
@Component({
  selector: 'page-group-edit',
  imports: [PAGE_FRAME, IonButton, IonButtons, UserRow],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Edit Group</ion-title>
        <ion-buttons slot="end"><ion-button (click)="viewGroupAdd()">Add</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <qv-refresher slot="fixed" [refresh]="members.reload" />
      <qv-loaded [of]="members" skeleton="people" more="Could not load next page of group members.">
        @for (member of members.value; track member.user.uid) {
          <user-row [user]="member.user">
            <button type="button" class="ib bad" [attr.aria-label]="'Remove ' + member.user.user_name" (click)="removeMember(member)">
              <qv-icon name="close" />
            </button>
          </user-row>
        }
        <ng-container empty />
      </qv-loaded>
    </ion-content>
  `,
})
export class GroupEditPage implements OnInit {
  @Input() params!: { group: Group };

  private readonly qv = inject(ApiService);
  private readonly groupSvc = inject(GroupService);
  private readonly events = inject(EventBus);
  private readonly stack = inject(PageStack);

  protected readonly members = loader(() => this.groupSvc.members(this.params.group.list_id), "Could not load group's members");

  constructor() {
    trackPageViews('GroupEditPage');
    whileAlive('groupedit:update', ({ list_id }) => list_id === this.params.group.list_id && this.members.load());
  }

  ngOnInit(): void {
    void this.members.load();
  }

  protected viewGroupAdd(): void {
    void this.stack.push('GroupAddPage', { group: this.params.group });
  }

  protected async removeMember(member: UserEntry): Promise<void> {
    const { group } = this.params;
    const { uid } = member.user;
    const takeOut = () => this.members.value?.remove(({ user }) => user.uid === uid);
    takeOut();
    try {
      // A reload during the request may have brought the member back.
      await this.groupSvc.removeUser(group.list_id, uid).finally(takeOut);
    } catch (error) {
      this.qv.handleError(error, 'Could not remove user from the group.');
      this.members.value?.items.unshift(member);
    }
    this.events.publish('groupfeed:refresh', group);
    this.events.publish('feed:refreshgroup');
  }
}
