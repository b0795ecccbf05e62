import { Component, DestroyRef, ElementRef, EventEmitter, Input, NgZone, Output, ViewChild, booleanAttribute, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { Keyboard } from '../platform/keyboard';

/** A search box, with a button for filters where a page has them. Typing changes `value`; the keyboard's search key emits `search`. */
@Component({
  selector: 'qv-searchbar',
  imports: [IonIcon, IonSearchbar],
  template: `
    <form action="" (submit)="submit($event)" (search)="$event.stopPropagation()">
      <ion-searchbar
        name="search"
        mode="md"
        searchIcon="assets/icons/search.svg"
        cancelButtonText="Cancel search"
        cancelButtonIcon="assets/icons/back.svg"
        clearIcon="assets/icons/close.svg"
        [placeholder]="placeholder"
        [showCancelButton]="showCancelButton ? (value || isOpen ? 'always' : 'focus') : 'never'"
        [value]="value"
        (ionFocus)="focused.emit()"
        (ionInput)="change($event.detail.value ?? '')"
        (ionCancel)="leave()"
      />
      @if (showFilterButton) {
        <button type="button" class="ib" aria-label="filters" [attr.aria-pressed]="showFilters" (click)="toggleFilters()">
          <ion-icon aria-hidden="true" src="assets/icons/filter.svg" />
        </button>
      }
    </form>
  `,
})
export class SearchBar {
  @Input() placeholder = 'Search';
  @Input() value = '';
  /** The page shows its search: the cancel button stays, also when the box is left empty. */
  @Input() isOpen = false;
  @Input() showFilters = false;
  @Input({ transform: booleanAttribute }) showCancelButton = false;
  @Input({ transform: booleanAttribute }) showFilterButton = false;
  @Output() readonly valueChange = new EventEmitter<string>();
  @Output() readonly showFiltersChange = new EventEmitter<boolean>();
  @Output() readonly focused = new EventEmitter<void>();
  /** The trimmed text. */
  @Output() readonly search = new EventEmitter<string>();
  /** The box is empty by then, which `valueChange` has reported. */
  @Output() readonly cancel = new EventEmitter<void>();

  @ViewChild(IonSearchbar) private box!: IonSearchbar;
  private readonly keyboard = inject(Keyboard);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Whoever moves the page wants to see it, and not the keyboard.
    const letGo = ({ target }: Event) => {
      const field = document.activeElement as HTMLElement | null;
      if (host.contains(field) && !host.contains(target as Node)) field!.blur();
    };
    inject(NgZone).runOutsideAngular(() => document.addEventListener('touchmove', letGo, { passive: true }));
    inject(DestroyRef).onDestroy(() => document.removeEventListener('touchmove', letGo));
  }

  focus(): Promise<void> {
    return this.box.setFocus();
  }

  /** The box tells of its emptying by the cancel button, too, a moment late. */
  protected change(value: string): void {
    if (value !== this.value) this.valueChange.emit((this.value = value));
  }

  protected leave(): void {
    this.change('');
    // Later, so that a page can put a text of its own into the emptied box.
    setTimeout(() => this.cancel.emit());
  }

  protected submit(event: Event): void {
    event.preventDefault();
    void this.keyboard.hide();
    this.search.emit(this.value.trim());
  }

  protected toggleFilters(): void {
    this.showFilters = !this.showFilters;
    this.showFiltersChange.emit(this.showFilters);
  }
}
