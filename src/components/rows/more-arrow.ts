import { Component } from '@angular/core';

/** The chevron at the end of what opens a page. The tap belongs to the row or link around it. */
@Component({ selector: 'more-arrow', template: '', host: { class: 'i go', 'aria-hidden': 'true' } })
export class MoreArrow {}
