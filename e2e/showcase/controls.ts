/*
 * Shows a page header, form fields, settings rows and buttons in fixed states, and opens overlays
 * through one injected service. The first six buttons under Overlays call the six methods of
 * Controls; each asks for one overlay and discards the result with void, so picking Delete there
 * changes nothing. Controls does not mention SheetPage: the page table in main.ts loads it under
 * the name QuickCheckinPage, which is how card() reaches it.
 */
import { Component, inject } from '@angular/core';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { FormField } from '../../src/components/controls/form-field';
import { QvCard } from '../../src/components/controls/qv-card';
import { SegmentBar } from '../../src/components/controls/segment-bar';
import { RadioRows } from '../../src/components/settings/radio-rows';
import { SwitchRow } from '../../src/components/settings/switch-row';
import type { ListedBeer } from '../../src/core/records/models';
import { Overlays } from '../../src/navigation/overlays';
import { Icon } from '../../src/theme/icon';

/** Sample content for a sheet. */
@Component({
  selector: 'show-sheet',
  template: `
    <div class="row">
      <div class="t"><h2 class="cardhead">Night Ferry</h2></div>
    </div>
    <div class="pad">
      <p>A sheet is as high as what it holds.</p>
      <button type="button" class="btn main">Check-in</button>
    </div>
  `,
})
export class SheetPage {}

/** The controls of pages and forms, and the overlays. */
@Component({
  selector: 'show-controls',
  imports: [FormField, Icon, IonButtons, IonHeader, IonTitle, IonToolbar, QvCard, RadioRows, SegmentBar, SwitchRow],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start">
          <button type="button" class="ib" aria-label="Back"><qv-icon name="back" /></button>
        </ion-buttons>
        <ion-title>Notifications</ion-title>
        <ion-buttons slot="end">
          <button type="button" class="ib" aria-label="More"><qv-icon name="more" /></button>
        </ion-buttons>
      </ion-toolbar>
      <ion-toolbar>
        <qv-segment [options]="segments" value="activity" />
      </ion-toolbar>
    </ion-header>

    <h3 class="lab">Overlays</h3>
    <qv-card class="pad">
      <button type="button" class="btn main" (click)="alert()">Alert</button>
      <button type="button" class="btn line" (click)="question()">Question</button>
      <button type="button" class="btn line" (click)="sheet()">Action sheet</button>
      <button type="button" class="btn line" (click)="toast()">Toast</button>
      <button type="button" class="btn line" (click)="modal()">Modal</button>
      <button type="button" class="btn line" (click)="card()">Sheet</button>
      <button type="button" class="btn text">Forgot password?</button>
      <button type="button" class="btn danger">Delete check-in</button>
      <button type="button" class="btn main" disabled>Log in</button>
    </qv-card>

    <h3 class="lab">Fields</h3>
    <qv-card class="pad">
      <qv-field label="First name"><input value="Mira" /></qv-field>
      <qv-field label="E-mail" error="Please enter a complete e-mail address."><input value="mira@" /></qv-field>
      <qv-field label="Notes"><textarea rows="3">Smells like rain on warm bread.</textarea></qv-field>
    </qv-card>

    <h3 class="lab">Settings</h3>
    <qv-card>
      <switch-row [checked]="true">Friends' check-ins</switch-row>
      <switch-row [checked]="false">A setting with a name so long that it needs a second line on most phones</switch-row>
      <radio-rows label="Distances" [options]="units" value="m" />
    </qv-card>
  `,
})
export class Controls {
  /**
   * The template starts the bar on activity, so that value has to stay in this list. Venues is the
   * one segment that sets news.
   */
  protected readonly segments = [
    { value: 'activity', text: 'Activity' },
    { value: 'venues', text: 'Venues', news: true },
    { value: 'news', text: 'News' },
  ];
  /**
   * The template passes m as the current value, which is the one for Miles.
   */
  protected readonly units = [
    { value: 'm', text: 'Miles' },
    { value: 'km', text: 'Kilometers' },
  ];
  private readonly overlays = inject(Overlays);

  /**
   * The template resolves alert() to this method, not to the browser's function of the same name.
   */
  protected alert(): void {
    void this.overlays.alert({
      header: 'Error',
      message: 'Something has gone wrong. Please try again.',
      choices: [{ text: 'OK' }],
    });
  }

  /**
   * Delete is the one choice with a value, which sets it apart from Cancel.
   */
  protected question(): void {
    void this.overlays.alert({
      header: 'Delete Check-in?',
      message: 'Are you sure you want to delete this check-in? You cannot take this back.',
      choices: [{ text: 'Cancel' }, { text: 'Delete', value: true, destructive: true }],
    });
  }

  /**
   * The values 1 to 3 tell the actions apart, and Cancel carries none.
   */
  protected sheet(): void {
    void this.overlays.sheet('Lantern Hill Pale Ale', [
      { text: 'Check-in', value: 1 },
      { text: 'Add to List', value: 2 },
      { text: 'Delete', value: 3, destructive: true },
      { text: 'Cancel' },
    ]);
  }

  /**
   * Asks for both a duration and a Close button, to show the two together.
   */
  protected toast(): void {
    void this.overlays.toast({ message: 'Your settings have been saved.', duration: 3000, position: 'bottom', buttons: ['Close'] });
  }

  /**
   * AccountPage is not among the names replaced in opened-page.ts, so its entry comes from the
   * app's own page table, unlike the page that card() opens.
   */
  protected modal(): void {
    void this.overlays.modal('AccountPage');
  }

  /**
   * The name is that of an app page, but main.ts makes it load SheetPage. That component reads no
   * beer, so an empty object cast to ListedBeer is enough here; a page that reads the beer's
   * fields would need a real record.
   */
  protected card(): void {
    void this.overlays.modal('QuickCheckinPage', { beer: {} as ListedBeer }, { cssClass: 'inset' });
  }
}
