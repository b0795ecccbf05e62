import { Injectable, inject } from '@angular/core';
import { Choice, Overlays } from '../../navigation/overlays';
import { Typing } from '../../platform/typing';
import { buildSettings } from '../build-settings';
import { LinkInterceptorService } from '../links/link-interceptor-service';
import { safeMarkup } from '../links/safe-markup';

/** The hint below an error message: where to find help, or that the service is down. */
export type Hint = 'help' | 'outage' | '';

export const DEFAULT_MESSAGE = 'Oh no! Something has gone wrong. Please try again.';

/**
 * Simple alerts. Each resolves when it is dismissed. One that only tells something would take the field from whoever is typing, who sees
 * a notice instead.
 */
@Injectable({ providedIn: 'root' })
export class Alerts {
  private readonly overlays = inject(Overlays);
  private readonly linkInterceptorSvc = inject(LinkInterceptorService);
  private readonly typing = inject(Typing);

  async inform(header: string, message: string, button = 'OK'): Promise<void> {
    if (this.typing.isOn) return this.notice(message);
    await this.overlays.alert({ header, message, choices: [{ text: button }] });
  }

  /** Resolves with true only when the confirming button was pressed. */
  async confirm(header: string, message: string, yes: Choice<true>, no: string): Promise<boolean> {
    return !!(await this.overlays.unlessOpen(message, () => this.overlays.alert({ header, message, choices: [{ text: no }, yes] })));
  }

  /** Asks before a form is left with what was entered. */
  confirmDiscard(header: string, message: string): Promise<boolean> {
    return this.confirm(header, message, { text: 'Discard', value: true, destructive: true }, 'Cancel');
  }

  async error(header: string, message: string, hint: Hint): Promise<void> {
    const text = document.createElement('span');
    text.textContent = message;
    await this.showError(header, text, hint);
  }

  /** Shows an error message from the server, which may contain HTML. */
  async serverError(words: string, hint: Hint): Promise<void> {
    const text = document.createElement('span');
    text.append(...safeMarkup(words));
    await this.showError('Error', text, hint);
  }

  /** One at a time, since each letter of a search may fail. Below the header it leaves the search box in sight. */
  async notice(message: string): Promise<void> {
    await this.overlays.unlessOpen('notice', () =>
      this.overlays.toast({
        message,
        position: 'top',
        positionAnchor: document.activeElement?.closest<HTMLElement>('ion-header') ?? undefined,
        duration: 7000,
        cssClass: 'error-qv-warning',
        buttons: ['Close'],
      }),
    );
  }

  private async showError(header: string, text: HTMLElement, hint: Hint): Promise<void> {
    if (this.typing.isOn) return this.notice(text.textContent);
    const detail = document.createElement('div');
    detail.append(text);
    if (hint) detail.append(document.createElement('br'), document.createElement('br'), hintText(hint));
    this.linkInterceptorSvc.intercept(detail, () => void this.overlays.closeTop());
    // Requests that fail together often have the same message.
    await this.overlays.unlessOpen(detail.textContent, () => this.overlays.alert({ header, detail, choices: [{ text: 'OK' }] }));
  }
}

function hintText(hint: 'help' | 'outage'): HTMLElement {
  const { helpSite, statusPage } = buildSettings;
  const text = document.createElement('span');
  text.className = 'error-sub-message';
  if (hint === 'help')
    text.append('Still having problems? Let us know at ', link(helpSite), ' You can also check out our status page at ', link(statusPage));
  else text.append("Check out Quorvel's status page at ", link(statusPage), ' for updates.');
  return text;
}

function link(address: string): HTMLElement {
  const anchor = document.createElement('a');
  anchor.href = address;
  anchor.textContent = anchor.host;
  return anchor;
}
