/*
 * Shows a badge's small picture beside a sentence that names it, which is why the picture's own
 * alt text stays empty.
 */
import { Component, Input } from '@angular/core';
import type { Badge } from '../../core/records';

/** One badge earned with a check-in. */
@Component({
  selector: 'earned-badge',
  host: { class: 'earned s2' },
  template: `
    <img [src]="badge.badge_image?.sm" alt="" width="32" height="32" />
    <span
      >Earned the <b>{{ badge.badge_name }}</b> badge.</span
    >
  `,
})
export class EarnedBadge {
  @Input({ required: true }) badge!: Badge;
}
