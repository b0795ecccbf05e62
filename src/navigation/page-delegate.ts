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
import { PageHooks } from './page-types';

const lifecycleEvents = ['ionViewWillEnter', 'ionViewDidEnter', 'ionViewWillLeave', 'ionViewDidLeave'] as const;
export type LifecycleEvent = (typeof lifecycleEvents)[number];

/** Creates and removes the pages of one stack, tells them the view events, and lets covered pages rest. */
export class PageDelegate {
  private readonly views = new Map<Element, ComponentRef<PageHooks>>();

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
      const view = createComponent(component, { environmentInjector: this.environment, elementInjector: this.injector });
      const element: HTMLElement = view.location.nativeElement;
      if (props?.params !== undefined) view.setInput('params', props.params);
      element.classList.add(...(classes ?? []));
      for (const name of lifecycleEvents) element.addEventListener(name, event => event.target === element && this.notify(element, name));
      this.views.set(element, view);
      container.appendChild(element);
      this.app.attachView(view.hostView);
      view.changeDetectorRef.detectChanges();
      return element;
    });
  }

  removeViewFromDom(_container: HTMLElement, element: HTMLElement): Promise<void> {
    return this.zone.run(async () => {
      this.views.get(element)?.destroy();
      this.views.delete(element);
    });
  }

  page(element: Element | undefined): PageHooks | undefined {
    return element && this.views.get(element)?.instance;
  }

  notify(element: Element, name: LifecycleEvent): void {
    this.zone.run(() => {
      const view = this.views.get(element);
      if (!view) return;
      // The page's own detector: the one of its host view does not stop the page.
      const detector = view.injector.get(ChangeDetectorRef);
      if (name === 'ionViewWillEnter') detector.reattach();
      view.instance[name]?.();
      if (name === 'ionViewDidLeave') detector.detach();
    });
  }
}
