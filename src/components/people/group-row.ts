/*
 * Draws a group of friends inside a native button: a cluster of its members' pictures, its name,
 * and its member count beside a translated, pluralized word. It handles no click itself, so the
 * parent listens on the host button.
 */
import { Component, Input } from '@angular/core';
import type { Group } from '../../core/records';
import { PluralizePipe } from '../text/text-pipes';
import { TranslatePipe } from '../text/translate-pipe';
import { AvatarCluster } from './avatar-cluster';

/** The row of one group of friends: `<button [groupRow]="group" (click)="…">`. Projected content goes at the end. */
@Component({
  selector: 'button[groupRow]',
  imports: [AvatarCluster, PluralizePipe, TranslatePipe],
  host: { type: 'button', class: 'row tap' },
  template: `
    <avatar-cluster [people]="group.members?.users?.items" />
    <span class="t">
      <span class="name">{{ group.list_name }}</span>
      <span class="s2">{{ group.member_count }} {{ 'friend' | translate | pluralize: group.member_count }}</span>
    </span>
    <ng-content />
  `,
})
export class GroupRow {
  /**
   * The alias lets the attribute that selects the component also carry its group.
   */
  @Input({ required: true, alias: 'groupRow' }) group!: Group;
}
