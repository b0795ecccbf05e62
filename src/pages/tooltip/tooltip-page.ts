import { Component, Input } from '@angular/core';

/** A short help text beside the control that was tapped, shown in a popover. */
@Component({ selector: 'page-tooltip', template: '<p class="ion-padding">{{ params.text }}</p>' })
export class TooltipPage {
  @Input() params!: { text: string };
}
