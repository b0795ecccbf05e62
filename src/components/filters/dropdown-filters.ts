import { Component, EventEmitter, Input, OnChanges, Output, SimpleChanges, inject } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { dayText, formatDate } from '../../core/dates';
import { Overlays } from '../../navigation/overlays';
import { Icon } from '../../theme/icon';
import { DatePicker } from '../controls/date-picker';
import {
  DateFilterOption,
  FilterModel,
  FilterOption,
  ListFilterOption,
  MultiDateFilterOption,
  chosenItems,
  modelKeys,
  severalTitle,
} from './filter-options';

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
                    {{ dateText(option, date) }}<qv-icon name="chevron" />
                    <input type="date" [value]="day(option, date) ?? ''" (change)="setDate(option, date, $event)" />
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

  /** What "Apply" changes. A key that is undefined here is removed from the model. */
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
    return chosenItems(option, value)[0]?.key || 'All';
  }

  protected dateText(range: MultiDateFilterOption, date: DateFilterOption): string {
    const day = this.day(range, date);
    return day ? formatDate(day, date.dateFormat) : 'All';
  }

  /** While no range is chosen, the panel shows the one that the list covers. */
  protected day(range: MultiDateFilterOption, { modelKey, defaultDate }: DateFilterOption): string | undefined {
    if (modelKey in this.pending) return this.pending[modelKey] as string | undefined;
    const isChosen = range.options.some(date => this.model[date.modelKey]);
    const value = (isChosen ? this.model[modelKey] : defaultDate) as string | undefined;
    return value && dayText(value);
  }

  /** With a changed date, the range that is shown becomes a filter. */
  protected setDate(range: MultiDateFilterOption, changed: DateFilterOption, event: Event): void {
    for (const date of range.options) this.pending[date.modelKey] = this.day(range, date);
    this.pending[changed.modelKey] = (event.target as HTMLInputElement).value || undefined;
  }

  protected async viewFilterModal(option: ListFilterOption): Promise<void> {
    const { title, modelKey, options } = option;
    const chosen = await this.overlays.modal('FilterModalPage', { title, items: options, selected: this.pending[modelKey] });
    const isUnchanged = chosen === undefined || (chosen === null && !this.pending[modelKey]);
    if (isUnchanged) return;
    // Each kind of list has its own filters, so those of the former kind go, and the panel gets the new ones at once.
    const isKind = modelKey === 'filterType';
    if (isKind) for (const key of modelKeys(this.filterOptions)) this.pending[key] = null;
    this.pending[modelKey] = chosen ?? undefined;
    if (isKind) this.applyOptions();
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
    const undated = this.filterOptions.filter(option => option.kind !== 'dates');
    this.pending = Object.fromEntries(undated.map(({ modelKey }) => [modelKey, this.model[modelKey]]));
  }

  private close(): void {
    this.show = false;
    this.showChange.emit(false);
  }
}
