import { Component, Input, OnInit, inject } from '@angular/core';
import { PagedFeed } from '../../components/checkin/paged-feed';
import { PAGE_FRAME } from '../../components/page-frame';
import { PluralizePipe } from '../../components/text/text-pipes';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { GroupService } from '../../core/data/group-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Group } from '../../core/records';
import { injectClosePage } from '../../navigation/close-page';
import { EventBus } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { updateOn, whileAlive } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

/** The check-ins of a group's members, and the actions on the group. */
@Component({
  selector: 'page-group-activity',
  imports: [PAGE_FRAME, PagedFeed, PluralizePipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>
          <div class="cut">{{ group.list_name }}</div>
          @if (group.member_count !== undefined) {
            <div class="s2">{{ 'Friend' | pluralize: group.member_count : true }}</div>
          }
        </ion-title>
        <button slot="end" type="button" class="ib" aria-label="more" [disabled]="!checkins.hasLoaded" (click)="pageActions()">
          <qv-icon name="more" />
        </button>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="checkins.reload" />
      <paged-feed [source]="checkins"><p>There doesn’t appear to be any activity for this group.</p></paged-feed>
    </ion-content>
  `,
})
export class GroupActivityPage implements OnInit {
  /** The record is the opener's, and is kept up to date in place. */
  @Input() params!: { group: Group };

  private readonly qv = inject(ApiService);
  private readonly groupSvc = inject(GroupService);
  private readonly events = inject(EventBus);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private readonly closePage = injectClosePage();

  protected readonly checkins = loader(async () => {
    const { checkins, ...group } = await this.groupSvc.view(this.group.list_id);
    return Object.assign(checkins, { group });
  }, 'Could not load groups').onLoaded(({ group }) => Object.assign(this.group, group));

  constructor() {
    trackPageViews('GroupActivityPage');
    whileAlive('groupfeed:refresh', ({ list_id }) => list_id === this.group.list_id && this.checkins.load());
    updateOn(['feed:refreshgroup'], () => this.checkins.update());
  }

  ngOnInit(): void {
    void this.checkins.load();
  }

  protected get group(): Group {
    return this.params.group;
  }

  protected async pageActions(): Promise<void> {
    const action = await this.overlays.sheet<() => Promise<unknown>>(this.group.list_name, [
      { text: 'Edit Group Members', value: () => this.stack.push('GroupEditPage', { group: this.group }) },
      { text: 'Edit Group Name', value: () => this.editGroupName() },
      { text: 'Delete Group', value: () => this.deleteGroup(), destructive: true },
      { text: 'Cancel' },
    ]);
    await action?.();
  }

  private async editGroupName(): Promise<void> {
    const answer = await this.overlays.alert({
      header: 'Edit Group Name',
      message: 'Enter a new name for this group.',
      inputs: [{ name: 'name', placeholder: 'Name', value: this.group.list_name }],
      choices: [{ text: 'Cancel' }, { text: 'Save', value: true }],
    });
    if (!answer) return;
    const { name } = answer.inputs as { name: string };
    try {
      Object.assign(this.group, await this.groupSvc.changeName(this.group.list_id, name));
      this.events.publish('feed:refreshgroup');
    } catch (error) {
      this.qv.handleError(error, "Could not change the group's name");
    }
  }

  private async deleteGroup(): Promise<void> {
    if (!(await this.qv.confirmDelete('Delete Group', 'Are you sure you want to delete this group? There is no undo.'))) return;
    try {
      await this.groupSvc.removeGroup(this.group.list_id);
    } catch (error) {
      // The group may be gone all the same.
      if (!isRefusal(error)) this.events.publish('feed:refreshgroup');
      return this.qv.handleError(error, 'Could not delete group.');
    }
    this.events.publish('groups:delete', this.group);
    await this.closePage();
  }
}
