import { AfterViewInit, Component, DestroyRef, QueryList, ViewChildren, inject } from '@angular/core';
import { IonFooter, IonIcon, IonTabBar, IonTabButton } from '@ionic/angular';
import { EventBus, Topic } from '../navigation/events';
import { PageStack, StackRoot } from '../navigation/page-stack';
import { Stacks } from '../navigation/stacks';

interface Tab extends StackRoot {
  title: string;
  icon: string;
  /** Published when the tab has been selected and its page has subscribed. */
  topic?: Topic;
  count: number;
  /** Its stack is created at the first selection, and kept. */
  opened: boolean;
}

/** The frame of the signed-in app: five tabs, each with a stack of its own. */
@Component({
  selector: 'page-main-tabs',
  imports: [IonFooter, IonIcon, IonTabBar, IonTabButton, PageStack],
  template: `
    <div class="tab-stacks">
      @for (tab of tabs; track tab.title; let index = $index) {
        @if (tab.opened) {
          <qv-page-stack [root]="tab" [class.resting]="index !== selected" />
        }
      }
    </div>
    <ion-footer>
      <ion-tab-bar [selectedTab]="tabs[selected].title">
        @for (tab of tabs; track tab.title; let index = $index) {
          <ion-tab-button [tab]="tab.title" [attr.aria-label]="tab.title" (click)="tap(index)">
            <ion-icon [src]="'assets/icons/tab-' + tab.icon + (index === selected ? '-on' : '') + '.svg'" aria-hidden="true" />
            @if (tab.count) {
              <span class="news-dot"></span>
            }
          </ion-tab-button>
        }
      </ion-tab-bar>
    </ion-footer>
  `,
})
export class MainTabsPage implements AfterViewInit {
  private readonly events = inject(EventBus);
  private readonly stacks = inject(Stacks);

  protected readonly tabs: Tab[] = [
    { page: 'HelpPage', title: 'Activity', icon: 'activity', topic: 'feed:update:tab', count: 0, opened: false },
    { page: 'MapPage', title: 'Maps', icon: 'map', topic: 'map:refresh', count: 0, opened: false },
    { page: 'HelpPage', title: 'Discover', icon: 'discover', topic: 'discover:tab', count: 0, opened: false },
    { page: 'ProfilePage', title: 'Profile', icon: 'profile', count: 0, opened: false },
    { page: 'InboxPage', title: 'Inbox', icon: 'inbox', count: 0, opened: false },
  ];
  protected selected = 2;

  @ViewChildren(PageStack) private openStacks!: QueryList<PageStack>;

  constructor() {
    const owner = inject(DestroyRef);
    this.tabs[this.selected].opened = true;
    owner.onDestroy(() => (this.stacks.tab = undefined));
    this.events.subscribe('tab:change', index => void this.select(index), owner);
    this.events.subscribe('tab:friends', count => (this.tabs[3].count = count), owner);
    this.events.subscribe('tab:notifications', count => (this.tabs[4].count = count), owner);
  }

  ngAfterViewInit(): void {
    this.stacks.main = this.stackOf(this.selected);
    this.stacks.tab = this.selected;
  }

  protected async tap(index: number): Promise<void> {
    if (index !== this.selected) return this.select(index);
    const stack = this.stackOf(index);
    if (await stack?.canGoBack()) await stack?.popToRoot();
    else await stack?.scrollToTop();
  }

  private async select(index: number): Promise<void> {
    if (index === this.selected) return;
    const leaving = this.stackOf(this.selected);
    const isNew = !this.tabs[index].opened;
    this.selected = index;
    this.tabs[index].opened = true;
    // Let the view create the stack, or show it again.
    await new Promise(done => setTimeout(done));
    const entering = this.stackOf(index);
    this.stacks.main = entering;
    this.stacks.tab = index;
    await leaving?.tellActive('ionViewWillLeave', 'ionViewDidLeave');
    if (isNew) await entering?.ready;
    else await entering?.tellActive('ionViewWillEnter', 'ionViewDidEnter');
    const topic = this.tabs[index].topic;
    if (topic && this.selected === index) this.events.publish(topic as 'map:refresh');
  }

  /** The stacks stand in the order of the tabs, the unopened ones left out. */
  private stackOf(index: number): PageStack | undefined {
    return this.openStacks.get(this.tabs.slice(0, index).filter(tab => tab.opened).length);
  }
}
