/*
 * Takes a name for a group in a small form and hands it on without saving anything itself. Typing
 * fills `name`, and submitting runs createGroup(), which chooses its route by `params.target_id`:
 * with an id it closes the page and announces the name on the event bus, without one it goes on to
 * GroupAddPage. The template makes the same test to choose between a back button and Cancel.
 */
import { Component, Input, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { FormField } from '../../components/controls/form-field';
import { PAGE_FRAME } from '../../components/page-frame';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id } from '../../core/records';
import { injectClosePage } from '../../navigation/close-page';
import { EventBus } from '../../navigation/events';
import { PageStack } from '../../navigation/page-stack';

/** Names a new group. It is created later: by the member picker, or by the profile of the one friend it is for. */
@Component({
  selector: 'page-new-group',
  imports: [PAGE_FRAME, FormField, IonButton, IonButtons],
  styles: '.cardpad { gap: var(--qv-space-16); }',
  template: `
    <ion-header>
      <ion-toolbar>
        @if (params?.target_id) {
          <qv-back-button slot="start" />
        } @else {
          <ion-buttons slot="start"><ion-button (click)="stack.closeModal()">Cancel</ion-button></ion-buttons>
        }
        <ion-title>New Group</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <section class="card">
        <form class="cardpad" (submit)="$event.preventDefault(); createGroup()">
          <p>Have a lot of friends and can’t keep up with everyone? Groups are a private way to keep track of specific friends.</p>
          <p>Next, you’ll choose the friends you want to view and keep tabs on the beers they drink!</p>
          <qv-field label="Group Name">
            <input #field autocapitalize="words" enterkeyhint="next" autocomplete="off" (input)="name = field.value" />
          </qv-field>
          <button type="submit" class="btn main" [disabled]="!name">Create Group</button>
        </form>
      </section>
    </ion-content>
  `,
})
export class NewGroupPage {
  /** With a friend's id the page is pushed by the group picker; without, it is a modal of its own. */
  @Input() params?: { target_id?: Id };

  private readonly events = inject(EventBus);
  private readonly closePage = injectClosePage();
  protected readonly stack = inject(PageStack);

  /**
   * Empty until something is typed, which keeps the submit button disabled.
   */
  protected name = '';

  constructor() {
    trackPageViews('NewGroupPage');
  }

  protected async createGroup(): Promise<void> {
    // Both values are read before the first wait, so what is handed on is what the form held at
    // the moment of submitting.
    const list_name = this.name;
    const target_id = this.params?.target_id;
    if (target_id) {
      // Subscribers hear of the group only once the page has closed; if closing fails, nothing is
      // published.
      await this.closePage();
      this.events.publish('profile:group:new', { list_name, target_id });
    } else {
      // No group exists yet, so the params carry a name and no list_id.
      await this.stack.push('GroupAddPage', { group: { list_name } });
    }
  }
}
