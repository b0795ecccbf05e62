/*
 * Draws photo rows, a photo grid, a zoomable picture, event rows, a beer list and an empty list
 * from records made here. The records share parts: photos refer to the venue of event and to the
 * two beers, so changing one of those also changes the photos. The template then shows the same
 * records with different inputs, such as seven photos against three, or an event with its image,
 * time and venue turned off.
 */
import { Component } from '@angular/core';
import { QvCard } from '../../src/components/controls/qv-card';
import { PhotoGrid } from '../../src/components/photos/photo-grid';
import { PhotoSummaryRow } from '../../src/components/photos/photo-summary-row';
import { PinchZoom } from '../../src/components/photos/pinch-zoom';
import { BeerList } from '../../src/components/rows/beer-list';
import { EventItem } from '../../src/components/rows/event-item';
import { EmptyItem } from '../../src/components/state/empty-item';
import { PagedList } from '../../src/core/lists/paged-list';
import type { Beer, Event, Photo } from '../../src/core/records';
import { photo, picture } from './pictures';

const event = {
  event_id: 1,
  event_name: 'Tap Takeover: Hollin Yard',
  event_start_time: 'Fri, 18 Dec 2026 20:05:00 +0000',
  event_end_time: 'Fri, 18 Dec 2026 23:00:00 +0000',
  venue: {
    venue_name: 'The Late Heron',
    venue_icon: { sm: picture('#2C659B') },
    location: { venue_city: 'Porthaven', venue_state: 'CW' },
  },
} as Event;

/**
 * Lasts from 18 to 20 December, while event ends the same evening. The venue is replaced whole,
 * not merged, so it has no icon, and its location is empty.
 */
const longEvent = {
  ...event,
  event_name: 'The Seventeenth Annual Gathering of Everyone Who Has Ever Liked a Sour Beer',
  event_end_time: 'Sun, 20 Dec 2026 23:00:00 +0000',
  venue: { venue_name: 'The Honourable Society of Late Herons and Early Larks', location: {} },
} as Event;

/**
 * is_in_production comes out as 0 for the first beer and 1 for the second.
 */
const beers = [1, 2].map(bid => ({
  bid,
  beer_name: 'Copperline',
  beer_label: picture('#A8452A'),
  beer_style: 'Amber Ale',
  is_in_production: bid - 1,
  brewery: { brewery_name: 'Vesper Row' },
})) as Beer[];

/**
 * The venue goes by index % 3: an empty array at 0, 3 and 6, a wrapped venue at 1 and 4, a bare
 * object at 2 and 5. The missing user is at index 2, so the row of three photos still includes
 * that case.
 */
const photos = Array.from({ length: 7 }, (_, index) => {
  // Even indexes get the white-backed photo and odd ones the small drawing. Index 0, a
  // white-backed one, is also the picture to enlarge.
  const image = index % 2 ? picture('#2C659B') : photo;
  return {
    photo_id: index + 1,
    photo: { photo_img_sm: image, photo_img_md: image, photo_img_og: image },
    checkin_id: 100 + index,
    // The user may be missing, and the venue may be wrapped in an array.
    user: index === 2 ? undefined : { user_name: `guest${index}`, first_name: 'Guest', last_name: String(index), user_avatar: '' },
    venue: [[], [event.venue], event.venue][index % 3],
    beer: beers[index % 2],
  } as Photo;
});

@Component({
  selector: 'show-photos',
  imports: [BeerList, EmptyItem, EventItem, PhotoGrid, PhotoSummaryRow, PinchZoom, QvCard],
  template: `
    <h3 class="lab">Photos</h3>
    <qv-card class="pad">
      <photo-summary-row [photos]="photos" />
      <photo-summary-row [photos]="photos.slice(0, 3)" />
    </qv-card>
    <photo-grid [photos]="list" />

    <h3 class="lab">Pinch to enlarge</h3>
    <div class="zoomed" pinch-zoom><img [src]="photos[0].photo.photo_img_md" alt="to enlarge" /></div>

    <h3 class="lab">Events</h3>
    <qv-card>
      <event-item [event]="event" [isDetailPush]="true" />
      <event-item [event]="longEvent">
        <button slot="custom-content-header" class="ib" aria-label="remove">x</button>
        <span slot="custom-content-bottom" class="s2">12 Going • 1,204 Interested</span>
      </event-item>
      <event-item [event]="event" [showImage]="false" [showTime]="false" [showVenue]="false" />
    </qv-card>

    <h3 class="lab">Lists</h3>
    <qv-card><beer-list [beers]="beers" /></qv-card>
    <qv-card>
      <empty-item>
        <span class="name">No nearby friends found.</span>
        <span class="s2">Try a longer distance, or ask them to go out more often.</span>
      </empty-item>
    </qv-card>
  `,
})
export class Photos {
  protected readonly photos = photos;
  /**
   * Made without a next key or a loader, so the seven photos are the whole list.
   */
  protected readonly list = new PagedList(photos);
  protected readonly event = event;
  protected readonly longEvent = longEvent;
  protected readonly beers = beers;
}
