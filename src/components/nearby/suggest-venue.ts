/*
 * Shows a card with two buttons and leaves the consequences to its parent. The wide button only
 * emits `suggest`; the close button emits `dismissed` and then stores false under the banner's
 * setting. Nothing here hides the card, so it stays on screen until the parent reacts.
 */
import { Component, EventEmitter, Output, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { SettingsService } from '../../core/settings/settings-service';
import { Icon } from '../../theme/icon';

/** The banner that invites the user to suggest a venue. Closing it turns its setting off for good. */
@Component({
  selector: 'suggest-venue',
  imports: [Icon],
  host: { class: 'card' },
  styles: `
    :host {
      display: flex;
      align-items: center;
      padding-right: var(--qv-space-4);
      background: var(--qv-gold-wash);
    }
  `,
  template: `
    <button type="button" class="notice tap" (click)="suggest.emit()">
      <span class="t"><span class="lab">DON'T SEE YOUR FAVORITE PLACE?</span><span class="s2">Tap here to suggest a venue.</span></span>
    </button>
    <button type="button" class="ib" aria-label="Close" (click)="closeSuggestVenue()"><qv-icon name="close" /></button>
  `,
})
export class SuggestVenue {
  @Output() readonly suggest = new EventEmitter<void>();
  @Output() readonly dismissed = new EventEmitter<void>();

  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  protected async closeSuggestVenue(): Promise<void> {
    this.dismissed.emit();
    // The parent has already been told by now, so a slow write does not hold it up. A failed one
    // is only logged.
    await this.settingsSvc.local(this.settingsSvc.SUGGEST_VERIFIED_VENUE, false).catch(error => this.qv.logError(error));
  }
}
