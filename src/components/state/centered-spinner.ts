import { Component } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';

/** Shown while a page or a section waits for its data. */
@Component({ selector: 'centered-spinner', imports: [IonSpinner], template: '<ion-spinner color="gray-dark" aria-label="Loading" />' })
export class CenteredSpinner {}
