/*
 * Lets the user choose a filter value and closes with it, or with null when nothing is to be
 * filtered out. The title decides between two modes: one value, where a tap closes at once, or
 * several, where ticks are collected until "Apply". Three lists work together: `items` has all
 * entries, `found` those that match the search, and `shown` the part of `found` rendered so far.
 * Ticks are kept as text apart from these lists, so they survive a search and further scrolling.
 */
import { Component, Input, OnInit, ViewEncapsulation } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { SearchBar } from '../../components/controls/search-bar';
import { SearchIndex } from '../../components/controls/search-index';
import { FilterItem, severalTitle } from '../../components/filters/filter-options';
import { PAGE_FRAME } from '../../components/page-frame';
import { LoadMore } from '../../components/state/load-more';
import { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import { injectCloseModal } from '../../navigation/close-modal';

const pageSize = 15;
/**
 * Marks the "All" row inside the radio group; `select` turns it into null, so callers never
 * receive this text.
 */
const all = '__all__';

/** Picks the value of one list filter; styles allow several. Returns null for "All". */
@Component({
  selector: 'page-filter-modal',
  imports: [PAGE_FRAME, IonButton, IonButtons, IonCheckbox, IonRadio, IonRadioGroup, LoadMore, SearchBar],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-close-button slot="start" />
        <ion-title>{{ params?.title ?? 'Filter' }}</ion-title>
        @if (several) {
          <ion-buttons slot="end"><ion-button fill="solid" color="gold" (click)="apply()">Apply</ion-button></ion-buttons>
        }
      </ion-toolbar>
      <qv-searchbar showCancelButton [(value)]="searchTerm" (valueChange)="search()" />
    </ion-header>
    <ion-content class="one-list" [qvTopOf]="shown">
      @if (several) {
        @if (shown.length > 1) {
          <div class="inl">
            @if (allTicked) {
              <button type="button" class="btn text" (click)="deselectAll()">Deselect All</button>
            } @else {
              <button type="button" class="btn text" (click)="selectAll()">Select All</button>
            }
          </div>
        }
        @for (item of shown; track item) {
          <ion-checkbox
            class="entry"
            justify="space-between"
            [checked]="ticked.has(text(item))"
            (ionChange)="tick(item, $event.detail.checked)"
          >
            <span class="t">{{ item.key }}</span>
            <span class="s3">{{ item.count }}</span>
          </ion-checkbox>
        }
      } @else {
        <ion-radio-group
          [value]="selected"
          [compareWith]="sameText"
          (click)="select($event)"
          (keydown.enter)="select($event)"
          (keydown.space)="select($event)"
        >
          @if (!searchTerm) {
            <ion-radio class="entry" labelPlacement="end" justify="start" [value]="all">All</ion-radio>
          }
          @for (item of shown; track item) {
            <ion-radio class="entry" labelPlacement="end" justify="start" [value]="item.value" [disabled]="!item.value && item.value !== 0">
              <span class="t">{{ item.key }}</span>
              <span class="s3">{{ item.count }}</span>
            </ion-radio>
          }
        </ion-radio-group>
      }
      @if (!shown.length && (several || searchTerm)) {
        <qv-message><p>Nothing found.</p></qv-message>
      }
      <qv-load-more [list]="shown" failure="" />
    </ion-content>
  `,
  styleUrl: './filter-modal-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class FilterModalPage implements OnInit {
  @Input() params: { title?: string; items?: FilterItem[]; selected?: unknown } | undefined;
  /**
   * Null means no filter; several styles come back as one text of values joined by commas.
   */
  readonly closeModal = injectCloseModal<FilterItem['value'] | null>();

  protected readonly all = all;
  protected selected: unknown = all;
  protected several = false;
  protected searchTerm = '';
  /**
   * All matches, rendered or not; `selectAll` and `allTicked` work on these, not just on the rows
   * on screen.
   */
  protected found: FilterItem[] = [];
  /** The entries rendered so far; more are added while scrolling. */
  protected shown = new PagedList<FilterItem>();
  /** The values of the ticked entries, as text. */
  protected ticked = new Set<string>();

  private items: FilterItem[] = [];
  private index!: SearchIndex<FilterItem>;

  constructor() {
    trackPageViews('FilterModal');
  }

  ngOnInit(): void {
    const { title, items = [], selected } = this.params ?? {};
    // Several values are allowed only if the title equals `severalTitle`, so an opener that passes
    // another title gets radio buttons.
    this.several = title === severalTitle;
    this.items = items;
    this.show(items);
    // Entries are searched by their label, and the index is built once, as the entries do not
    // change while the modal is open.
    this.index = new SearchIndex(items, item => item.key);
    this.selected = selected || all;
    // An earlier choice of "3,7" ticks the entries with the values 3 and 7. Without one, all
    // entries start ticked, which matches the null that `apply` returns for a full selection.
    if (this.several) this.ticked = new Set(selected ? String(selected).split(',') : items.map(this.text));
  }

  protected get allTicked(): boolean {
    // An empty search result also counts as all ticked, but the button that depends on this
    // appears only with more than one row.
    return this.found.every(item => this.ticked.has(this.text(item)));
  }

  /**
   * Ticks, checkboxes and the result all compare values through this text, so numbers and strings
   * mix freely. As an arrow function it can be given to `map` directly.
   */
  protected readonly text = (item: FilterItem) => String(item.value);
  /**
   * Lets a selection of "5" match an entry with the number 5, which the radio group would not do
   * by strict equality.
   */
  protected readonly sameText = (one: unknown, other: unknown) => String(one) === String(other);

  protected search(): void {
    // Goes through `show`, so each new search term begins again with the first page of its
    // matches.
    this.show(this.index.search(this.searchTerm));
  }

  protected tick(item: FilterItem, on: boolean): void {
    if (on) this.ticked.add(this.text(item));
    else this.ticked.delete(this.text(item));
  }

  protected selectAll(): void {
    // Adds every match, including those not rendered yet, and leaves ticks outside the search in
    // place.
    this.found.forEach(item => this.tick(item, true));
  }

  protected deselectAll(): void {
    this.ticked.clear();
  }

  /** Listens for clicks, because the radio group reports only changes and tapping the selected entry must close too. */
  protected select({ target }: Event): void {
    // The tap may land on the label or the count inside a row, so the nearest radio around it is
    // looked up. A tap between the rows finds none and leaves the modal open.
    const radio = (target as Element).closest('ion-radio');
    if (radio) void this.closeModal(radio.value === all ? null : radio.value);
  }

  protected apply(): void {
    // Checks all entries rather than the matches, so a search term still in the field has no
    // influence on the result.
    const everything = this.items.every(item => this.ticked.has(this.text(item)));
    // Sorts by number, since sorting as text would put "10" before "2". Ticking 10 and then 2
    // returns "2,10", and the same styles give the same text whatever the order of the ticks.
    void this.closeModal(everything ? null : [...this.ticked].sort((a, b) => Number(a) - Number(b)).join(','));
  }

  private show(found: FilterItem[]): void {
    // Cuts the matches, which are already in memory, into pages that load like those of a server.
    // Of 40 entries, the first page holds 0 to 14 and names 15 as the next start, the second names
    // 30, and the third holds the last 10 and ends the list with null.
    const page = (start: number): PagedList<FilterItem> => {
      const end = start + pageSize;
      // The comparison is strict, so exactly 15 entries make one page with no empty page after it.
      return new PagedList(found.slice(start, end), end < found.length ? end : null, async next => page(Number(next)));
    };
    this.found = found;
    this.shown = page(0);
  }
}
