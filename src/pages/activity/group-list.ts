/*
 * Lists groups out of a loader that the parent passes in, and leads on to a group's page or to the
 * modal for a new group. The template gives the loader to qv-loaded and reads the rows from its
 * value. No load is started here and no copy of the list is kept, so the rows follow whatever the
 * loader holds.
 */
import { Component, Input, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { GroupRow } from '../../components/people/group-row';
import { MoreArrow } from '../../components/rows/more-arrow';
import { Loaded } from '../../components/state/loaded';
import { Message } from '../../components/state/message';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { Loader } from '../../core/lists/loader';
import type { Group } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';

/** The user's groups of friends, and a button to create one. */
@Component({
  selector: 'group-list',
  imports: [GroupRow, Icon, Loaded, Message, MoreArrow, QvCard, TranslatePipe],
  template: `
    <qv-loaded [of]="groups" skeleton="rows-in-card">
      <qv-card>
        @for (group of groups.value; track group.list_id) {
          <button [groupRow]="group" (click)="open(group)"><more-arrow /></button>
        }
        <button type="button" class="row tap" (click)="create()">
          <span class="cluster"><qv-icon name="plus" /></span>
          <span class="t name">{{ 'new_group' | translate }}</span>
        </button>
      </qv-card>
      <qv-card empty>
        <qv-message>
          <h2>{{ 'empty_groups' | translate }}</h2>
          <p>{{ 'empty_groups_detail' | translate }}</p>
          <button type="button" class="btn main" (click)="create()">{{ 'create_group' | translate }}</button>
        </qv-message>
      </qv-card>
    </qv-loaded>
  `,
})
export class GroupList {
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  /**
   * Required, because the template reads `groups.value` without checking that there is a loader.
   */
  @Input({ required: true }) groups!: Loader<Group[]>;

  protected open(group: Group): void {
    void this.stack.push('GroupActivityPage', { group });
  }

  protected create(): void {
    // The modal's result is not read here. A new group shows up once the loader's value contains
    // it.
    void this.overlays.modal('NewGroupPage');
  }
}
