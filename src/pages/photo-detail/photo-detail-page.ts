/*
 * Shows check-in photos one at a time, with a swipeable slider when the template renders one.
 * Input arrives through params: ngOnInit copies it into fields, then ngAfterViewInit starts the
 * slider at the chosen index. From there slideChanged keeps selectedIndex and photo in step with
 * the slide on screen. Touches pass through holdSlider, which uses the zoom state to decide
 * whether a finger may move the slider.
 */
import { NgTemplateOutlet } from '@angular/common';
import { AfterViewInit, CUSTOM_ELEMENTS_SCHEMA, Component, ElementRef, Input, OnInit, inject, viewChild } from '@angular/core';
import { IonFooter } from '@ionic/angular/ion-footer';
import { SwiperContainer, register } from 'swiper/element';
import type { SwiperOptions } from 'swiper/types';
import { Tappable } from '../../components/controls/tappable';
import { PAGE_FRAME } from '../../components/page-frame';
import { Avatar } from '../../components/people/avatar';
import { darkenStatusBar } from '../../components/photos/dark-status-bar';
import { PinchZoom } from '../../components/photos/pinch-zoom';
import { BeerItem } from '../../components/rows/beer-item';
import type { PagedList } from '../../core/lists/paged-list';
import { trackPageViews } from '../../core/phone/page-views';
import type { Photo, Venue } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { StackBelow } from '../../navigation/stack-below';

/** Photos of check-ins, one at a time: a gallery to swipe through, or a single one. */
@Component({
  selector: 'page-photo-detail',
  imports: [PAGE_FRAME, Avatar, BeerItem, IonFooter, NgTemplateOutlet, PinchZoom, Tappable],
  providers: [StackBelow, { provide: PageStack, useExisting: StackBelow }],
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
  host: { class: 'viewer' },
  templateUrl: './photo-detail-page.html',
})
export class PhotoDetailPage implements OnInit, AfterViewInit {
  @Input() params!: {
    photo: Photo;
    parentNavCtrl: PageStack;
    mode?: 'gallery' | 'single';
    /** All photos of the gallery. */
    photos?: PagedList<Photo> | Photo[];
    selectedIndex?: number;
  };

  /**
   * The providers alias PageStack to this same object, so components inside the page that inject
   * PageStack navigate through it. It has to be pointed at parentNavCtrl first, which ngOnInit
   * does.
   */
  protected readonly stack = inject(StackBelow);

  protected photos: Photo[] = [];
  protected photo!: Photo;
  protected selectedIndex = 0;
  private readonly slider = viewChild<ElementRef<SwiperContainer>>('slider');
  private readonly zoom = viewChild(PinchZoom);

  constructor() {
    trackPageViews('PhotoDetailPage');
    // Defines the Swiper custom elements. Without it the slider element would have no initialize
    // method for ngAfterViewInit to call.
    register();
    darkenStatusBar();
  }

  ngOnInit(): void {
    const { parentNavCtrl, photo, photos = [photo], selectedIndex = 0 } = this.params;
    this.stack.stack = parentNavCtrl;
    // Without photos in the params the default is a list of just the one photo. A PagedList is
    // read once, for the items array it holds now.
    this.photos = Array.isArray(photos) ? photos : photos.items;
    this.photo = photo;
    this.selectedIndex = selectedIndex;
  }

  ngAfterViewInit(): void {
    const slider = this.slider()?.nativeElement;
    if (!slider) return;
    // Options must be on the element before initialize reads them. A selectedIndex of 3 opens on
    // the fourth photo, and runCallbacksOnInit keeps that first positioning from firing slide
    // callbacks.
    Object.assign(slider, { initialSlide: this.selectedIndex, runCallbacksOnInit: false } satisfies SwiperOptions);
    slider.initialize();
  }

  protected get isGallery(): boolean {
    return (this.params.mode ?? 'gallery') === 'gallery';
  }

  protected get venue(): Venue | undefined {
    const { venue } = this.photo;
    return Array.isArray(venue) ? venue[0] : venue;
  }

  protected slideChanged(): void {
    this.selectedIndex = this.slider()!.nativeElement.swiper.activeIndex;
    // An index past the end of photos yields undefined, so the last photo stays in place and the
    // venue getter still has a record to read.
    this.photo = this.photos[this.selectedIndex] ?? this.photo;
  }

  /** One finger swipes to the next photo, unless it is panning a zoomed one. */
  protected holdSlider({ touches }: TouchEvent): void {
    const slider = this.slider()?.nativeElement.swiper;
    // Two fingers make touches.length 2 and hold the slider still, leaving the gesture to the
    // pinch. With one finger it moves unless the photo is enlarged; when no PinchZoom is rendered,
    // one finger is enough.
    if (slider) slider.allowTouchMove = touches.length === 1 && !this.zoom()?.isEnlarged;
  }
}
