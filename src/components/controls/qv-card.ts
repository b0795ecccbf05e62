import { Component } from '@angular/core';

/** The white card around a section of a page. */
@Component({ selector: 'qv-card', template: '<ng-content />', host: { class: 'card' } })
export class QvCard {}
