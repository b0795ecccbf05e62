import { Component, DestroyRef, ElementRef, EventEmitter, Input, NgZone, Output, ViewChild, booleanAttribute, inject } from '@angular/core';
import { Keyboard } from '../../platform/keyboard';
import { Icon } from '../../theme/icon';

/**
 * A search box with an optional filter button, followed by projected content. Typing changes `value`; the keyboard's search key emits
 * `search`.
 */
@Component({
  selector: 'qv-searchbar',
  imports: [Icon],
  template: `
    <form action="" (submit)="submit($event)" (search)="$event.stopPropagation()">
      <div class="search">
        @if (showCancelButton && (value || isOpen || hasFocus)) {
          <button type="button" class="ib" aria-label="Cancel search" (mousedown)="$event.preventDefault()" (click)="leave()">
            <qv-icon name="back" />
          </button>
        } @else {
          <qv-icon class="i20" name="search" />
        }
        <input
          #box
          type="search"
          name="search"
          enterkeyhint="search"
          autocomplete="off"
          autocorrect="off"
          spellcheck="false"
          [placeholder]="placeholder"
          [attr.aria-label]="placeholder"
          [value]="value"
          (input)="type(box.value)"
          (focus)="hasFocus = true; focused.emit()"
          (blur)="hasFocus = false"
        />
        @if (value) {
          <button type="button" class="ib" aria-label="Clear" (mousedown)="$event.preventDefault()" (click)="type('')">
            <qv-icon name="close" />
          </button>
        }
      </div>
      @if (showFilterButton) {
        <button type="button" class="ib" aria-label="filters" [attr.aria-pressed]="showFilters" (click)="toggleFilters()">
          <qv-icon name="filter" />
        </button>
      }
      <ng-content />
    </form>
  `,
})
export class SearchBar {
  @Input() placeholder = 'Search';
  @Input() value = '';
  /** The page is in search mode: the cancel button stays visible even when the box is empty and not focused. */
  @Input() isOpen = false;
  @Input() showFilters = false;
  @Input({ transform: booleanAttribute }) showCancelButton = false;
  @Input({ transform: booleanAttribute }) showFilterButton = false;
  @Output() readonly valueChange = new EventEmitter<string>();
  @Output() readonly showFiltersChange = new EventEmitter<boolean>();
  @Output() readonly focused = new EventEmitter<void>();
  /** The trimmed text. */
  @Output() readonly search = new EventEmitter<string>();
  /** Emitted after the box has been cleared. */
  @Output() readonly cancel = new EventEmitter<void>();

  protected hasFocus = false;
  @ViewChild('box') private box!: ElementRef<HTMLInputElement>;
  private readonly keyboard = inject(Keyboard);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Hide the keyboard when the user scrolls the page.
    const blurOnScroll = ({ target }: Event) => {
      const field = document.activeElement as HTMLElement | null;
      if (host.contains(field) && !host.contains(target as Node)) field!.blur();
    };
    // Capturing, because zone.js would make the document's other touchmove listeners passive too, and a map's must not be.
    inject(NgZone).runOutsideAngular(() => document.addEventListener('touchmove', blurOnScroll, { capture: true, passive: true }));
    inject(DestroyRef).onDestroy(() => document.removeEventListener('touchmove', blurOnScroll, { capture: true }));
  }

  focus(): void {
    this.box.nativeElement.focus();
  }

  /** Focuses the box so that typing replaces its text. */
  selectText(): void {
    this.focus();
    this.box.nativeElement.select();
  }

  protected type(text: string): void {
    this.valueChange.emit((this.value = text));
  }

  protected leave(): void {
    if (this.value) this.type('');
    this.box.nativeElement.blur();
    // Emit asynchronously, so that the page can put its own text into the cleared box.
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
