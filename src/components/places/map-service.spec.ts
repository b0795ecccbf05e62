/*
 * Checks the link that an event's name and coordinates produce when the map preference is Google
 * Maps. The services around the map service are replaced by small stubs, so each case runs from
 * the public launch method to the call that would open the app.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api-service';
import type { Event } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { Overlays } from '../../navigation/overlays';
import { Apps } from '../../platform/apps';
import { MapService } from './map-service';

describe("an event's place", () => {
  const location = { event_lat: 55.4, event_lng: -1.6, event_street: '1 Quay', event_city: 'Skerrymouth' } as Event['location'];
  const open = vi.fn(async () => undefined);

  it.each([
    ['The Green', '?ll=55.4%2C-1.6&q=The%20Green'],
    ['', '?ll=55.4%2C-1.6'],
  ])('opens in the maps app with the name "%s"', async (location_name, query) => {
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: {} },
        { provide: Overlays, useValue: {} },
        { provide: Apps, useValue: { isInstalled: async () => true, open } },
        { provide: SettingsService, useValue: { local: async () => 'gmaps' } },
      ],
    });
    // The installed check and the stored preference are both stubbed, so no sheet or download
    // offer comes up. In the expected link the comma between the coordinates is percent-encoded as
    // %2C.
    await TestBed.inject(MapService).launchAny({ location_name, location });
    expect(open).toHaveBeenLastCalledWith(`http://maps.google.com/maps${query}`);
  });
});
