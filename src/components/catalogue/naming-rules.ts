import { Component, EventEmitter, Input, Output } from '@angular/core';
import { encode } from '../../core/api/paths';
import type { BeerRules } from '../../core/data/beer-service';
import type { Id } from '../../core/records';

/** The rules for naming a new beer, followed by a link to the full standards. */
@Component({
  selector: 'naming-rules',
  template: `
    @for (rule of rules?.items; track $index) {
      <div class="row">
        <img class="i" alt="" [src]="iconOf(rule.id)" (error)="withoutIcon.add(rule.id)" />
        <p class="t">{{ rule.text }}</p>
      </div>
    }
    <div class="row">
      <p class="s2">
        To see a full list of our policies on creating beers visit our
        <button type="button" (click)="visit.emit()">Beer Naming Standards</button>. Violating any of these rules may involve suspension of
        your beer/brewery adding ability on Quorvel.
      </p>
    </div>
  `,
  styles: `
    button {
      color: var(--qv-gold-text);
      font-weight: 600;
      text-decoration: underline;
    }
  `,
})
export class NamingRules {
  @Input({ required: true }) rules: BeerRules | undefined;
  /** The link was tapped. */
  @Output() readonly visit = new EventEmitter<void>();

  /** The server may know rules that this version of the app has no icon for. */
  protected readonly withoutIcon = new Set<Id>();

  protected iconOf(id: Id): string {
    return `assets/icons/${this.withoutIcon.has(id) ? 'info' : `guidelines-${encode(String(id))}`}.svg`;
  }
}
