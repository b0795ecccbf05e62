import { Component, Input, OnInit, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { FormField } from '../../components/controls/form-field';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { ChoiceRow } from '../../components/settings/choice-row';
import { Alerts } from '../../core/api/alerts';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { BreweryService, NewBrewery } from '../../core/data/brewery-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { Brewery, Country } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { injectCloseModal } from '../../navigation/close-modal';
import { Overlays } from '../../navigation/overlays';
import { PageHooks } from '../../navigation/page-types';

/** Adds a brewery to the catalogue, and returns its record. */
@Component({
  selector: 'page-create-brewery',
  imports: [PAGE_FRAME, ChoiceRow, FormField, FormsModule, IonButton, IonButtons, MoreArrow, QvCard],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-button (click)="closeModal()">Cancel</ion-button></ion-buttons>
        <ion-title>Create Brewery</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <div class="cardhead">
          <h2>Brewery</h2>
          <span class="lab">Required</span>
        </div>
        <div class="cardpad">
          <qv-field label="Name"><input autocomplete="off" autocapitalize="words" [(ngModel)]="breweryData.brewery_name" /></qv-field>
        </div>
        <button type="button" class="row tap one-line" aria-haspopup="dialog" (click)="selectCountry()">
          <span class="t name">Country</span>
          <span class="value" [class.unset]="!country">{{ country?.country_name ?? 'Select' }}</span>
          <more-arrow class="down" />
        </button>
        <button choice-row label="Type" [options]="breweryTypes.value ?? []" [(value)]="breweryData.brewery_type"></button>
        <div class="cardpad">
          <button type="button" class="btn main" [disabled]="!isFormValid()" (click)="addBrewery()">Add Brewery</button>
        </div>
      </qv-card>
    </ion-content>
  `,
})
export class CreateBreweryPage implements OnInit, PageHooks {
  @Input() params?: { breweryName?: string };
  readonly closeModal = injectCloseModal<Brewery>();

  private readonly alerts = inject(Alerts);
  private readonly brewerySvc = inject(BreweryService);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);

  protected readonly breweryData: NewBrewery = { brewery_name: '' };
  private readonly countries = loader(() => this.brewerySvc.countries(), 'Could not load countries').onLoaded(
    () => void this.breweryTypes.load(),
  );
  protected readonly breweryTypes = loader(
    async () => (await this.brewerySvc.types()).map(type => ({ value: type.brewery_type_id, text: type.brewery_type_name_plain })),
    'Could not load brewery types',
  );
  /** The catalogue may have the brewery: the response was lost. */
  private mayBeAdded = false;

  constructor() {
    trackPageViews('CreateBreweryPage');
  }

  ngOnInit(): void {
    this.breweryData.brewery_name = this.params?.breweryName ?? '';
    void this.qv.attempt(this.countries.reload);
  }

  async mayClose(): Promise<boolean> {
    const { brewery_name, country_id, brewery_type } = this.breweryData;
    const isEdited = (brewery_name && brewery_name !== this.params?.breweryName) || country_id || brewery_type;
    return (
      !isEdited || this.alerts.confirmDiscard('Discard Brewery', 'You will lose what you have entered for this brewery. Are you sure?')
    );
  }

  protected isFormValid(): boolean {
    return !!this.breweryData.brewery_name;
  }

  protected get country(): Country | undefined {
    return this.countries.value?.find(({ country_id }) => country_id === this.breweryData.country_id);
  }

  protected async selectCountry(): Promise<void> {
    const countries = this.countries.value ?? [];
    const chosen = await this.overlays.modal('CountryFiltersPage', { title: 'Select Country', countries });
    if (chosen) this.breweryData.country_id = chosen.country_id;
  }

  protected async addBrewery(): Promise<void> {
    // The overlay stays until the modal has closed: it keeps a further tap from adding again.
    await this.qv.attempt(async () => this.closeModal(await this.findOrAdd()), 'Could not add brewery');
  }

  private async findOrAdd(): Promise<Brewery> {
    const added = this.mayBeAdded && (await this.find(this.breweryData));
    if (added) return added;
    try {
      return await this.brewerySvc.add(this.breweryData);
    } catch (error) {
      this.mayBeAdded = !isRefusal(error);
      throw error;
    }
  }

  private async find({ brewery_name }: NewBrewery): Promise<Brewery | undefined> {
    const country = this.country?.country_name ?? '';
    const { items } = await this.searchSvc.algoliaSearchBreweries(brewery_name);
    return items.find(brewery => brewery.brewery_name === brewery_name.trim() && (brewery.country_name || '') === country);
  }
}
