/*
 * Shows a venue's menus and lets the user choose one, search, filter and sort. MenuBrowser holds
 * the options, loads the data and decides between sections and one list of found beers; the page
 * adds the chosen menu, the state of the filter panel and scrolling. Choosing a menu applies to
 * the sections, so it also ends a search or filter. The sort order from the parameters has to
 * reach the browser's options before the first load.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { DropdownFilters } from '../../components/filters/dropdown-filters';
import { FilterToolbar } from '../../components/filters/filter-toolbar';
import { PAGE_FRAME } from '../../components/page-frame';
import { EmptyItem } from '../../components/state/empty-item';
import { LoadFailure } from '../../components/state/load-failure';
import { LoadMore } from '../../components/state/load-more';
import type { ListedMenu } from '../../core/data/menu-service';
import { trackPageViews } from '../../core/phone/page-views';
import type { Menu, MenuOption, Venue } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { MenuComponent, NO_NEXT_ITEMS } from './menu';
import { MenuActions } from './menu-actions';
import { MenuBrowser } from './menu-browser';
import { MenuHead } from './menu-head';
import { MenuItemComponent } from './menu-item';

/** The menus of a verified venue. */
@Component({
  selector: 'page-menus',
  imports: [
    PAGE_FRAME,
    DropdownFilters,
    EmptyItem,
    FilterToolbar,
    IonButton,
    IonButtons,
    LoadFailure,
    LoadMore,
    MenuComponent,
    MenuHead,
    MenuItemComponent,
    QvCard,
    Tappable,
  ],
  templateUrl: './menus-page.html',
  styleUrl: './menus-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class MenusPage implements OnInit {
  /** `menus` serves the chooser until the page has loaded its own. `showFull` has no effect. */
  @Input({ required: true }) params!: { venue: Venue; menus?: Menu[]; sort?: string; showFull?: boolean };

  private readonly overlays = inject(Overlays);
  protected readonly stack = inject(PageStack);
  protected readonly actions = inject(MenuActions);

  /**
   * Required queries throw when read before the view exists, so this one and the toolbar are read
   * only in handlers of user actions.
   */
  private readonly content = viewChild.required(IonContent);
  private readonly toolbar = viewChild.required(FilterToolbar);

  /**
   * Created in a field initializer because MenuBrowser calls inject(). The venue is passed as a
   * function since params is not set until after construction.
   */
  protected readonly browser = new MenuBrowser(() => this.params.venue);
  protected readonly noNextItems = NO_NEXT_ITEMS;
  protected showFilters = false;
  /**
   * As long as no menu has the id 'all', this start value makes every menu visible.
   */
  private menuId: MenuOption['menu_id'] = 'all';

  constructor() {
    trackPageViews('MenusPage');
  }

  /**
   * Inputs are set by now, unlike in the constructor. The request copies the options when it
   * starts, so the sort order must be in place first.
   */
  ngOnInit(): void {
    this.browser.options.sort = this.params.sort;
    void this.browser.loader.load();
  }

  /**
   * A loaded response wins even if its list of menus is empty; the menus from the parameters serve
   * only until there is one.
   */
  protected get menuOptions(): MenuOption[] {
    return (this.browser.sectioned?.menus ?? this.params.menus ?? []).map(({ menu_id, menu_name }) => ({ menu_id, menu_name }));
  }

  /** The choice outlasts a reload and a search, as long as its menu does. A search finds beers of all menus. */
  protected get showAllMenus(): boolean {
    // With menu 7 chosen, a reload that brings menus 5 and 7 still shows only 7. If it brings only
    // 5, all are shown, but the choice is kept and applies again should 7 return.
    return !!this.browser.filteredItems || !this.menuOptions.some(({ menu_id }) => menu_id === this.menuId);
  }

  /**
   * Stays false until a response with sections has arrived, so a venue is not called empty while
   * its menus are still loading.
   */
  protected get emptyMenu(): boolean {
    return this.browser.sectioned?.menus.length === 0 && !this.browser.filteredItems?.length;
  }

  /** There is nothing to search or to choose from yet. */
  protected get isWaiting(): boolean {
    // The filters' choices come with the first successful response and are not dropped later, so a
    // reload after that does not count as waiting.
    const { loader, hasChoices, searchText } = this.browser;
    return loader.loading && !hasChoices && !searchText;
  }

  protected isVisible({ menu_id }: ListedMenu): boolean {
    return menu_id === this.menuId || this.showAllMenus;
  }

  /**
   * An arrow function in a field keeps `this` when it is handed on as a callback. It calls the
   * loader directly, without the overlay that the browser's own load would put over the content,
   * and keeps the search and options in force.
   */
  protected readonly refresh = async (): Promise<void> => {
    this.showFilters = false;
    await this.browser.loader.load();
  };

  protected async chooseMenus(): Promise<void> {
    // When the remembered menu is gone, every menu is on screen, so the chooser must mark the
    // option for all rather than an id it does not list.
    const selected = this.showAllMenus ? 'all' : this.menuId;
    const chosen = await this.overlays.modal('MenuFilterPage', { menuOptions: this.menuOptions, selected });
    // Cancel yields no option, and then neither the choice nor the scroll position changes.
    if (!chosen) return;
    void this.content().scrollToTop(0);
    this.menuId = chosen.menu_id;
    // Also a search that has failed: once there is a network again, it would replace the chosen menu.
    if (this.browser.filteredItems || this.browser.showsEarlierResults) await this.showMenus();
  }

  /** Leaves the list of what a search or filters have found. */
  protected showMenus(): Promise<void> {
    // The toolbar and the filter panel keep their own state, which the browser cannot clear.
    this.showFilters = false;
    this.toolbar().reset();
    return this.browser.showMenus();
  }

  protected async search(text: string): Promise<void> {
    // An emptied search field leads back to the sections, which clears filters and sort order as
    // well.
    if (!text) return this.showMenus();
    this.showFilters = false;
    void this.content().scrollToTop(0);
    await this.browser.search(text);
  }
}
