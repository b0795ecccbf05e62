/*
 * Shows one unlocked promotion, fetched by the id in the parameters. The loader holds the result
 * and its state, and the template reads both through `qv-loaded`. Picture, retired mark and link
 * button appear only if the record calls for them, and the button hands its address to the
 * ApiService.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ServerText } from '../../components/text/server-text';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import type { Id } from '../../core/records';

/** A promotion that the user has unlocked. */
@Component({
  selector: 'page-promo-detail',
  imports: [PAGE_FRAME, DateFormatPipe, ServerText],
  styleUrl: './promo-detail-page.css',
  encapsulation: ViewEncapsulation.None,
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Promo</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-loaded [of]="promotionDetails" skeleton="head">
        @if (promotionDetails.value; as promotion) {
          @let image = promotion.promo_image;
          <section class="card promotion">
            @if (image && image.image) {
              <img [src]="image.image" [attr.width]="image.size?.width" [attr.height]="image.size?.height" alt="" />
            }
            <div>
              <h2>{{ promotion.promo_name }}</h2>
              <p class="s2">Unlocked {{ promotion.promo_earned_date | dateFormat: 'mediumDate' }}</p>
            </div>
            @if (!promotion.promo_active) {
              <p class="lab retired">Retired</p>
            }
            <div [serverText]="promotion.promo_description"></div>
            @if (promotion.promo_link_text) {
              <button type="button" class="btn main" (click)="viewUrl(promotion.promo_link)">{{ promotion.promo_link_text }}</button>
            }
            <div class="s3" [serverText]="promotion.promo_legal"></div>
          </section>
        }
      </qv-loaded>
    </ion-content>
  `,
})
export class PromoDetailPage implements OnInit {
  /**
   * Needed by the loader as soon as it runs, so an opener has to pass it; there is no fallback for
   * a missing id.
   */
  @Input() params!: { promoId: Id };

  private readonly qv = inject(ApiService);
  private readonly userSvc = inject(UserService);

  /**
   * The id is read inside the function, when a load runs. Reading it while this field is set up
   * would fail, since the input has no value during construction.
   */
  protected readonly promotionDetails = loader(() => this.userSvc.promotionInfo(this.params.promoId), 'Could not load the promotion');

  ngOnInit(): void {
    this.qv.trackPage('PromoDetailPage');
    // The earliest point at which `params` is set. The promise is not awaited, so the page appears
    // at once with its skeleton.
    void this.promotionDetails.load();
  }

  /**
   * Lets the template open the link, as Angular templates cannot reach the private `qv`.
   */
  protected viewUrl(url: string): void {
    void this.qv.visitURL(url);
  }
}
