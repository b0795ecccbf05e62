import { Component } from '@angular/core';
import { IonApp } from '@ionic/angular';
import { PageStack } from '../navigation/page-stack';
import { MainTabsPage } from './main-tabs-page';

/** The root of the app: one stack that holds the sign-in or the tabs. */
@Component({ selector: 'app-root', imports: [IonApp, PageStack], template: '<ion-app><qv-page-stack [root]="root" /></ion-app>' })
export class AppRoot {
  protected readonly root = { page: MainTabsPage };
}
