import { Injectable, inject } from '@angular/core';
import type { AlertInput, ModalOptions, ToastOptions } from '@ionic/angular';
import { OverlayControllers } from './ionic';
import { LoadingOverlay } from './loading-overlay';
import { ModalRootPage } from './modal-root-page';
import { PageLoader } from './page-loader';
import { PageName, PageResult, ParamsOf } from './page-types';
import { Stacks } from './stacks';

export interface Choice<V> {
  text: string;
  /** The overlay's result when this is chosen. A choice without a value acts as "Cancel". */
  value?: V;
  /** Shown in red. */
  destructive?: boolean;
  /** In a sheet: the current choice, which carries a check mark. */
  checked?: boolean;
  /** In a sheet, in place of `value`: runs on a tap, and the sheet stays open. */
  inPlace?: () => unknown;
}

export interface AlertRequest<V> {
  header?: string;
  subHeader?: string;
  /** Shown as plain text, never as HTML. */
  message?: string;
  /** Shown below the message, for content that plain text cannot express, such as links. */
  detail?: HTMLElement;
  inputs?: AlertInput[];
  choices: Choice<V>[];
  /** False: a tap on the backdrop does not close the alert. */
  backdropDismiss?: boolean;
}

export interface AlertResult<V> {
  value: V;
  /** The values of the inputs by name, or the selected value of a radio list. */
  inputs: unknown;
}

interface Overlay {
  present(): Promise<void>;
  dismiss(data?: unknown, role?: string): Promise<boolean>;
  onWillDismiss(): Promise<unknown>;
  onDidDismiss(): Promise<{ data?: unknown; role?: string }>;
}

type ModalStyle = Pick<ModalOptions, 'cssClass' | 'breakpoints' | 'initialBreakpoint' | 'backdropDismiss' | 'handle'> & {
  /** Called when the modal has finished opening. */
  whenShown?: () => void;
};

/** Opens alerts, sheets, modals, popovers and toasts, and tracks which are open. Results resolve after the overlay has closed. */
@Injectable({ providedIn: 'root' })
export class Overlays {
  readonly loading = inject(LoadingOverlay);

  private readonly controllers = inject(OverlayControllers);
  private readonly loader = inject(PageLoader);
  private readonly stacks = inject(Stacks);
  private open: { overlay: Overlay; isModal: boolean; isLeaving: boolean }[] = [];
  /** The page whose modal is still opening. Until it is open, a second tap neither opens another nor closes it. */
  private arriving?: PageName;
  private readonly openQuestions = new Set<string>();

  /** Opens an overlay, unless one with the same text is open or opening: a double tap would ask twice. */
  async unlessOpen<R>(text: string, open: () => Promise<R>): Promise<R | undefined> {
    if (this.openQuestions.has(text)) return undefined;
    this.openQuestions.add(text);
    return open().finally(() => this.openQuestions.delete(text));
  }

  /** Resolves with undefined when the alert is dismissed without a choice. */
  async alert<V>(request: AlertRequest<V>): Promise<AlertResult<V> | undefined> {
    const { choices, detail, ...options } = request;
    // A question cannot be answered in a notice.
    const controllers = await this.controllers.loadOrReport(choices.length > 1 ? undefined : options.message);
    if (!controllers) return undefined;
    const alert = await controllers.alerts.create({
      ...options,
      htmlAttributes: options.header || options.subHeader ? undefined : { 'aria-label': options.message },
      message: options.message ?? (detail ? ' ' : undefined),
      buttons: choices.map((choice, index) => ({
        text: choice.text,
        role: choice.value === undefined ? 'cancel' : `choice-${index}`,
        cssClass: choice.destructive ? 'destructive' : undefined,
      })),
    });
    if (detail) alert.querySelector('.alert-message')?.append(detail);
    const { role, data } = await this.show(alert);
    const chosen = choices.find((_, index) => role === `choice-${index}`);
    return chosen && { value: chosen.value as V, inputs: (data as { values?: unknown })?.values };
  }

  /** An action sheet. A "Cancel" is added by the caller, as a choice without a value. */
  sheet<V>(header: string, choices: Choice<V>[]): Promise<V | undefined> {
    return this.unlessOpen(header, () => this.showSheet(header, choices));
  }

