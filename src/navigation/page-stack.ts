import {
  AfterViewInit,
  CUSTOM_ELEMENTS_SCHEMA,
  Component,
  DestroyRef,
  ElementRef,
  InjectionToken,
  Injector,
  Input,
  NgZone,
  Type,
  inject,
  viewChild,
} from '@angular/core';
import type { Components } from '@ionic/core';
import { defineCustomElement as defineNav } from '@ionic/core/components/ion-nav.js';
import { Platform } from '../platform/platform';
import { PageDelegate } from './page-delegate';
import { headingOf } from './page-focus';
import { PageLoader } from './page-loader';
import { PageName, ParamsOf } from './page-types';
import { Stacks } from './stacks';
import { transitionOfTap } from './transitions';

export interface StackRoot {
  /** A page's name, or the class of a page that is in the initial bundle. */
  page: PageName | Type<unknown>;
  params?: unknown;
}

/** The modal around a stack. */
export const MODAL = new InjectionToken<{ modal: HTMLIonModalElement }>('modal');

defineNav();

/** A stack of pages. A page, or any component inside it, injects `PageStack` to get the stack it is on. */
@Component({ selector: 'qv-page-stack', schemas: [CUSTOM_ELEMENTS_SCHEMA], template: '<ion-nav #nav></ion-nav>' })
export class PageStack implements AfterViewInit {
  @Input() root?: StackRoot;

  private readonly navRef = viewChild.required('nav', { read: ElementRef<Components.IonNav & HTMLElement> });
  private readonly loader = inject(PageLoader);
  private readonly stacks = inject(Stacks);
  private readonly holder = inject(MODAL, { optional: true });
  private readonly platform = inject(Platform);
  private readonly zone = inject(NgZone);
  private readonly delegate = new PageDelegate(inject(Injector));
  /** True while a page is being pushed. Ionic creates the page before it adds it to the stack. */
  opening = false;
  /** Resolves when the latest push has ended. A page that opens another without a tap waits for it, as its own push may be running. */
  opened = Promise.resolve();

  /** Ends with the latest removal. Until then Ionic counts the leaving pages, so the next one would take away the last page. */
  private removed = Promise.resolve();
  private markReady!: (isShown: boolean) => void;

  /** Resolves when the first page has been shown, or with false when its code could not be fetched. */
  readonly ready = new Promise<boolean>(done => (this.markReady = done));

  constructor() {
    if (this.holder) {
      this.stacks.modals.push(this);
      inject(DestroyRef).onDestroy(() => (this.stacks.modals = this.stacks.modals.filter(stack => stack !== this)));
    }
  }

  ngAfterViewInit(): void {
    this.nav.delegate = this.delegate;
    const settle = async () => {
      const top = (await this.nav.getActive())?.element;
      this.delegate.settle(top);
      if (top) this.nameModal(top);
    };
    this.zone.runOutsideAngular(() => this.nav.addEventListener('ionNavDidChange', event => event.target === this.nav && void settle()));
    if (this.root) void this.show(this.root);
  }

  get hidesTabBar(): boolean {
    return !!this.delegate.top?.hidesTabBar;
  }

  /**
   * Opens a page on top. Does nothing for a second tap while one is being opened, and for a page without parameters that is on top
   * already: an alert or a link may lead to where the user is.
   */
  push<N extends PageName>(name: N, ...[params]: ParamsOf<N>): Promise<boolean> {
    const options = transitionOfTap();
    return this.open(name, async page => {
      // Until a page has left, Ionic takes it for the one on top.
      await this.removed;
      if (!params && (await this.nav.getActive())?.component === page) return false;
      // Outside the zone, or each of Ionic's animation steps would trigger change detection.
      return this.zone.runOutsideAngular(() => this.nav.push(page, { params }, options));
    });
  }

  /** Makes a page the only one of the stack. Returns false when its code could not be fetched, after telling the user. */
  setRoot<N extends PageName>(name: N, ...[params]: ParamsOf<N>): Promise<boolean> {
    return this.show({ page: name, params });
  }

  async show(root: StackRoot): Promise<boolean> {
    const page = typeof root.page === 'string' ? await this.loader.loadOrReport(root.page) : root.page;
    if (page) await this.nav.setRoot(page, { params: root.params }, { animated: false });
    this.markReady(!!page);
    return !!page;
  }

