/*
 * Offers a searchable list of the styles it is given and hands the tapped one to the opener's
 * callback, then closes. The styles are indexed once when the page opens, and each change in the
 * search bar replaces the visible rows with the matches from that index. The page can be shown as
 * a modal with a Cancel button or as a normal page with a back button.
 */
import { Component, Input, OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { SearchBar } from '../../components/controls/search-bar';
import { SearchIndex } from '../../components/controls/search-index';
import { PAGE_FRAME } from '../../components/page-frame';
import { trackCreationAndViews } from '../../core/phone/page-views';
import { BeerStyle } from '../../core/records';
import { injectClosePage } from '../../navigation/close-page';

/** Picks one of the styles that it is given. */
@Component({
  selector: 'page-style-picker',
  imports: [PAGE_FRAME, IonButton, IonButtons, SearchBar],
  template: `
    <ion-header>
      <ion-toolbar>
        @if (params.isModal) {
          <ion-buttons slot="start"><ion-button (click)="closePage()">Cancel</ion-button></ion-buttons>
        } @else {
          <qv-back-button slot="start" />
        }
        <ion-title>Select a Style</ion-title>
      </ion-toolbar>
      <qv-searchbar showCancelButton (valueChange)="searchStyle($event)" />
    </ion-header>
    <ion-content class="one-list" [qvTopOf]="searchStyles">
      @for (style of searchStyles; track style) {
        <button type="button" class="row one-line tap" (click)="selectStyle(style)">
          <span class="t name">{{ style.type_name }}</span>
        </button>
      } @empty {
        <qv-message><p>Nothing found.</p></qv-message>
      }
    </ion-content>
  `,
})
export class StylePickerPage implements OnInit {
  /**
   * Cancel and back do not call onStyleSelected, so the opener hears only of a real choice.
   */
  @Input() params!: { styles?: BeerStyle[]; onStyleSelected: (style: BeerStyle) => void; isModal?: boolean };

  protected readonly closePage = injectClosePage();
  protected searchStyles: BeerStyle[] = [];
  /**
   * Set in ngOnInit because it needs the styles from params; searchStyle must not be called before
   * that.
   */
  private searchIndex!: SearchIndex<BeerStyle>;
  /** The rows still take taps while the page closes. */
  private hasSelected = false;

  constructor() {
    trackCreationAndViews('StylePickerPage');
  }

  ngOnInit(): void {
    // Without styles the index is built on an empty list, and the page shows 'Nothing found.'
    // Styles added to the parameters by replacing the array later are not picked up.
    this.searchIndex = new SearchIndex(this.params.styles ?? [], style => style.type_name);
    // Fills the rows for the first time. Without it the list would stay empty until the user typed
    // something.
    this.searchStyle('');
  }

  protected searchStyle(text: string): void {
    // Starts from the full index each time, not from the rows now shown, so deleting letters
    // brings styles back.
    this.searchStyles = this.searchIndex.search(text);
  }

  protected selectStyle(style: BeerStyle): void {
    if (this.hasSelected) return;
    // Set before the callback, so that a second tap during closing neither reports another style
    // nor closes a further page. It is not reset: one page instance makes one choice.
    this.hasSelected = true;
    this.params.onStyleSelected(style);
    void this.closePage();
  }
}
