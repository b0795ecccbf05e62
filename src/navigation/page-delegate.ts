import {
  ApplicationRef,
  ChangeDetectorRef,
  ComponentRef,
  EnvironmentInjector,
  Injector,
  NgZone,
  Type,
  createComponent,
} from '@angular/core';
import { PageFocus } from './page-focus';
import { LifecycleEvent, PageLifecycle, lifecycleEvents } from './page-lifecycle';
import { PageHooks } from './page-types';

/** Creates and destroys the pages of one stack, sends them their lifecycle events, and pauses change detection of covered pages. */
export class PageDelegate {
  /** The page on top. During a transition it is the one that enters. */
  top?: PageHooks;

  private readonly pages = new Map<Element, { view: ComponentRef<PageHooks>; lifecycle: PageLifecycle; focus: PageFocus }>();
  private isVisible = true;

  constructor(
    private readonly injector: Injector,
    private readonly environment = injector.get(EnvironmentInjector),
    private readonly app = injector.get(ApplicationRef),
    private readonly zone = injector.get(NgZone),
  ) {}

  attachViewToDom(
    container: HTMLElement,
    component: Type<PageHooks>,
    props?: { params?: unknown },
    classes?: string[],
  ): Promise<HTMLElement> {
    return this.zone.run(async () => {
      const lifecycle = new PageLifecycle();
      const elementInjector = Injector.create({ providers: [{ provide: PageLifecycle, useValue: lifecycle }], parent: this.injector });
      const view = createComponent(component, { environmentInjector: this.environment, elementInjector });
      const element: HTMLElement = view.location.nativeElement;
      if (props?.params !== undefined) view.setInput('params', props.params);
      element.classList.add(...(classes ?? []));
      for (const name of lifecycleEvents)
        element.addEventListener(name, event => event.target === element && this.isVisible && this.notify(element, name));
      const focus = this.zone.runOutsideAngular(() => new PageFocus(element, () => lifecycle.isShown && element.isConnected));
      this.pages.set(element, { view, lifecycle, focus });
      container.appendChild(element);
      this.app.attachView(view.hostView);
      view.changeDetectorRef.detectChanges();
      return element;
    });
  }

  removeViewFromDom(_container: HTMLElement, element: HTMLElement): Promise<void> {
    return this.zone.run(async () => {
      this.pages.get(element)?.view.destroy();
      this.pages.delete(element);
    });
  }

  page(element: Element | undefined): PageHooks | undefined {
    return element && this.pages.get(element)?.view.instance;
  }

  /**
   * Makes `top` the only shown page, or none while the stack is hidden. Ionic does not know about tabs, and after an abandoned swipe
   * back it never tells the page below that it stays covered.
   */
  settle(top: Element | undefined, isVisible = this.isVisible): void {
    this.isVisible = isVisible;
    for (const [element, { lifecycle }] of this.pages) {
      const isShown = isVisible && element === top;
      if (isShown === lifecycle.isShown) continue;
      this.notify(element, isShown ? 'ionViewWillEnter' : 'ionViewWillLeave');
      this.notify(element, isShown ? 'ionViewDidEnter' : 'ionViewDidLeave');
    }
    if (top && isVisible) this.zone.runOutsideAngular(() => this.pages.get(top)?.focus.enter());
    const page = this.page(top);
    if (page !== this.top) this.zone.run(() => (this.top = page));
  }

  private notify(element: Element, name: LifecycleEvent): void {
    const page = this.pages.get(element);
    if (!page) return;
    const { view, lifecycle } = page;
    this.zone.run(() => {
      // The page's own detector: detaching the host view's would not pause the page.
      const detector = view.injector.get(ChangeDetectorRef);
      if (name === 'ionViewWillEnter') {
        detector.reattach();
        this.top = view.instance;
      }
      lifecycle.emit(name);
      view.instance[name]?.();
      if (name === 'ionViewDidLeave') detector.detach();
    });
  }
}
