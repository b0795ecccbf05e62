/*
 * Drives the filter toolbar and the dropdown with invented options and prints what they do to a
 * model. Both get the same options, model object and visibility flag, so a change of the flag in
 * one reaches the other, and the line below them shows the last event and the model as JSON. A
 * second pair starts open with values already set.
 */
import { Component } from '@angular/core';
import { DropdownFilters } from '../../src/components/filters/dropdown-filters';
import {
  BooleanFilterOption,
  ListFilterOption,
  MultiDateFilterOption,
  breweryFilter,
  categoryFilter,
  sortFilter,
  styleFilter,
} from '../../src/components/filters/filter-options';
import { FilterToolbar } from '../../src/components/filters/filter-toolbar';
import { SearchBar } from '../../src/components/controls/search-bar';

/**
 * The line break inside this string leaves white space before Lager, which the trim further down
 * removes. Names are split at commas, so none may contain one.
 */
const styles = `Altbier,Barleywine,Bock - Doppelbock,Brown Ale - English,Cider - Dry,Dark Ale,Gose,Grape Ale - Italian,IPA - New England / Hazy,Kölsch,
  Lager - Pale,Lambic - Traditional,Märzen,Pale Ale - English,Porter - Baltic,Rauchbier,Sour - Smoothie / Pastry with Fruit and Lactose,Wheat Beer - Witbier`;

const dates = new MultiDateFilterOption({
  title: 'Date',
  options: [
    { title: 'Start Date', modelKey: 'startDate' },
    { title: 'End Date', modelKey: 'endDate' },
  ],
});
// Index 0 is Start Date and 1 is End Date, following the order of the options above.
dates.options[0].defaultDate = 'Sat, 14 Dec 2024 19:22:11 +0000';
dates.options[1].defaultDate = 'Thu, 24 Dec 2026 08:00:00 +0000';

@Component({
  selector: 'show-filters',
  imports: [DropdownFilters, FilterToolbar, SearchBar],
  template: `
    <h3 class="lab">A list with every kind of filter</h3>
    <filter-toolbar
      [filterOptions]="options"
      [filterModel]="model"
      [totalResults]="1204"
      [(filtersVisible)]="visible"
      (search)="model.q = $event"
      (cancelSearch)="model.q = null"
    />
    <dropdown-filters
      [filterOptions]="options"
      [filterModel]="model"
      [(show)]="visible"
      (apply)="told = 'apply'"
      (clear)="told = 'clear'"
    />
    <p class="s3" id="model">{{ told }} {{ text }}</p>

    <h3 class="lab">Few filters, all applied</h3>
    <filter-toolbar [filterOptions]="few" [filterModel]="venues" />
    <dropdown-filters [filterOptions]="few" [filterModel]="venues" [(show)]="fewVisible" />

    <h3 class="lab">The search box alone</h3>
    <qv-searchbar placeholder="City, state, or zip code" />
  `,
})
export class Filters {
  /**
   * For styles, type_id counts up from 1 and total_count down from 40, so the eleventh, Lager -
   * Pale, gets 11 and 30.
   */
  protected readonly options = [
    breweryFilter([
      { brewery_id: 1, brewery_name: 'Vesper Row', total_count: 3 },
      { brewery_id: 2, brewery_name: 'Gesellschaft der Freunde obergäriger Biere von Hollin Yard', total_count: 1200 },
    ]),
    styleFilter(styles.split(',').map((name, index) => ({ type_id: index + 1, type_name: name.trim(), total_count: 40 - index }))),
    dates,
    sortFilter([
      { sort_name: 'Recent', sort_key: 'date' },
      { sort_name: 'Highest Rated', sort_key: 'highest_rated' },
    ]),
    new BooleanFilterOption({ title: 'Vintages, Variants, and Out of Production Beers', modelKey: 'showAllBeers' }),
  ];
  protected readonly few = [
    new ListFilterOption({ title: 'Filter by Type', modelKey: 'filterType', options: [{ key: 'beer', value: 'beer' }] }),
    categoryFilter([{ category_id: '4d4b', category_name: 'Beer Garden', total_count: 12 }]),
    sortFilter([{ sort_name: 'Most Recent', sort_key: 'recent' }]),
  ];
  /**
   * The search handlers in the template write q into this object, and cancelling sets it back to
   * null.
   */
  protected readonly model: Record<string, unknown> = { q: null, includeMeta: true };
  /**
   * 4d4b and recent are the category_id and sort_key offered in few, so both values point at an
   * existing choice.
   */
  protected readonly venues = { categoryId: '4d4b', sort: 'recent' };
  protected visible = false;
  protected fewVisible = true;
  protected told = '';

  /**
   * Read again on each change detection, so edits inside the model show up. Null values are
   * printed and undefined ones drop out: before a change it reads {"q":null,"includeMeta":true}.
   */
  protected get text(): string {
    return JSON.stringify(this.model);
  }
}
