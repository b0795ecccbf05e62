/*
 * Swaps eight app pages for a plain one that prints its name and parameters, so a test can see
 * what a tap opened. main.ts spreads the result over the app's own page table.
 */
import { Component, Input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BackButton } from '../../src/navigation/back-buttons';
import { PageStack } from '../../src/navigation/page-stack';
import type { PageName } from '../../src/navigation/page-types';
import { pageTable } from '../../src/pages/page-table';

/** A stand-in page that shows the page name and parameters it was opened with. */
function standIn(pageName: PageName) {
  // Declared inside the function so that the class keeps the pageName of its own call.
  @Component({
    selector: 'opened-page',
    imports: [BackButton, IonContent, IonHeader, IonToolbar],
    template: `
      <ion-header>
        <ion-toolbar><qv-back-button slot="start" /></ion-toolbar>
      </ion-header>
      <ion-content>{{ name }} {{ text }}</ion-content>
    `,
  })
  class OpenedPage {
    @Input() params?: object;
    protected readonly name = pageName;

    protected get text(): string {
      // Returning undefined drops the key; a PageStack among the parameters would otherwise be
      // written out with what it holds.
      return JSON.stringify(this.params, (_key, value) => (value instanceof PageStack ? undefined : value));
    }
  }

  return OpenedPage;
}

const names: PageName[] = [
  'BeerPage',
  'BreweryPage',
  'CheckinDetailPage',
  'EventDetailPage',
  'FriendsPage',
  'ProfilePage',
  'ToastedListPage',
  'VenuePage',
];

/**
 * The spread keeps a page's other settings and replaces load, whose result is keyed by page name,
 * like a module with that export.
 */
export const openedPages = Object.fromEntries(
  names.map(name => [name, { ...pageTable[name], load: async () => ({ [name]: standIn(name) }) }]),
);
