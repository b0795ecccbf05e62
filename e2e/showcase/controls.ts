import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonInput } from '@ionic/angular/ion-input';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { IonRange } from '@ionic/angular/ion-range';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { QvCard } from '../../src/components/controls/qv-card';
import { SegmentBar } from '../../src/components/controls/segment-bar';
import type { ListedBeer } from '../../src/core/records/models';
import { Overlays } from '../../src/navigation/overlays';
import { Icon } from '../../src/theme/icon';

/** Sample content for a sheet. */
@Component({
  selector: 'show-sheet',
  imports: [IonButton],
  template: `
    <div class="row">
      <div class="t"><h2 class="cardhead">Night Ferry</h2></div>
    </div>
    <div class="pad">
      <p>A sheet is as high as what it holds.</p>
      <ion-button>Check-in</ion-button>
    </div>
  `,
})
export class SheetPage {}

/** Ionic's controls with our theme. */
@Component({
  selector: 'show-controls',
  imports: [
    Icon,
    IonButton,
    IonButtons,
    IonCheckbox,
    IonHeader,
    IonInput,
    IonItem,
    IonLabel,
    IonList,
    IonRadio,
    IonRadioGroup,
    IonRange,
    IonSelect,
    IonSelectOption,
    IonTextarea,
    IonTitle,
    IonToggle,
    IonToolbar,
    QvCard,
    SegmentBar,
  ],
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
      <ion-button expand="block" (click)="alert()">Alert</ion-button>
      <ion-button expand="block" fill="outline" (click)="question()">Question</ion-button>
      <ion-button expand="block" fill="outline" (click)="sheet()">Action sheet</ion-button>
      <ion-button expand="block" fill="outline" (click)="toast()">Toast</ion-button>
      <ion-button expand="block" fill="outline" (click)="modal()">Modal</ion-button>
      <ion-button expand="block" fill="outline" (click)="card()">Sheet</ion-button>
      <ion-button expand="block" fill="clear">Forgot password?</ion-button>
      <ion-button expand="block" fill="outline" color="danger">Delete check-in</ion-button>
      <ion-button expand="block" disabled>Log in</ion-button>
    </qv-card>

    <h3 class="lab">Rating</h3>
    <qv-card class="pad"><ion-range class="pour" [min]="1" [max]="21" [value]="18" snaps [ticks]="false" aria-label="Rating" /></qv-card>

    <h3 class="lab">Fields</h3>
    <qv-card class="pad">
      <ion-input mode="md" fill="outline" labelPlacement="floating" label="First name" value="Mira" />
      <ion-input mode="md" fill="outline" labelPlacement="floating" label="Username" />
      <ion-input
        mode="md"
        fill="outline"
        labelPlacement="floating"
        label="E-mail"
        value="mira@"
        class="ion-invalid ion-touched"
        errorText="Please enter a complete e-mail address."
      />
      <ion-textarea mode="md" fill="outline" labelPlacement="floating" label="Notes" value="Smells like rain on warm bread." />
      <ion-select mode="md" fill="outline" labelPlacement="floating" label="Country" value="1">
        <ion-select-option value="1">England</ion-select-option>
        <ion-select-option value="2">Belgium</ion-select-option>
      </ion-select>
    </qv-card>

    <ion-list>
      <ion-item detail button>
        <qv-icon slot="start" name="settings" />
        <ion-label
          ><h2>Notifications</h2>
          <p>What we tell you about, and how</p></ion-label
        >
      </ion-item>
      <ion-item><ion-toggle checked>Friends' check-ins</ion-toggle></ion-item>
      <ion-item><ion-toggle>A setting with a name so long that it needs a second line on most phones</ion-toggle></ion-item>
      <ion-item><ion-checkbox checked>Hide my activity</ion-checkbox></ion-item>
      <ion-radio-group value="1">
        <ion-item><ion-radio value="1">Miles</ion-radio></ion-item>
        <ion-item lines="none"><ion-radio value="2">Kilometers</ion-radio></ion-item>
      </ion-radio-group>
    </ion-list>
  `,
})
export class Controls {
  protected readonly segments = [
    { value: 'activity', text: 'Activity' },
    { value: 'venues', text: 'Venues', news: true },
    { value: 'news', text: 'News' },
  ];
  private readonly overlays = inject(Overlays);

  protected alert(): void {
    void this.overlays.alert({
      header: 'Error',
      message: 'Something has gone wrong. Please try again.',
      choices: [{ text: 'OK' }],
    });
  }

  protected question(): void {
    void this.overlays.alert({
      header: 'Delete Check-in?',
      message: 'Are you sure you want to delete this check-in? You cannot take this back.',
      choices: [{ text: 'Cancel' }, { text: 'Delete', value: true, destructive: true }],
    });
  }

  protected sheet(): void {
    void this.overlays.sheet('Lantern Hill Pale Ale', [
      { text: 'Check-in', value: 1 },
      { text: 'Add to List', value: 2 },
      { text: 'Delete', value: 3, destructive: true },
      { text: 'Cancel' },
    ]);
  }

  protected toast(): void {
    void this.overlays.toast({ message: 'Your settings have been saved.', duration: 3000, position: 'bottom', buttons: ['Close'] });
  }

  protected modal(): void {
    void this.overlays.modal('AccountPage');
  }

  protected card(): void {
    void this.overlays.modal('QuickCheckinPage', { beer: {} as ListedBeer }, { cssClass: 'inset' });
  }
}
