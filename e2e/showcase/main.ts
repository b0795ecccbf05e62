import { AfterViewInit, Component, Type, inject, provideZoneChangeDetection, viewChild } from '@angular/core';
import { NgComponentOutlet } from '@angular/common';
import { bootstrapApplication } from '@angular/platform-browser';
import { IonApp } from '@ionic/angular/ion-app';
import { IonContent } from '@ionic/angular/ion-content';
import { provideIonicAngular } from '@ionic/angular/provide';
import { PAGE_TABLE } from '../../src/navigation/page-types';
import { PageStack } from '../../src/navigation/page-stack';
import { Stacks } from '../../src/navigation/stacks';
import { pageTable } from '../../src/pages/page-table';
import { pageTransition } from '../../src/navigation/transitions';
import { AppRoot } from '../../src/shell/app-root';
import { Avatar } from './avatar';
import { Basics } from './basics';
import { Checkins } from './checkins';
import { Controls, SheetPage } from './controls';
import { Filters } from './filters';
import { Lists } from './lists';
import { openedPages } from './opened-page';
import { Photos } from './photos';
import { Rows } from './rows';
import { testPages } from './test-page';
import { Writing } from './writing';

/**
 * Every shared component in its states, drawn by browser tests and looked at by us. Never part of the app.
 * To show another one: write a component with its states beside this file and add it here.
 *
 *   npx ng serve --configuration showcase     then open /?only=basics, or / for all
 */
const sections: Record<string, Type<unknown>> = {
  controls: Controls,
  basics: Basics,
  filters: Filters,
  rows: Rows,
  checkins: Checkins,
  lists: Lists,
  photos: Photos,
  writing: Writing,
  avatar: Avatar,
};

@Component({
  selector: 'showcase-page',
  imports: [IonContent, NgComponentOutlet],
  template: `
    <ion-content>
      @for (section of shown; track section) {
        <ng-container *ngComponentOutlet="section" />
      }
    </ion-content>
  `,
})
class ShowcasePage {
  protected readonly shown = Object.entries(sections)
    .filter(([name]) => [null, name].includes(new URLSearchParams(location.search).get('only')))
    .map(([, section]) => section);
}

@Component({ selector: 'app-root', imports: [IonApp, PageStack], template: '<ion-app><qv-page-stack [root]="root" /></ion-app>' })
class ShowcaseRoot implements AfterViewInit {
  protected readonly root = { page: ShowcasePage };
  private readonly stack = viewChild(PageStack);
  private readonly stacks = inject(Stacks);

  ngAfterViewInit(): void {
    this.stacks.main = this.stack();
  }
}

// The app itself, with pages that do nothing but open each other.
const isNavigation = location.pathname === '/navigation';

void bootstrapApplication(isNavigation ? AppRoot : ShowcaseRoot, {
  providers: [
    provideZoneChangeDetection({ eventCoalescing: true }),
    provideIonicAngular({ rippleEffect: false, hardwareBackButton: false, navAnimation: pageTransition }),
    {
      provide: PAGE_TABLE,
      useValue: {
        ...pageTable,
        QuickCheckinPage: { ...pageTable.QuickCheckinPage, load: async () => ({ QuickCheckinPage: SheetPage }) },
        ...openedPages,
        ...(isNavigation && testPages),
      },
    },
  ],
});
