import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { KeepFocus } from '../../components/controls/keep-focus';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiService } from '../../core/api/api-service';
import { GeolocationService } from '../../core/phone/geolocation-service';
import { trackPageViews } from '../../core/phone/page-views';
import { PushService } from '../../core/phone/push-service';
import { SettingsService } from '../../core/settings/settings-service';
import { PageStack } from '../../navigation/page-stack';

interface Slide {
  heading: string;
  picture: string;
  text: string;
  /** Requests a permission. Such a slide has its own buttons instead of the single "next" button. */
  allow?: () => void;
  refuse?: () => Promise<unknown>;
}

/** Introduces the app, and explains each permission before the system asks for it. Slides advance by their buttons only. */
@Component({
  selector: 'page-intro-explainer',
  imports: [PAGE_FRAME, KeepFocus],
  template: `
    <ion-content class="cover" qvKeepFocus>
      @for (slide of slides; track slide) {
        <section class="intro" [hidden]="$index !== active" [attr.aria-label]="'Step ' + ($index + 1) + ' of ' + $count">
          <h1>{{ slide.heading }}</h1>
          <img [src]="'assets/intro/' + slide.picture + '.svg'" alt="" width="260" height="240" />
          <p>{{ slide.text }}</p>
          @if (slide.allow) {
            <button type="button" class="btn main" (click)="allow(slide)">Allow</button>
            <button type="button" class="btn" (click)="refuse(slide)">NO THANKS</button>
          } @else {
            <button type="button" class="btn main" (click)="advance()">{{ $last ? "Let's Go!" : 'Next' }}</button>
          }
        </section>
      }
    </ion-content>
  `,
  styleUrl: './intro-explainer-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class IntroExplainerPage implements OnInit {
  @Input() params: { firstTime?: boolean; locationPermission?: boolean; pushPermission?: boolean } = {};

  private readonly geolocationSvc = inject(GeolocationService);
  private readonly pushSvc = inject(PushService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly stack = inject(PageStack);

  protected slides: Slide[] = [];
  protected active = 0;

  constructor() {
    trackPageViews('IntroExplainer');
  }

  ngOnInit(): void {
    const { firstTime, locationPermission, pushPermission } = this.params;
    this.slides = [
      ...(firstTime ? introduction : []),
      ...(locationPermission ? [this.location] : []),
      ...(pushPermission ? [this.push] : []),
    ];
  }

  protected advance(): void {
    if (this.active === this.slides.length - 1) void this.stack.closeModal();
    else this.active++;
  }

  protected allow(slide: Slide): void {
    this.advance();
    slide.allow?.();
  }

  protected async refuse(slide: Slide): Promise<void> {
    await slide.refuse?.().catch(error => this.qv.logError(error));
    this.advance();
  }

  private readonly location: Slide = {
    heading: 'FIND IT ON THE MAP',
    picture: 'location',
    text: 'Allow Quorvel to use your location so you can track down great places to grab a beer, discover new beers around you, and check-in at your favorite spot!',
    allow: () => void this.geolocationSvc.requestAccess().catch(error => this.qv.logError(error)),
    refuse: () => this.settingsSvc.local(this.settingsSvc.ENABLE_LOCATION, false),
  };

  private readonly push: Slide = {
    heading: 'Get Notified',
    picture: 'push',
    text: 'Let Quorvel send you notifications so you know when your favorite venues update their menu or when your friends check-in nearby.',
    allow: () => void this.pushSvc.initPush(),
    refuse: () => this.settingsSvc.local(this.settingsSvc.DISABLE_PUSH_NOTIFICATIONS, true),
  };
}

const introduction: Slide[] = [
  {
    heading: 'Discover Beers, Breweries, and Venues!',
    picture: 'search',
    text: 'Discover nearby venues, upcoming events, and trending beers! Get personalized recommendations or search for any beer, brewery, or venue!',
  },
  {
    heading: 'Check-in Your Beers',
    picture: 'check-in',
    text: 'Keep track of beers you’ve had, create lists for your cellar, bottle share, or beer travel, and unlock badges as you go!',
  },
];
