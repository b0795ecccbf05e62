import { Component, ViewEncapsulation, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { injectCloseModal } from '../../navigation/close-modal';
import { whileAlive } from '../../navigation/page-lifecycle';

/** Asks the user to hold an Android phone near an NFC tag, and opens what the tag points to. iOS has a prompt of its own. */
@Component({
  selector: 'page-nfc-scan-ready',
  template: `
    <h1>Ready To Scan</h1>
    <img src="assets/icons/nfc.svg" width="150" height="110" alt="" />
    <p>Hold your phone near the tag</p>
    <button type="button" class="btn text" (click)="close()">Cancel</button>
  `,
  styleUrl: './nfc-scan-ready-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class NFCScanReadyPage {
  readonly closeModal = injectCloseModal();
  private readonly qv = inject(ApiService);
  private isClosing = false;

  constructor() {
    whileAlive('nfc:close', ({ nfcData }) => this.close(nfcData));
  }

  protected async close(nfcData?: string): Promise<void> {
    if (this.isClosing) return;
    this.isClosing = true;
    await this.closeModal();
    if (nfcData) await this.qv.handleNfcData(nfcData);
  }
}
