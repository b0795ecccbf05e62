import { Component, Input, OnInit, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { Message } from '../../components/state/message';
import { MoreArrow } from '../../components/rows/more-arrow';
import { SearchBar } from '../../components/controls/search-bar';
import { ApiService } from '../../core/api/api-service';
import { Country } from '../../core/records';
import { UserService } from '../../core/data/user-service';
import { CloseButton } from '../../navigation/back-buttons';
import { PageStack } from '../../navigation/page-stack';

/** Picks a country, from those that the opener has or from the server's list. Hands back the record. */
@Component({
  selector: 'page-country-filters',
  imports: [CenteredSpinner, CloseButton, IonContent, IonHeader, IonTitle, IonToolbar, Message, MoreArrow, SearchBar],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-close-button slot="start" />
        <ion-title>{{ params?.title ?? 'Filter By Country' }}</ion-title>
      </ion-toolbar>
      @if (!loading) {
        <qv-searchbar showCancelButton [(value)]="searchTerm" />
      }
    </ion-header>
    <ion-content class="one-list">
      @if (loading) {
        <centered-spinner />
      }
      @if (countries) {
        <h2 class="lab list-head">Countries</h2>
        @for (country of shown; track country) {
          <button type="button" class="row one-line tap" (click)="stack.closeModal(country)">
            <span class="t name">{{ country.country_name }}</span><more-arrow />
          </button>
        }
      } @else if (!loading) {
        <qv-message kind="error">
          <p>We were unable to load the countries.</p>
          <button type="button" class="btn line" (click)="load()">Try again?</button>
        </qv-message>
      }
    </ion-content>
  `,
})
export class CountryFiltersPage implements OnInit {
  @Input() params: { title?: string; countries?: Country[] } | undefined;
  declare readonly modalResult: Country;

  protected readonly stack = inject(PageStack);
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);

  protected countries?: Country[];
  protected searchTerm = '';
  protected loading = false;

  ngOnInit(): void {
    this.countries = this.params?.countries;
    if (!this.countries) void this.load();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('CountryFiltersPage');
  }

  protected get shown(): Country[] {
    const start = this.searchTerm.toLowerCase();
    return (this.countries ?? []).filter(country => country.country_name.toLowerCase().startsWith(start));
  }

  protected async load(): Promise<void> {
    this.loading = true;
    try {
      this.countries = await this.userSvc.countries();
    } catch (error) {
      this.qv.handleError(error, 'Could not load countries');
    } finally {
      this.loading = false;
    }
  }
}
