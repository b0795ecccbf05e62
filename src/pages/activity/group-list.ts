import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { Avatar } from '../../components/people/avatar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { LoadFailure } from '../../components/state/load-failure';
import { Message } from '../../components/state/message';
import { MoreArrow } from '../../components/rows/more-arrow';
import { QvCard } from '../../components/controls/qv-card';
import { Skeleton } from '../../components/state/skeleton';
import { PluralizePipe, TranslatePipe } from '../../components/text/text-pipes';
import type { ListLoader } from '../../core/lists/paged-list';
import type { Group } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';

/** The user's groups of friends, and the way to a new one. */
@Component({
  selector: 'group-list',
  imports: [Avatar, CenteredSpinner, Icon, LoadFailure, Message, MoreArrow, PluralizePipe, QvCard, Skeleton, TranslatePipe],
  template: `
    @if (groups.list?.length) {
      <qv-card>
        @for (group of groups.list; track group.list_id) {
          <button type="button" class="row tap" (click)="open(group)">
            <span class="cluster">
              @for (member of group.members?.users?.items?.slice(0, 4); track member.user.uid) {
                <qv-avatar [user]="member.user" alt="" />
              }
            </span>
            <span class="t">
              <span class="name">{{ group.list_name }}</span>
              <span class="s2">{{ group.member_count }} {{ 'friend' | translate | pluralize: group.member_count }}</span>
            </span>
            <more-arrow />
          </button>
        }
        <button type="button" class="row tap" (click)="create()">
          <span class="cluster"><qv-icon name="plus" /></span>
          <span class="t name">{{ 'new_group' | translate }}</span>
        </button>
      </qv-card>
    } @else if (groups.loading) {
      <centered-spinner />
      <qv-card><qv-skeleton /></qv-card>
    } @else if (groups.list) {
      <qv-card>
        <qv-message>
          <h2>{{ 'empty_groups' | translate }}</h2>
          <p>{{ 'empty_groups_detail' | translate }}</p>
          <button type="button" class="btn main" (click)="create()">{{ 'create_group' | translate }}</button>
        </qv-message>
      </qv-card>
    } @else {
      <load-failure (retry)="retry.emit()" />
    }
  `,
})
export class GroupList {
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  @Input({ required: true }) groups!: ListLoader<Group[]>;

  @Output() retry = new EventEmitter<void>();

  protected open(group: Group): void {
    void this.stack.push('GroupActivityPage', { group });
  }

  protected create(): void {
    void this.overlays.modal('NewGroupPage');
  }
}
