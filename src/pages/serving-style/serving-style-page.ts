import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { LoadFailure } from '../../components/state/load-failure';
import { Skeleton } from '../../components/state/skeleton';
import { Tappable } from '../../components/controls/tappable';
import { ApiService } from '../../core/api/api-service';
import { CheckinService } from '../../core/data/checkin-service';
import { ListLoader } from '../../core/lists/paged-list';
import { Id, ServingType } from '../../core/records';
import { BackButton } from '../../navigation/back-buttons';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Icon } from '../../theme/icon';

/** How a beer was served, one to choose. */
@Component({
  selector: 'page-serving-style',
  imports: [
    BackButton,
    CenteredSpinner,
    Icon,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    IonTitle,
    IonToolbar,
    LoadFailure,
    Skeleton,
    Tappable,
  ],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Serving Styles</ion-title>
        @if (params.editCheckin) {
          <ion-buttons slot="end"><ion-button (click)="select()">Remove</ion-button></ion-buttons>
        }
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      @if (types.loading) {
        <centered-spinner />
        <qv-skeleton />
      } @else if (!types.list) {
        <load-failure (retry)="load()" />
      }
      @for (type of types.list; track type.container_id) {
        <div qvTap class="row" role="button" tabindex="0" (click)="select(type)">
          <img class="i" [src]="type.container_image_url" alt="" />
          <span class="t name">{{ type.container_name }}</span>
          @if (params.editCheckin) {
            @if (isSelected(type)) {
              <qv-icon class="i" name="check" label="selected" />
            }
          } @else if (type.container_description) {
            <button type="button" class="ib" [attr.aria-label]="'about ' + type.container_name" (click)="viewDescription($event, type)">
              <qv-icon class="i" name="help" />
            </button>
          }
        </div>
      }
    </ion-content>
  `,
})
export class ServingStylePage implements OnInit {
  @Input() params!: {
    /** Gets nothing when the present choice is to be removed. */
    onServingTypeSelected: (type?: ServingType) => void;
    servingTypes?: ServingType[];
    /** There is a choice that can be removed. */
    editCheckin?: boolean;
    selectedContainerId?: Id;
  };

  private readonly checkinSvc = inject(CheckinService);
  private readonly overlays = inject(Overlays);
  private readonly qv = inject(ApiService);
  private readonly stack = inject(PageStack);

  protected readonly types = new ListLoader<ServingType[]>();

  ngOnInit(): void {
    this.types.list = this.params.servingTypes;
    if (!this.types.list) void this.load();
  }

  ionViewDidEnter(): void {
    this.qv.trackPage('ServingStylePage');
  }

  /** Some records carry the id as text. */
  protected isSelected({ container_id }: ServingType): boolean {
    return String(container_id) === String(this.params.selectedContainerId);
  }

  protected select(type?: ServingType): void {
    this.params.onServingTypeSelected(type);
    void this.stack.pop();
  }

  protected viewDescription(event: Event, { container_description: text = '' }: ServingType): void {
    event.stopPropagation();
    void this.overlays.popover('TooltipPage', event, { text });
  }

  protected async load(): Promise<void> {
    await this.types.load(() => this.checkinSvc.servingTypes()).catch(e => this.qv.handleError(e, 'Could not load serving types'));
  }
}
