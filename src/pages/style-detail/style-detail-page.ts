/*
 * Shows one beer style, loaded by its id when the page opens, and leads on to single beers and to
 * the user's beers of that style. The loader holds the style and its state for the template.
 * Similar beers are not loaded here but come from the opener.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { QvCard } from '../../components/controls/qv-card';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { BeerItem } from '../../components/rows/beer-item';
import { MoreArrow } from '../../components/rows/more-arrow';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ServerText } from '../../components/text/server-text';
import { LineBreakPipe } from '../../components/text/text-pipes';
import { ApiService } from '../../core/api/api-service';
import { BeerService, StyleInfo } from '../../core/data/beer-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Beer, Id } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** A beer style, with the user's beers of it. */
@Component({
  selector: 'page-style-detail',
  imports: [PAGE_FRAME, BeerItem, DateFormatPipe, LineBreakPipe, MoreArrow, QvCard, ServerText, Tappable],
  templateUrl: './style-detail-page.html',
})
export class StyleDetailPage implements OnInit {
  /** `similarBeers` are those of the beer whose page opened this one. */
  @Input() params!: { styleId: Id; similarBeers?: { beer: Beer; has_had?: boolean }[] };

  private readonly beerSvc = inject(BeerService);
  private readonly stack = inject(PageStack);
  protected readonly qv = inject(ApiService);

  /**
   * The id is read when the loader runs, so the field can be set up before Angular has filled in
   * params.
   */
  protected readonly style = loader(() => this.beerSvc.getStyleInfo(this.params.styleId), 'Could not load info about this style');

  constructor() {
    trackPageViews('StyleDetailPage');
  }

  ngOnInit(): void {
    // The result is not awaited, since the template follows the loader.
    void this.style.load();
  }

  protected viewBeer(beer: Beer): void {
    // Passes on the record at hand, so the beer page is given more than an id.
    void this.stack.push('BeerPage', { beer });
  }

  /**
   * Takes the loaded style from the template and passes its type_id as style_id. No dates go
   * along, whereas the statistics pages open the same list with a period.
   */
  protected viewYourBeers({ type_id }: StyleInfo): void {
    void this.stack.push('UserBeerListPage', { style_id: type_id });
  }
}