  /** Opens a page in a modal with a stack of its own. Resolves with what the page passed to its `closeModal`. */
  async modal<N extends PageName>(name: N, ...[params, style]: [...ParamsOf<N>, style?: ModalStyle]): Promise<PageResult<N> | undefined> {
    const { whenShown, backdropDismiss = true, ...options }: ModalStyle = (style as ModalStyle | undefined) ?? {};
    if (this.arriving === name) return undefined;
    this.arriving = name;
    try {
      // Without the page's code an empty modal would open.
      if (!(await this.loader.loadOrReport(name))) return undefined;
      const controllers = await this.controllers.loadOrReport();
      if (!controllers) return undefined;
      const modal = await controllers.modals.create({
        ...options,
        backdropDismiss: false,
        component: ModalRootPage,
        componentProps: { params: { rootPage: name, params } },
        canDismiss: async (_data, role) => role === 'done' || role === 'back' || ((await this.stacks.modals.at(-1)?.mayClose()) ?? true),
      });
      const { role, data } = await this.show(modal, true, () => {
        this.arriving = undefined;
        modal.backdropDismiss = backdropDismiss;
        whenShown?.();
      });
      return role === 'done' ? (data as PageResult<N>) : undefined;
    } finally {
      if (this.arriving === name) this.arriving = undefined;
    }
  }

  /** Opens a small page beside the control that was tapped. */
  async popover<N extends PageName>(name: N, event: Event, ...[params]: ParamsOf<N>): Promise<unknown> {
    const component = await this.loader.loadOrReport(name);
    if (!component) return undefined;
    const controllers = await this.controllers.loadOrReport();
    if (!controllers) return undefined;
    const popover = await controllers.popovers.create({
      component,
      componentProps: { params },
      event,
      arrow: false,
      htmlAttributes: { role: 'dialog', 'aria-label': 'Help' },
    });
    return (await this.show(popover)).data;
  }

  /** Resolves when the toast is gone, with the role of the button that was tapped. */
  async toast({ leavesWithPage, ...options }: ToastOptions & { message?: string; leavesWithPage?: boolean }): Promise<string | undefined> {
    // It covers neither the page's own bar, such as the comment box, nor the tab bar.
    const bars = [...document.querySelectorAll<HTMLElement>('ion-footer, .tab-bar')];
    const positionAnchor = options.position === 'bottom' ? bars.find(bar => bar.offsetHeight) : undefined;
    const controllers = await this.controllers.loadOrReport(options.message);
    if (!controllers) return undefined;
    const toast = await controllers.toasts.create({ positionAnchor, ...options });
    await toast.present();
    const leave = () => void toast.dismiss();
    if (leavesWithPage) document.addEventListener('ionNavWillChange', leave, true);
    const { role } = await toast.onDidDismiss();
    document.removeEventListener('ionNavWillChange', leave, true);
    return role;
  }

  /** Closes the topmost alert, sheet, popover or modal. Returns false when the modal's page refuses. */
  async closeTop(): Promise<boolean> {
    const top = this.open.at(-1);
    if (top?.isModal && !((await this.stacks.modals.at(-1)?.mayClose()) ?? true)) return false;
    await top?.overlay.dismiss(undefined, 'back');
    return true;
  }

  /** Closes all modals without asking their pages. Other overlays stay open. */
  async closeModals(): Promise<void> {
    for (const { overlay, isModal } of [...this.open].reverse()) if (isModal) await overlay.dismiss(undefined, 'back');
  }

  /** Handles the back button for pages and overlays. Returns false when there was nothing to close. */
  async back(): Promise<boolean> {
    const top = this.open.at(-1);
    if (this.loading.isOn || top?.isLeaving) return true;
    if (top?.isModal) await this.stacks.modals.at(-1)?.back();
    else if (top) await top.overlay.dismiss(undefined, 'back');
    else if (await this.stacks.main?.stepBack('back')) return true;
    else if (await this.stacks.main?.canGoBack()) await this.stacks.main?.leave();
    else return false;
    return true;
  }

  private async showSheet<V>(header: string, choices: Choice<V>[]): Promise<V | undefined> {
    const controllers = await this.controllers.loadOrReport();
    if (!controllers) return undefined;
    const sheet = await controllers.sheets.create({
      header: header || undefined,
      buttons: choices.map((choice, index) => ({
        text: choice.text,
        role: choice.value === undefined && !choice.inPlace ? 'cancel' : choice.destructive ? 'destructive' : undefined,
        handler: () => {
          choice.inPlace?.();
          return !choice.inPlace;
        },
        htmlAttributes: choice.checked ? { 'aria-current': 'true' } : undefined,
        data: index,
      })),
    });
    const { role, data } = await this.show(sheet);
    return role === 'cancel' || role === 'backdrop' || typeof data !== 'number' ? undefined : choices[data]?.value;
  }

  private async show(overlay: Overlay, isModal = false, whenShown?: () => void): Promise<{ data?: unknown; role?: string }> {
    const entry = { overlay, isModal, isLeaving: false };
    this.open.push(entry);
    void overlay.onWillDismiss().then(() => (entry.isLeaving = true));
    try {
      await overlay.present();
      whenShown?.();
      return await overlay.onDidDismiss();
    } finally {
      this.open = this.open.filter(other => other !== entry);
    }
  }
}