  pop(): Promise<void> {
    return this.takeOut(async () => (await this.canGoBack()) && this.nav.pop({ deepWait: false }));
  }

  /** Goes back one page, unless the top page refuses. */
  async leave(): Promise<void> {
    const top = await this.nav.getActive();
    if ((await this.delegate.page(top?.element)?.mayClose?.()) ?? true) await this.pop();
  }

  popToRoot(animated = true): Promise<void> {
    return this.takeOut(async () => (await this.canGoBack()) && this.nav.popToRoot({ animated }));
  }

  /** Takes one page out, wherever it stands. Pages call it through `injectClosePage`. */
  remove(page: HTMLElement): Promise<void> {
    return this.takeOut(async () => {
      const pages = await this.pages();
      const index = pages.indexOf(page);
      if (index < 0) return;
      if (pages.length === 1) await this.closeModal();
      else await this.nav.removeIndex(index, 1, { deepWait: false });
    });
  }

  canGoBack(): Promise<boolean> {
    return this.nav.canGoBack();
  }

  /** Lets the top page handle "back" itself, e.g. by closing its search. Returns false when it does not. */
  async stepBack(by: 'back' | 'tab'): Promise<boolean> {
    const top = await this.nav.getActive();
    return this.delegate.page(top?.element)?.stepBack?.(by) ?? false;
  }

  /** Turns the iOS swipe-back gesture on or off. */
  allowSwipeBack(isAllowed: boolean): void {
    this.nav.swipeGesture = isAllowed && this.platform.isIos;
  }

  /** Closes the modal that holds this stack, from any depth. To return a result, use `injectCloseModal`. */
  async closeModal(): Promise<void> {
    await this.holder?.modal.dismiss(undefined, 'done');
  }

  /** Closes a full-screen viewer, and leaves pages open: a form must not open above a viewer, which would stay when the form has gone. */
  async leaveViewer(): Promise<void> {}

  /** Asks the pages, from the top one down, whether the modal may close. */
  async mayClose(): Promise<boolean> {
    for (const page of (await this.pages()).reverse()) if (!((await this.delegate.page(page)?.mayClose?.()) ?? true)) return false;
    return true;
  }

  /** Back inside a modal: pops a page or, on the first page, closes the modal if that page allows it. */
  async back(): Promise<void> {
    if (await this.canGoBack()) await this.leave();
    else if (await this.mayClose()) await this.holder?.modal.dismiss(undefined, 'back');
  }

  /** For the tabs: sends the top page its leave events when the stack is hidden, and its enter events when it is shown again. */
  async setVisible(isVisible: boolean): Promise<void> {
    this.delegate.settle((await this.nav.getActive())?.element, isVisible);
  }

  async scrollToTop(): Promise<void> {
    const content = (await this.nav.getActive())?.element?.querySelector<Components.IonContent & HTMLElement>('ion-content');
    // A page that has only just been opened cannot scroll yet.
    if (await content?.getScrollElement()) await content!.scrollToTop(300);
  }

  private get nav(): Components.IonNav & HTMLElement {
    return this.navRef().nativeElement;
  }

  /** All pages, the first one first. */
  private async pages(): Promise<(HTMLElement | undefined)[]> {
    const length = await this.nav.getLength();
    return Promise.all(Array.from({ length }, async (_, index) => (await this.nav.getByIndex(index))?.element));
  }

  /** A modal is named by the heading of its top page. Ionic takes a label only before the page exists. */
  private nameModal(top: Element): void {
    const dialog = this.holder?.modal.shadowRoot?.querySelector('[role=dialog]');
    dialog?.setAttribute('aria-label', headingOf(top)?.textContent?.trim() ?? '');
  }

  private takeOut(work: () => Promise<unknown>): Promise<void> {
    const done = this.removed.then(async () => void (await work()));
    this.removed = done.catch(() => undefined);
    return done;
  }

  private async open(name: PageName, show: (page: Type<unknown>) => Promise<boolean>): Promise<boolean> {
    if (this.opening) return false;
    this.opening = true;
    let markOpened!: () => void;
    this.opened = new Promise(done => (markOpened = done));
    try {
      const page = await this.loader.loadOrReport(name);
      return !!page && (await show(page));
    } finally {
      this.opening = false;
      markOpened();
    }
  }
}
