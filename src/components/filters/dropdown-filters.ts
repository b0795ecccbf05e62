import { Component, EventEmitter, Input, OnChanges, Output, SimpleChanges, inject } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { dayText, formatDate } from '../../core/dates';
import { Overlays } from '../../navigation/overlays';
import { Icon } from '../../theme/icon';
import { DatePicker } from '../controls/date-picker';
import { DateFilterOption, FilterModel, FilterOption, ListFilterOption, chosenItem, modelKeys, severalTitle } from './filter-options';

/** The filter panel at the top of a list page. Choices are written to the page's filter model on "Apply". */
@Component({
  selector: 'dropdown-filters',
  imports: [DatePicker, Icon, IonCheckbox],
  host: { '[class.open]': 'show', '[inert]': '!show' },
  template: `
    <div class="panel">
      <div class="choices">
        @for (option of filterOptions; track option) {
          @if (option.kind === 'list') {
            <button type="button" class="choice" (click)="viewFilterModal(option)">
              <span class="s2">{{ option.title }}</span>
              <span class="field">{{ chosenText(option) }}<qv-icon name="chevron" /></span>
            </button>
          } @else if (option.kind === 'dates') {
            <div class="range">
              @for (date of option.options; track date) {
                <label class="choice">
                  <span class="s2">{{ date.title }}</span>
                  <span class="field">
                    {{ dateText(date) }}<qv-icon name="chevron" />
                    <input type="date" [value]="pending[date.modelKey] ?? ''" (change)="setDate(date, $event)" />
                  </span>
                </label>
              }
            </div>
          }
        }
        @if (switches.length) {
          <div role="group" aria-label="Show">
            <h3 class="s2">Show</h3>
            @for (option of switches; track option) {
              <ion-checkbox
                justify="space-between"
                [checked]="!!pending[option.modelKey]"
                (ionChange)="pending[option.modelKey] = $event.detail.checked"
                >{{ option.title }}</ion-checkbox
              >
            }
          </div>
        }
        <div class="answers">
          <button type="button" class="btn line" (click)="clearOptions()">Clear</button>
          <button type="button" class="btn main" (click)="applyOptions()">Apply</button>
        </div>
      </div>
    </div>
  `,
})
export class DropdownFilters implements OnChanges {
  @Input() filterOptions: FilterOption[] = [];
  /** The page's request options. Only the keys of the options are read and written. */
  @Input() filterModel: object = {};
  @Input() show = false;
  @Output() readonly showChange = new EventEmitter<boolean>();
  @Output() readonly apply = new EventEmitter<void>();
  @Output() readonly clear = new EventEmitter<void>();

  private readonly overlays = inject(Overlays);
  private readonly content = inject(IonContent, { optional: true });

  /** What the controls show. A key that is undefined here is removed from the model. */
  protected pending: FilterModel = {};

  protected get switches() {
    return this.filterOptions.filter(option => option.kind === 'boolean');
  }

  ngOnChanges({ show }: SimpleChanges): void {
    if (!show) return;
    if (this.show) this.open();
    if (!show.firstChange) void this.content?.scrollToTop(0);
  }

  protected chosenText(option: ListFilterOption): string {
    const value = this.pending[option.modelKey];
    if (option.title === severalTitle && String(value).includes(',')) return 'Multiple Values';
    return chosenItem(option, value)?.key || 'All';
  }

  protected dateText(date: DateFilterOption): string {
    const value = this.pending[date.modelKey] as string | undefined;
    return value ? formatDate(value, date.dateFormat) : 'All';
  }

  protected setDate(date: DateFilterOption, event: Event): void {
    this.pending[date.modelKey] = (event.target as HTMLInputElement).value || undefined;
  }

  protected async viewFilterModal(option: ListFilterOption): Promise<void> {
    const { title, modelKey, options } = option;
    const chosen = await this.overlays.modal('FilterModalPage', { title, items: options, selected: this.pending[modelKey] });
    if (chosen === undefined) return;
    // Changing the kind of list resets the filters that depend on it.
    if (chosen !== null && modelKey === 'filterType') for (const key of modelKeys(this.filterOptions)) this.pending[key] = null;
    this.pending[modelKey] = chosen ?? undefined;
    if (chosen !== null && modelKey === 'filterType') this.applyOptions();
  }

  protected clearOptions(): void {
    this.close();
    for (const key of modelKeys(this.filterOptions)) this.model[key] = null;
    this.clear.emit();
  }

  protected applyOptions(): void {
    this.close();
    for (const [key, value] of Object.entries(this.pending)) {
      if (value === undefined) delete this.model[key];
      else this.model[key] = value;
    }
    this.apply.emit();
  }

  private get model(): FilterModel {
    return this.filterModel as FilterModel;
  }

  private open(): void {
    this.pending = Object.fromEntries(modelKeys(this.filterOptions).map(key => [key, this.model[key]]));
    for (const date of this.filterOptions.flatMap(option => (option.kind === 'dates' ? option.options : []))) {
      const value = (this.model[date.modelKey] || date.defaultDate) as string | undefined;
      this.pending[date.modelKey] = value && dayText(value);
    }
  }

  private close(): void {
    this.show = false;
    this.showChange.emit(false);
  }
}
