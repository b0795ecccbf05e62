import { Component, Input, ViewEncapsulation, inject } from '@angular/core';
import { ServerText } from '../../components/text/server-text';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import { ToastService } from '../../core/phone/toast-service';
import type { AccountMessage } from '../../core/records';
import { FacebookService, connectFailure } from '../../core/sharing/social-connectors';
import { injectCloseModal } from '../../navigation/close-modal';
import { EventBus } from '../../navigation/events';
import { Icon } from '../../theme/icon';

/** A message from the server to this account. Closing with a result says that the page itself tells the server to hide the message. */
@Component({
  selector: 'page-info-popup',
  imports: [Icon, ServerText],
  template: `
    @let payload = params.payload;
    <button type="button" class="ib" aria-label="Close" (click)="close()"><qv-icon name="close" /></button>
    <article tabindex="0">
      @if (payload.header_image) {
        <img class="picture" alt="" [src]="payload.header_image" />
      } @else {
        <qv-icon class="picture" name="info" />
      }
      <h1>{{ payload.header_text || 'Information ' }}</h1>
      <div [serverText]="payload.message"></div>
    </article>
    @if (payload.button_enabled) {
      <footer class="cardpad">
        <button type="button" class="btn main" (click)="initButtonAction()">{{ payload.button_text }}</button>
      </footer>
    }
  `,
  styleUrl: './info-popup-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class InfoPopupPage {
  @Input() params!: { payload: AccountMessage };
  readonly closeModal = injectCloseModal<{ action: true }>();

  private readonly events = inject(EventBus);
  private readonly facebookSvc = inject(FacebookService);
  private readonly qv = inject(ApiService);
  private readonly toastSvc = inject(ToastService);
  private readonly userSvc = inject(UserService);

  private isClosing = false;

  constructor() {
    trackPageViews('InfoPopupPage');
  }

  protected async close(): Promise<void> {
    if (this.isClosing) return;
    this.isClosing = true;
    await this.closeModal({ action: true });
    await this.hideMessage('close');
  }

  protected async initButtonAction(): Promise<void> {
    await this.qv.loading.during(() => this.hideMessage('action'));
    await this.sendButton();
  }

  private async sendButton(): Promise<void> {
    const { message_type: type, external_link } = this.params.payload;
    switch (type) {
      case 'facebook':
        return this.relinkFacebook();
      case 'password':
      case 'username':
      case 'account':
        await this.closeModal({ action: true });
        return this.events.publish('info:popup', { page: type });
      case 'external':
        await this.closeModal({ action: true });
        return this.qv.visitURL(external_link);
    }
  }

  private async relinkFacebook(): Promise<void> {
    try {
      await this.qv.loading.during(() => this.facebookSvc.connect());
    } catch (error) {
      const failure = await this.facebookSvc.logout().then(
        () => error,
        logoutError => logoutError,
      );
      return this.qv.handleError(failure, connectFailure('Facebook'));
    }
    void this.userSvc.refresh();
    await this.closeModal({ action: true });
    this.toastSvc.toast('You have connected your Facebook account.');
  }

  private async hideMessage(reason: 'close' | 'action'): Promise<void> {
    await this.userSvc.hideAccountMessage(this.params.payload.message_id, reason).catch(error => this.qv.logError(error));
  }
}
