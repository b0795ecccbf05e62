import { Injectable, inject } from '@angular/core';
import {
  type FilterOption,
  ListFilterOption,
  breweryFilter,
  categoryFilter,
  countryFilter,
  sortFilter,
  styleFilter,
} from '../../components/filters/filter-options';
import { FilteredList } from '../../components/filters/filtered-list';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import { UserService } from '../../core/data/user-service';
import type { ListOptions } from '../../core/lists/list-fields';
import { moveNextPage } from '../../core/lists/list-requests';
import type { PagedList } from '../../core/lists/paged-list';
import type { CustomList, CustomListItem, Flag, Id } from '../../core/records';
import { injectClosePage } from '../../navigation/close-page';
import { updateOn, whileAlive } from '../../navigation/page-lifecycle';

export interface CustomListParams {
  customList: Partial<Omit<CustomList, 'list_id'>> & { list_id?: Id | string };
  /** The owner, who is needed for a wish list: that has no id of its own. */
  username?: string;
  isAuthUser?: boolean;
  /** What to start with, once the list has loaded. */
  addToList?: boolean;
  shareList?: boolean;
}

/** An entry of a list or of the wish list, whose entries have no more than these fields. */
export type ShownItem = Pick<CustomListItem, 'item_id' | 'item_type' | 'created_at'> & Partial<CustomListItem>;

type FetchedList = PagedList<ShownItem> &
  Partial<CustomList> & { totalCount: number } & Partial<
    Pick<
      Awaited<ReturnType<CustomListService['view']>>,
      'filter_type' | 'filters' | 'sortOptions' | 'breweries' | 'beerStyles' | 'countries' | 'brewery_countries' | 'categories'
    >
  >;

/** The list or wish list that one page shows. */
@Injectable()
export class ShownList {
  private readonly customListSvc = inject(CustomListService);
  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);

  params!: CustomListParams;
  isOwner = false;
  private markLoaded!: () => void;
  /** Resolves when the list is there, be it at the second try. */
  readonly firstLoad = new Promise<void>(done => (this.markLoaded = done));

  readonly items = new FilteredList<FetchedList>({
    request: options => this.fetch(options),
    filters: list => (list ? filtersFor(list) : []),
    filtersChange: true,
    failure: 'Could not load list',
    onLoaded: list => {
      this.isOwner ||= !!list.is_owner;
      this.markLoaded();
    },
  });

  constructor() {
    const closePage = injectClosePage();
    whileAlive('customlist:delete', listId => {
      if (listId !== this.list.list_id) return;
      this.items.loader.destroy();
      void closePage();
    });
    updateOn(['customlist:update'], () => this.isOwner && this.items.loader.update());
  }

  async open(params: CustomListParams): Promise<void> {
    this.params = params;
    this.isOwner = !!params.isAuthUser;
    await this.items.load();
  }

  /** The opener's record until the list has loaded. */
  get list(): Partial<CustomList> {
    return this.items.list ?? (this.params.customList as Partial<CustomList>);
  }

  get isWishList(): boolean {
    return !!this.list.is_wish_list;
  }

  async ownerName(): Promise<string | undefined> {
    return this.params.username || this.list.owner?.user_name || (this.isOwner ? (await this.qv.getUser())?.user_name : undefined);
  }

  /** Takes an item off the page that the server has taken off the list. */
  takeOut(item: ShownItem): void {
    const { list } = this.items;
    if (!list) return;
    const removed = list.remove(one => one.item_type === item.item_type && one.item_id === item.item_id).length;
    list.totalCount -= removed;
    moveNextPage(list, -removed);
  }

  private async fetch(options: ListOptions): Promise<FetchedList> {
    const { customList } = this.params;
    if (!customList.is_wish_list) return this.customListSvc.view(customList.list_id ?? '', options);
    const owner = await this.ownerName();
    if (!owner) throw new Error('Nobody knows whose wish list this is.');
    // The response does not say whose list it is.
    const is_owner: Flag = (await this.qv.isAuthedUser(owner)) ? 1 : 0;
    return Object.assign(await this.userSvc.wishlist(owner, options), { is_owner });
  }
}

/** The choices that fit what is listed: while it is mixed, only its kinds. */
function filtersFor(list: FetchedList): FilterOption[] {
  const brewery = breweryFilter(list.breweries);
  const sort = sortFilter(list.sortOptions);
  if (list.is_wish_list) return [brewery, styleFilter(list.beerStyles), countryFilter(list.countries), sort];
  const type = new ListFilterOption({
    title: 'Filter by Type',
    modelKey: 'filterType',
    options: (list.filters ?? []).map(({ filter_name }) => ({ key: filter_name, value: filter_name })),
  });
  switch (list.filter_type) {
    case 'beer':
      return [type, brewery, styleFilter(list.beerStyles), countryFilter(list.countries), sort];
    case 'brewery':
      return [type, brewery, countryFilter(list.brewery_countries), sort];
    case 'venue':
      return [type, categoryFilter(list.categories), sort];
    default:
      return [type, sort];
  }
}
