import { inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { Fields, apiPath, encodeFields, withQuery } from '../api/paths';
import { FilterFlag, ListOptions, filterLists, filterQuery } from '../lists/list-fields';
import { ListRequests } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import { DateText, FilterLists, Id, Items, Menu, MenuItem, MenuSection } from '../records';
import { ListedBeer, fromBeerAndBrewery } from '../records/models';

export type ListedMenuItem = Omit<MenuItem, 'beer'> & { beer: ListedBeer };
export type MenuItemPagedList = PagedList<ListedMenuItem> & { totalCount?: number };
export type ListedSection = Omit<MenuSection, 'items'> & { items: PagedList<ListedMenuItem> };
export type ListedMenu = Omit<Menu, 'sections'> & { sections: PagedList<ListedSection> };

export type MenuAction =
  'pageView' | 'fullMenu' | 'fullMenuFiltered' | 'search' | 'seeMorePagiation' | 'seeMoreMenuSection' | 'seeMoreItems';

const PAGE = 15;
const flags: FilterFlag[] = ['styles', 'breweries', 'countries'];

type MenuReply = { updated_at: DateText; total_count: number } & FilterLists &
  ({ format: 'pagination'; items: { menu: Menu }[] } | { format: 'flat_containers'; items: MenuItem[] });

/** The endpoints of `VenueService` for the menus of verified venues. */
export abstract class MenuService {
  protected readonly qv = inject(ApiService);
  protected readonly lists = inject(ListRequests);

  /** The menus with their sections, or one list of beers when something is filtered or sorted. */
  async menus(venueId: Id, options: ListOptions) {
    const isFlat = !!(options.sort || options.styleId || options.breweryId || options.countryId);
    const query = {
      format: isFlat ? 'flat_containers' : 'pagination',
      ...menuQuery(options, flags),
      s_limit: PAGE,
      s_offset: 0,
      track: false,
    };
    const url = withQuery(apiPath('/inventory/view', venueId), query);
    const reply = await this.qv.get<MenuReply>(url);
    const result = {
      updated_at: reply.updated_at,
      format: reply.format,
      ...filterLists(reply),
      total_count: 0,
      menus: [] as ListedMenu[],
      items: new PagedList() as MenuItemPagedList,
    };
    if (reply.format === 'pagination') {
      return { ...result, total_count: reply.total_count, menus: reply.items.map(({ menu }) => this.listMenu(venueId, menu)) };
    }
    const read = (page: { total_count: number; items: MenuItem[] }) => ({ items: page.items.map(listItem), totalCount: page.total_count });
    return { ...result, items: this.lists.fromReply(url, reply, read, { pageSize: PAGE, drop: flags }) };
  }

  searchMenu(venueId: Id, options: ListOptions) {
    const query = { format: 'pagination', ...menuQuery(options, []), track: false };
    return this.lists.byOffset(
      // The endpoint takes the format as a first `q`, not as a field of its own.
      `${apiPath('/inventory/searchmenu', venueId)}?q=${encodeFields(query)}`,
      (reply: { total_count: number; beers: Items<MenuItem> }) => ({
        items: reply.beers.items.map(listItem),
        totalCount: reply.total_count,
      }),
      { pageSize: PAGE },
    );
  }

  trackMenu(venueId: Id, action: MenuAction): Promise<object> {
    return this.qv.post('/helpers/track_menu', { venue_id: venueId, action });
  }

  private listMenu(venueId: Id, menu: Menu): ListedMenu {
    return Object.assign(menu, { sections: this.sections(venueId, menu.menu_id, menu.sections?.items ?? [], 0) });
  }

  /** One page of a menu's sections. A full page means that there may be more. */
  private sections(venueId: Id, menuId: Id, page: MenuSection[], offset: number): PagedList<ListedSection> {
    const end = offset + page.length;
    const listed = page.map(section => this.listSection(venueId, section));
    return new PagedList(listed, page.length >= PAGE ? end : null, async next => {
      const query = { offset: 0, limit: PAGE, s_limit: PAGE, s_offset: next, menu_id: menuId, track: false };
      const reply = await this.qv.get<{ sections: Items<MenuSection> }>(withQuery(apiPath('/inventory/seemoremenu', venueId), query));
      return this.sections(venueId, menuId, reply.sections.items, Number(next));
    });
  }

  private listSection(venueId: Id, section: MenuSection): ListedSection {
    const items = (section.items ?? []).map(listItem); // an empty section may come without them
    const hasMore = items.length > 0 && section.total_count > items.length;
    return Object.assign(section, { items: this.sectionItems(venueId, section.section_id, items, hasMore ? items.length : null) });
  }

  private sectionItems(venueId: Id, sectionId: Id, items: ListedMenuItem[], offset: number | null): PagedList<ListedMenuItem> {
    return new PagedList(items, offset, async page => {
      const query = { section_id: sectionId, offset: page, limit: PAGE, track: false };
      type Reply = { meta: { offset: number; limit: number }; total_count: number; items: MenuItem[] };
      const { meta, total_count, items } = await this.qv.get<Reply>(withQuery(apiPath('/inventory/seemore', venueId), query));
      const end = meta.offset + meta.limit;
      return this.sectionItems(venueId, sectionId, items.map(listItem), total_count > end ? end : null);
    });
  }
}

/** The menu endpoints take the style before the brewery. */
function menuQuery(options: ListOptions, wanted: FilterFlag[]): Fields {
  const { q, type_id, ...rest } = filterQuery(options, wanted);
  return { q, type_id, ...rest };
}

function listItem(item: MenuItem): ListedMenuItem {
  fromBeerAndBrewery(item);
  return item;
}
