import { Directive } from '@angular/core';

/** The chevron on something that opens a page. The surrounding row or link handles the tap. */
@Directive({ selector: 'more-arrow', host: { class: 'i go', 'aria-hidden': 'true' } })
export class MoreArrow {}
