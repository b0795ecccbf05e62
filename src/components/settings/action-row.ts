import { Directive } from '@angular/core';

/** A row that acts at once, with centred text and no chevron: `<button action-row (click)="…">Log Out</button>`. */
@Directive({ selector: 'button[action-row]', host: { type: 'button', class: 'row tap one-line action-row' } })
export class ActionRow {}
