/*
 * Lets the user toggle flavours for one beer and hands the selection to the caller's callback on
 * leaving. Opening the page copies the caller's selection and loads two lists, the beer's
 * recommended flavours and the full list. The groups on screen are computed from the selection,
 * those lists and the search state, so a tap or a typed letter needs no further request. Saving is
 * just leaving: the button pops the page, and the leave hook delivers the result.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { SearchBar } from '../../components/controls/search-bar';
import { SelectableTag } from '../../components/controls/selectable-tag';
import { PAGE_FRAME } from '../../components/page-frame';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { ApiService } from '../../core/api/api-service';
import { BeerService } from '../../core/data/beer-service';
import { CheckinService } from '../../core/data/checkin-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { Beer, FlavorTag } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** Picks any number of flavours for a beer. */
@Component({
  selector: 'page-add-flavor-profile',
  imports: [PAGE_FRAME, IonButton, IonButtons, SearchBar, SelectableTag, TranslatePipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>{{ 'flavor_profile' | translate }}</ion-title>
        @if (selected.length) {
          <ion-buttons slot="end"><ion-button fill="solid" color="gold" (click)="stack.pop()">Save</ion-button></ion-buttons>
        }
      </ion-toolbar>
      <qv-searchbar showCancelButton [isOpen]="searching" [(value)]="searchTerm" (opened)="searching = true" (cancel)="searching = false" />
    </ion-header>
    <ion-content class="one-list" [qvTopOf]="[searching, searchTerm]">
      @for (group of groups; track group.title) {
        <h2 class="lab list-head">{{ group.title }}</h2>
        <div class="tags">
          @for (flavor of group.tags; track flavor.tag_id) {
            <tag [text]="flavor.tag_name" [selected]="isSelected(flavor)" (click)="toggleFlavorProfile(flavor)" />
          }
        </div>
      }
      @if (searching && flavors.value?.length && !found.length) {
        <qv-message><p>Nothing found.</p></qv-message>
      }
      <qv-loaded [of]="flavors" skeleton="tags">
        @if (!groups.length) {
          <qv-message><p>There are no flavors to choose from yet.</p></qv-message>
        }
      </qv-loaded>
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
  /**
   * Kept beside the loader's value, because a failure of the full list must not take the
   * recommendations away.
   */
  private recommended: FlavorTag[] = [];
  /** All flavours. They are shown together with the recommended ones, so that a late list does not shift the other while the user taps. */
  protected readonly flavors = loader(async () => {
    // Waits for both requests even if one fails, so that each failure can be handled by itself.
    const [recommended, all] = await Promise.allSettled([
      this.beerSvc.flavorProfiles(this.params.beer.bid),
      this.checkinSvc.flavorProfiles(),
    ]);
    // A failure here is reported but does not fail the loader. The recommendations then stay as
    // they were, which is empty on the first load.
    if (recommended.status === 'fulfilled') this.recommended = recommended.value;
    else this.qv.handleError(recommended.reason, 'Could not load recommended flavor profiles');
    // Thrown only after the recommendations are stored: the template draws the groups outside
    // qv-loaded, so they can still be picked when the full list is lost.
    if (all.status === 'rejected') throw all.reason;
    return all.value;
  }, 'Could not load flavor profiles');

  constructor() {
    trackPageViews('AddFlavorProfilePage');
  }

  ngOnInit(): void {
    // A copy, so the caller's array is not the one this page works with. Without a previous
    // selection it starts empty.
    this.selected = [...(this.params.selected ?? [])];
    void this.flavors.load();
  }

  ionViewWillLeave(): void {
    // An empty array is delivered too, which is how the caller learns that the last flavour was
    // taken off.
    this.params.onFlavorProfilesSelected(this.selected);
  }

  /**
   * The titles serve as track keys in the template, so they must differ from each other. A flavour
   * may stand in several groups at once.
   */
  protected get groups(): { title: string; tags: FlavorTag[] }[] {
    const tagged = this.selected.length ? [{ title: 'Tagged', tags: this.selected }] : [];
    // The results stay in the list even when empty. This keeps the message about having no flavors
    // at all away during a search that finds nothing.
    if (this.searching) return [...tagged, { title: 'Results', tags: this.found }];
    const offered = [
      { title: 'Recommend', tags: this.recommended },
      { title: 'All Tags', tags: this.flavors.value ?? [] },
    ];
    return [...tagged, ...offered.filter(group => group.tags.length)];
  }

  protected isSelected({ tag_id }: FlavorTag): boolean {
    // Compared by id, since the caller's tags and the loaded ones may be different objects for the
    // same flavour.
    return this.selected.some(tag => tag.tag_id === tag_id);
  }

  protected toggleFlavorProfile(flavor: FlavorTag): void {
    // Builds a new array each time. With 4 and 7 selected, tapping 7 leaves 4, while tapping 9
    // gives 4, 7 and 9.
    this.selected = this.isSelected(flavor) ? this.selected.filter(tag => tag.tag_id !== flavor.tag_id) : [...this.selected, flavor];
    this.searchTerm = '';
    this.searching = false;
  }

  protected get found(): FlavorTag[] {
    const start = this.searchTerm.trim().toLocaleLowerCase();
    // Matches the start of the name, ignoring case: “ cit” finds “Citrus” but not “Bitter Citrus”.
    // An empty term matches every name, so a search opens with the full list.
    return (this.flavors.value ?? []).filter(tag => tag.tag_name.toLocaleLowerCase().startsWith(start));
  }
}
