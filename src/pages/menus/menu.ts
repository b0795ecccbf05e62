/*
 * Shows one menu as a card and extends it on request, either by more sections or by more beers
 * within one section. Both ways run through one method that loads the next page, counts the use
 * for the venue and reports a failure.
 */
import { Component, Input, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { PluralizePipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import type { ListedMenu, ListedSection, MenuAction } from '../../core/data/menu-service';
import type { PagedList } from '../../core/lists/paged-list';
import type { Venue } from '../../core/records';
import { Icon } from '../../theme/icon';
import { MenuActions } from './menu-actions';
import { MenuHead } from './menu-head';
import { MenuItemComponent } from './menu-item';

/**
 * Exported because MenusPage shows the same text for its own list of beers.
 */
export const NO_NEXT_ITEMS = 'Could not load next page of menu items.';

/** One menu as a card: its sections and their beers, with more of either on request. */
@Component({
  selector: 'menu',
  imports: [CenteredSpinner, Icon, MenuHead, MenuItemComponent, PluralizePipe, QvCard],
  // HTML's own <menu> is a list.
  host: { role: 'none' },
  templateUrl: './menu.html',
})
export class MenuComponent {
  @Input({ required: true }) menu!: ListedMenu;
  @Input({ required: true }) venue!: Venue;
  @Input() showCreatedAt = false;

  private readonly qv = inject(ApiService);
  protected readonly actions = inject(MenuActions);

  /**
   * Pages through the sections themselves, while showMoreItems pages through the beers of a single
   * one.
   */
  protected loadMoreSections(): Promise<void> {
    return this.extend(this.menu.sections, 'seeMoreMenuSection', 'Could not load next page of section items.');
  }

  protected showMoreItems(section: ListedSection): Promise<void> {
    return this.extend(section.items, 'seeMoreItems', NO_NEXT_ITEMS);
  }

  /**
   * Only loadMore is needed of the list, so its element type does not matter. The use is tracked
   * after the page has arrived, so that a failed attempt is not counted. A failed load is handled
   * here and does not reject the promise that the template gets.
   */
  private async extend(list: PagedList<unknown>, action: MenuAction, failure: string): Promise<void> {
    try {
      await list.loadMore();
      this.actions.track(this.venue, action);
    } catch (error) {
      this.qv.handleError(error, failure);
    }
  }
}
