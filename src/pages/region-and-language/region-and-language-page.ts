/*
 * Shows the date, distance and time preferences and stores them together when the button is
 * tapped. The constructor starts reading the current values into a shared preferences object,
 * which the rows edit with saving at once turned off, so edits reach storage only through the save
 * method. What follows a save depends on the opener: with a callback emitter the page reports back
 * and closes, without one it stays open.
 */
import { Component, EventEmitter, Input, inject } from '@angular/core';
import { FormatRows, formatPreferences } from '../../components/settings/format-rows';
import { SETTINGS_PAGE } from '../../components/settings/settings-page';
import { ApiService } from '../../core/api/api-service';
import { trackPageViews } from '../../core/phone/page-views';
import { injectClosePage } from '../../navigation/close-page';
import { EventBus } from '../../navigation/events';

/** How dates, distances and times are written. Nothing is stored before "Save Changes". */
@Component({
  selector: 'page-region-and-language',
  imports: [SETTINGS_PAGE, FormatRows],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Localization</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="one-list">
      <settings-section>
        <format-rows [prefs]="prefs" [savesAtOnce]="false" />
        <div class="cardpad"><button type="button" class="btn main" (click)="save()">Save Changes</button></div>
      </settings-section>
    </ion-content>
  `,
})
export class RegionAndLanguagePage {
  /** With `onSave` the page closes after saving. */
  @Input() params: { onSave?: EventEmitter<void> } | undefined;

  private readonly closePage = injectClosePage();
  private readonly events = inject(EventBus);
  private readonly qv = inject(ApiService);

  protected readonly prefs = formatPreferences();

  constructor() {
    trackPageViews('RegionAndLanguagePage');
    // Not awaited, so the page opens before the stored values have been read.
    void this.prefs.read();
  }

  protected async save(): Promise<void> {
    try {
      await this.prefs.storeAll();
    } catch (error) {
      // A failed store ends here: the page stays open, nothing is emitted and no event is
      // published.
      return this.qv.logError(error);
    }
    if (!this.params?.onSave) return;
    this.params.onSave.emit();
    // Awaited, so that 'account:saved' is published after the close has finished and not while
    // this page is still on its way out.
    await this.closePage();
    this.events.publish('account:saved');
  }
}
