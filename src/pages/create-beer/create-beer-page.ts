import { Component, Input, OnInit, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { CreateBeerParams } from '../../components/catalogue/create-beer-params';
import { NamingRules } from '../../components/catalogue/naming-rules';
import { FormField } from '../../components/controls/form-field';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { MoreArrow } from '../../components/rows/more-arrow';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { withLatinDigits } from '../../components/text/latin-digits';
import { shorten } from '../../components/text/shorten';
import { Alerts } from '../../core/api/alerts';
import { ApiService } from '../../core/api/api-service';
import { buildSettings } from '../../core/build-settings';
import { BeerService, NewBeer } from '../../core/data/beer-service';
import { loader } from '../../core/lists/loader';
import { trackCreationAndViews } from '../../core/phone/page-views';
import { Beer, Brewery } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { SettingsService } from '../../core/settings/settings-service';
import { injectCloseModal } from '../../navigation/close-modal';
import { injectClosePage } from '../../navigation/close-page';
import { Overlays } from '../../navigation/overlays';
import { MODAL, PageStack } from '../../navigation/page-stack';
import { PageHooks } from '../../navigation/page-types';

const HELP = {
  abv: `ABV stands for Alcohol By Volume. This is usually represented in a decimal format, such as 10.6.  You don't need to include the "%" sign.`,
  ibu: "IBU stands for International Bittering Unit, and is usually between 0 and 1000.  Beers that have more hops tend to have a higher IBU. This field is optional, so you can leave it blank if you don't know",
};

/** Many keyboards offer a decimal comma. */
const withPoint = (amount: string | undefined) => amount?.replace(',', '.');

/** Adds a beer to the catalogue. Returns the new beer, or an existing one that the user took in its place. */
@Component({
  selector: 'page-create-beer',
  imports: [PAGE_FRAME, CenteredSpinner, FormField, FormsModule, IonButton, IonButtons, IonFooter, MoreArrow, NamingRules, QvCard],
  templateUrl: './create-beer-page.html',
  styleUrl: './create-beer-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CreateBeerPage implements OnInit, PageHooks {
  @Input() params?: CreateBeerParams;
  readonly closeModal = injectCloseModal<Beer>();

  private readonly alerts = inject(Alerts);
  private readonly beerSvc = inject(BeerService);
  private readonly closePage = injectClosePage();
  private readonly isInModal = !!inject(MODAL, { optional: true });
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly searchSvc = inject(SearchService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);
  private readonly content = viewChild.required(IonContent);

  protected readonly maxDescriptionLength = 750;
  protected readonly beerData: Partial<NewBeer> = {};
  protected brewery?: Brewery;
  protected selectedStyleName?: string;
  protected showRules = false;
  protected readonly beerRules = loader(
    () => this.beerSvc.getBeerRules(),
    error => this.qv.logError(error),
  );
  private readonly styles = loader(() => this.beerSvc.styles(), 'Could not load beer styles');
  private isAdding = false;

  constructor() {
    trackCreationAndViews('CreateBeerPage');
  }

  ngOnInit(): void {
    this.beerData.beer_name = this.params?.options?.beerName;
    this.showRules = !!this.params?.showRules;
    if (this.showRules) void this.beerRules.load();
    void this.styles.load();
  }

  /** A swipe back cannot ask before it discards the form. */
  ionViewDidEnter(): void {
    this.stack.allowSwipeBack(false);
  }

  ionViewWillLeave(): void {
    this.stack.allowSwipeBack(true);
  }

  async mayClose(): Promise<boolean> {
    return !this.isEdited || this.alerts.confirmDiscard('Discard Beer', 'You will lose what you have entered for this beer. Are you sure?');
  }

  /** Back asks `mayClose` by itself, but a tap on the page's own tab does not. */
  stepBack(): boolean {
    if (this.isEdited) void this.mayClose().then(may => (may ? this.close() : undefined));
    return this.isEdited;
  }

  protected isFormValid(): boolean {
    return !!(this.beerData.brewery_id && this.beerData.beer_name && this.beerData.beer_type);
  }

  protected confirmRules(): void {
    this.settingsSvc.local(this.settingsSvc.BEER_RULES_DISPLAYED, false).catch(error => this.qv.logError(error));
    this.showRules = false;
    void this.content().scrollToTop();
  }

  protected visitBeerNamingStandards(): void {
    void this.qv.visitURL(`${buildSettings.shortLinks}/beer_guidelines_app`);
  }

  protected viewTooltip(topic: keyof typeof HELP, event: Event): void {
    void this.overlays.unlessOpen(topic, () => this.overlays.popover('TooltipPage', event, { text: HELP[topic] }));
  }

  protected viewBrewerySearch(): void {
    void this.stack.push('BrewerySearchPage', {
      onBrewerySelected: brewery => {
        this.brewery = brewery;
        this.beerData.brewery_id = brewery.brewery_id;
      },
    });
  }

  protected async selectStyle(): Promise<void> {
    // Without styles the form could never be completed, so they are requested again.
    if (!this.styles.value && !(await this.qv.attempt(this.styles.reload))) return;
    await this.stack.push('StylePickerPage', {
      styles: this.styles.value,
      onStyleSelected: style => {
        this.selectedStyleName = style.type_name;
        this.beerData.beer_type = style.type_id;
      },
    });
  }

  protected onDescriptionInput(field: HTMLTextAreaElement): void {
    const text = shorten(field.value, this.maxDescriptionLength);
    if (text !== field.value) field.value = text;
    this.beerData.beer_description = text;
  }

  /** Drops what is no part of a number. A field of type "number" would drop a decimal comma too, and digits other than Latin ones. */
  protected onNumberInput(field: HTMLInputElement): string {
    const text = withLatinDigits(field.value);
    const [number] = /^\d*[.,]?\d*/.exec(text.replace(/[^\d.,]/g, ''))!;
    if (number !== text) field.value = number;
    return number;
  }

  protected async addBeer(): Promise<void> {
    if (this.isAdding) return;
    this.isAdding = true;
    try {
      const data = this.beerData as NewBeer;
      const amounts = { beer_abv: withPoint(data.beer_abv), beer_ibu: withPoint(data.beer_ibu) };
      const beer = await this.findOrCreate({ ...data, ...amounts, bypassError: true });
      if (beer) await this.close(beer);
    } finally {
      this.isAdding = false;
    }
  }

  /** Outside a modal there is no opener to show the beer. */
  protected async close(beer?: Beer): Promise<void> {
    if (this.isInModal) return this.closeModal(beer);
    await this.closePage();
    if (beer) await this.stack.push('BeerPage', { beer: { bid: beer.bid } });
  }

  private get isEdited(): boolean {
    const { beer_name, ...others } = this.beerData;
    return (!!beer_name && beer_name !== this.params?.options?.beerName) || Object.values(others).some(Boolean);
  }

  /** Offers the brewery's beers with a like name first. Resolves with undefined after a failure or "Cancel". */
  private async findOrCreate(beer: NewBeer): Promise<Beer | undefined> {
    const failure = 'Could not add beer';
    const createBeer = () => this.beerSvc.add(beer);
    const found = await this.qv.attempt(async () => {
      const candidates = await this.searchSvc.algoliaSearchBeerBrewery(beer.beer_name, beer.brewery_id);
      return candidates.length ? candidates : createBeer();
    }, failure);
    if (!Array.isArray(found)) return found;
    const choice = await this.overlays.modal('CreateBeerCheckPage', { beers: found });
    return choice === true ? this.qv.attempt(createBeer, failure) : choice;
  }
}
