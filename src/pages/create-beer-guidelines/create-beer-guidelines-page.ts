import { Component, Input, OnInit, inject } from '@angular/core';
import { CreateBeerParams } from '../../components/catalogue/create-beer-params';
import { NamingRules } from '../../components/catalogue/naming-rules';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { BeerService } from '../../core/data/beer-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { injectClosePage } from '../../navigation/close-page';
import { PageStack } from '../../navigation/page-stack';

/** The naming rules on a page of their own, which leads on to the form for a new beer. Agreeing here is not remembered. */
@Component({
  selector: 'page-create-beer-guidelines',
  imports: [PAGE_FRAME, CenteredSpinner, NamingRules, QvCard],
  template: `
    <ion-content class="cards headerless">
      <qv-card>
        <h1 class="cardhead">Guidelines for adding beer</h1>
        @if (beerRules.loading) {
          <centered-spinner />
        } @else {
          <naming-rules [rules]="beerRules.value" (visit)="visitBeerNamingStandards()" />
          <div class="cardpad">
            <button type="button" class="btn main" (click)="agree()">Agree and Continue</button>
            <button type="button" class="btn line" (click)="cancel()">Cancel</button>
          </div>
        }
      </qv-card>
    </ion-content>
  `,
})
export class CreateBeerGuidelinesPage implements OnInit {
  @Input() params?: { createBeerOptions?: CreateBeerParams };

  private readonly beerSvc = inject(BeerService);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);

  protected readonly cancel = injectClosePage();
  protected readonly beerRules = loader(
    () => this.beerSvc.getBeerRules(),
    error => this.qv.logError(error),
  );

  constructor() {
    trackPageViews('CreateBeerGuidelinesPage');
  }

  ngOnInit(): void {
    void this.beerRules.load();
  }

  protected agree(): void {
    void this.stack.push('CreateBeerPage', this.params?.createBeerOptions);
  }

  protected visitBeerNamingStandards(): void {
    void this.qv.visitURL(`${buildSettings.helpSite}/kb/beer-guidelines/beer-naming-standards`);
  }
}
