import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { LoadFailure } from '../../components/state/load-failure';
import { SearchBar } from '../../components/controls/search-bar';
import { SelectableTag } from '../../components/controls/selectable-tag';
import { TranslatePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { CheckinService } from '../../core/data/checkin-service';
import { Beer, FlavorTag } from '../../core/records';
import { BackButton } from '../../navigation/back-buttons';
import { PageStack } from '../../navigation/page-stack';

/** The flavours of a beer, any number to choose. */
@Component({
  selector: 'page-add-flavor-profile',
  imports: [
    BackButton,
    CenteredSpinner,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadFailure,
    SearchBar,
    SelectableTag,
    TranslatePipe,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ 'flavor_profile' | translate }}</ion-title>
        @if (selected.length) {
          <ion-buttons slot="end"><ion-button fill="solid" color="gold" (click)="stack.pop()">Save</ion-button></ion-buttons>
        }
      </ion-toolbar>
      <qv-searchbar
        showCancelButton
        [isOpen]="searching"
        [(value)]="searchTerm"
        (focused)="searching = true"
        (cancel)="searching = false"
      />
    </ion-header>
    <ion-content class="one-list">
      @for (group of groups; track group.title) {
        <h2 class="lab list-head">{{ group.title }}</h2>
        <div class="tags">
          @for (flavor of group.tags; track flavor.tag_id) {
            <tag [text]="flavor.tag_name" [selected]="isSelected(flavor)" (click)="toggleFlavorProfile(flavor)" />
          }
        </div>
      }
      @if (loading) {
        <centered-spinner />
      } @else if (!all) {
        <load-failure (retry)="load()" />
      }
    </ion-content>
  `,
})
export class AddFlavorProfilePage implements OnInit {
  @Input() params!: {
    beer: Pick<Beer, 'bid'>;
    selected?: FlavorTag[];
    /** Gets the whole selection whenever the page is left. */
    onFlavorProfilesSelected: (tags: FlavorTag[]) => void;
  };

  private readonly beerSvc = inject(BeerService);
  private readonly checkinSvc = inject(CheckinService);
  private readonly qv = inject(ApiService);
  protected readonly stack = inject(PageStack);

  protected selected: FlavorTag[] = [];
  protected searchTerm = '';
  protected searching = false;
  protected loading = false;
  protected all?: FlavorTag[];
  private recommended?: FlavorTag[];

  ngOnInit(): void {
    this.selected = [...(this.params.selected ?? [])];
    void this.load();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('AddFlavorProfilePage');
  }

  ionViewWillLeave(): void {
    this.params.onFlavorProfilesSelected(this.selected);
  }

  protected get groups(): { title: string; tags: FlavorTag[] }[] {
    const tagged = this.selected.length ? [{ title: 'Tagged', tags: this.selected }] : [];
    if (this.searching) return [...tagged, { title: 'Results', tags: this.found }];
    const recommended = this.recommended?.length ? [{ title: 'Recommend', tags: this.recommended }] : [];
    return [...tagged, ...recommended, ...(this.all ? [{ title: 'All Tags', tags: this.all }] : [])];
  }

  protected isSelected({ tag_id }: FlavorTag): boolean {
    return this.selected.some(tag => tag.tag_id === tag_id);
  }

  protected toggleFlavorProfile(flavor: FlavorTag): void {
    this.selected = this.isSelected(flavor) ? this.selected.filter(tag => tag.tag_id !== flavor.tag_id) : [...this.selected, flavor];
    this.searchTerm = '';
    this.searching = false;
  }

  private get found(): FlavorTag[] {
    const start = this.searchTerm.trim().toLocaleLowerCase();
    return (this.all ?? []).filter(tag => tag.tag_name.toLocaleLowerCase().startsWith(start));
  }

  /** The lists are shown together, so that a late one does not move the other from under the finger. */
  protected async load(): Promise<void> {
    const tell = (failure: string) => (error: unknown) => void this.qv.handleError(error, failure);
    this.loading = true;
    const [recommended, all] = await Promise.all([
      this.beerSvc.flavorProfiles(this.params.beer.bid).catch(tell('Could not load recommended flavor profiles')),
      this.checkinSvc.flavorProfiles().catch(tell('Could not load flavor profiles')),
    ]);
    this.loading = false;
    this.recommended = recommended ?? undefined;
    this.all = all ?? undefined;
  }
}
