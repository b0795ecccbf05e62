import { Component } from '@angular/core';
import { defineCustomElement as defineTitle } from '@ionic/core/components/ion-title.js';

defineTitle();

/** Ionic's title, with its text as the page's heading. The heading takes the focus after a push, and names a modal. */
@Component({ selector: 'ion-title', template: '<h1><ng-content /></h1>' })
export class PageTitle {}
