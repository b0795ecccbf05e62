/*
 * Lists serving styles and hands the tapped one to a callback from the opener, then leaves the
 * page. The list comes either from the opener or from the check-in service, and both end up in the
 * same loader, which the template reads. In edit mode the rows mark the current choice and a
 * Remove button appears; otherwise rows with a description get a help button that shows it in a
 * popover.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { CheckinService } from '../../core/data/checkin-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import { Id, ServingType } from '../../core/records';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';

/** Picks the serving style. */
@Component({
  selector: 'page-serving-style',
  imports: [PAGE_FRAME, IonButton, IonButtons, Tappable],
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
      <qv-loaded [of]="types" skeleton="lines">
        @for (type of types.value; track type.container_id) {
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
        }</qv-loaded
    ></ion-content>
  `,
})
export class ServingStylePage implements OnInit {
  @Input() params!: {
    /** Called without an argument to remove the current choice. */
    onServingTypeSelected: (type?: ServingType) => void;
    /**
     * A list given here is shown as it is and saves the request, even if it is empty, since an
     * empty array is truthy.
     */
    servingTypes?: ServingType[];
    /** There is a choice that can be removed. */
    editCheckin?: boolean;
    /**
     * Only looked at when editCheckin is set, because the check mark sits in that branch of the
     * template.
     */
    selectedContainerId?: Id;
  };

  private readonly checkinSvc = inject(CheckinService);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);

  protected readonly types = loader(() => this.checkinSvc.servingTypes(), 'Could not load serving types');

  constructor() {
    trackPageViews('ServingStylePage');
  }

  ngOnInit(): void {
    // The input is set by the time ngOnInit runs but not yet in the constructor, so the choice
    // between the given list and a load is made here.
    if (this.params.servingTypes) this.types.set(this.params.servingTypes);
    else void this.types.load();
  }

  /** Some records carry the id as text. */
  protected isSelected({ container_id }: ServingType): boolean {
    // Comparing as text makes 3 and '3' equal, which a plain === would not. With no selected id
    // the right side is 'undefined', which matches no row that has a real id.
    return String(container_id) === String(this.params.selectedContainerId);
  }

  protected select(type?: ServingType): void {
    // The Remove button calls this without a type, so the callback gets undefined and the opener
    // can tell removal from a choice. The callback runs before the page is popped.
    this.params.onServingTypeSelected(type);
    void this.stack.pop();
  }

  protected viewDescription(event: Event, { container_description: text = '' }: ServingType): void {
    // The help button lies inside the row, whose own click handler selects the type. Without this
    // a tap on help would also choose the style and close the page.
    event.stopPropagation();
    void this.overlays.unlessOpen(text, () => this.overlays.popover('TooltipPage', event, { text }));
  }
}
