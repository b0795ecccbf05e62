import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { ListResults } from '../../components/filters/list-results';
import { ListSearch } from '../../components/filters/list-search';
import { ListItemRow } from '../../components/lists/list-item-row';
import { PAGE_FRAME } from '../../components/page-frame';
import { EmptyItem } from '../../components/state/empty-item';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { PluralizePipe } from '../../components/text/text-pipes';
import { trackPageViews } from '../../core/phone/page-views';
import { ListItemActions } from './item-actions';
import { ListActions } from './list-actions';
import { CustomListParams, ShownList } from './shown-list';

/** One list of a user, or the user's wish list. */
@Component({
  selector: 'page-custom-list-detail',
  imports: [PAGE_FRAME, DateFormatPipe, EmptyItem, ListItemRow, ListResults, ListSearch, PluralizePipe, QvCard, Tappable],
  providers: [ShownList, ListActions, ListItemActions],
  templateUrl: './custom-list-detail-page.html',
})
export class CustomListDetailPage implements OnInit {
  @Input() params!: CustomListParams;

  protected readonly actions = inject(ListActions);
  protected readonly itemActions = inject(ListItemActions);
  protected readonly shown = inject(ShownList);
  protected readonly unsetDate = '0000-00-00 00:00:00';

  constructor() {
    trackPageViews('CustomListDetailPage');
  }

  async ngOnInit(): Promise<void> {
    const { addToList, shareList } = this.params;
    void this.shown.open(this.params);
    await this.shown.firstLoad;
    if (shareList) await this.actions.shareList();
    if (addToList) await this.actions.viewBeerSearch();
  }
}
