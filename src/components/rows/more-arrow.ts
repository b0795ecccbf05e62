import { Component } from '@angular/core';

/** The chevron on something that opens a page. The surrounding row or link handles the tap. */
@Component({ selector: 'more-arrow', template: '', host: { class: 'i go', 'aria-hidden': 'true' } })
export class MoreArrow {}
