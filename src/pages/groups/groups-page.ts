import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { PAGE_FRAME } from '../../components/page-frame';
import { GroupRow } from '../../components/people/group-row';
import { MoreArrow } from '../../components/rows/more-arrow';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { Skeleton } from '../../components/state/skeleton';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import type { Id } from '../../core/records';
import { injectCloseModal } from '../../navigation/close-modal';
import type { Topics } from '../../navigation/events';
import { whileAlive, whileShown } from '../../navigation/page-lifecycle';
import { PageStack } from '../../navigation/page-stack';

/** Picks a group for one friend, or names a new one. The opener sends the request. */
@Component({
  selector: 'page-groups',
  imports: [PAGE_FRAME, CenteredSpinner, GroupRow, IonButton, IonButtons, MoreArrow, Skeleton],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-title>Groups</ion-title>
        <ion-buttons slot="end"><ion-button (click)="closeModal()">Cancel</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      @if (groups.loading) {
        <centered-spinner />
        <qv-skeleton of="people" />
      } @else {
        @for (group of groups.value; track group.list_id) {
          <button [groupRow]="group" [disabled]="group.is_in_list" (click)="closeModal({ list_id: group.list_id })">
            @if (group.is_in_list) {
              <qv-icon class="i" name="check" />
            }
          </button>
        }
        <button type="button" class="row tap" (click)="createGroup()">
          <span class="cluster"><qv-icon name="list-add" /></span>
          <span class="t name">New Group</span>
          <more-arrow />
        </button>
      }
    </ion-content>
  `,
})
export class GroupsPage implements OnInit {
  /** The friend who is to be added. */
  @Input() params!: { target_id: Id };

  readonly closeModal = injectCloseModal<{ list_id: Id } | Topics['profile:group:new']>();

  private readonly userSvc = inject(UserService);
  private readonly stack = inject(PageStack);

  protected readonly groups = loader(() => this.userSvc.groups(this.params.target_id), 'Unable to load group');

  constructor() {
    whileAlive('profile:group:new', named => this.closeModal(named));
    whileShown('feed:loadnewgroup', () => this.groups.load());
  }

  ngOnInit(): void {
    void this.groups.load();
  }

  protected createGroup(): void {
    void this.stack.push('NewGroupPage', { target_id: this.params.target_id });
  }
}
