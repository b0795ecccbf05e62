/*
 * Reduces a venue or an event to a name, an address and coordinates, then acts on the user's map
 * preference. A preference to ask shows a sheet, and a map app picked there runs the same launch
 * again with that choice forced. If Google Maps is wanted on a device but not found, the user is
 * offered its store page instead. Copying the address is one of the sheet's choices, and is the
 * only one when the caller has just an address.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { buildSettings } from '../../core/build-settings';
import type { Event, Venue } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';
import { Choice, Overlays } from '../../navigation/overlays';
import { Apps } from '../../platform/apps';
import { Clipboard } from '../../platform/clipboard';
import { Platform } from '../../platform/platform';
import { postalAddress, venuePostalAddress } from './venue-texts';

interface Places {
  venue: Pick<Venue, 'venue_name' | 'location'>;
  event: Pick<Event, 'location_name' | 'location'>;
}
/**
 * The table of facts is typed over these keys, so a kind added to `Places` does not compile until
 * it has an entry there.
 */
type Kind = keyof Places;
export type MapOption = 'ask' | 'gmaps' | 'amaps';
type Action = Choice<() => Promise<void>>;

const GOOGLE_MAPS_PACKAGE = 'com.google.android.apps.maps';

/** Each kind of record has its own names for the same facts. */
const factsOf: { [K in Kind]: (record: Places[K]) => { name: string; address: string; lat?: number; lng?: number } } = {
  venue: venue => {
    // The location is not an object for every venue. Falling back to {} leaves both coordinates
    // undefined, and the link is then built from the name alone.
    const { lat, lng } = (typeof venue.location === 'object' && venue.location) || {};
    return { name: venue.venue_name, address: venuePostalAddress(venue), lat, lng };
  },
  event: ({ location_name: name, location: at }) => ({
    name,
    address: postalAddress(at?.event_street, at?.event_city, at?.event_state),
    lat: at?.event_lat,
    lng: at?.event_lng,
  }),
};

/** Opens a place in a maps app, or copies its address. The `launch` methods report their own failures. */
@Injectable({ providedIn: 'root' })
export class MapService {
  private readonly apps = inject(Apps);
  private readonly clipboard = inject(Clipboard);
  private readonly overlays = inject(Overlays);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  launch(venue: Places['venue']): Promise<void> {
    return this.launchMap(venue, 'venue');
  }

  launchAny(event: Places['event']): Promise<void> {
    return this.launchMap(event, 'event');
  }

  async launchCopyAddress(address: string): Promise<void> {
    if (this.platform.isDevice) await this.offer(address);
    else this.qv.handleError(undefined, 'This feature is not available on the web.');
  }

  /** Rejects when the phone cannot tell. */
  hasGoogleMaps(): Promise<boolean> {
    // Android looks an app up by its package name, other platforms by a URL scheme it answers to.
    return this.apps.isInstalled(this.platform.isAndroid ? GOOGLE_MAPS_PACKAGE : 'comgooglemaps://');
  }

  formattedLocationForAnyone<K extends Kind>(record: Places[K], kind: K): string {
    return factsOf[kind](record).address;
  }

  /** `forced` takes the place of the user's map preference. */
  private async launchMap<K extends Kind>(record: Places[K], kind: K, forced?: MapOption): Promise<void> {
    const { isAndroid, isDevice } = this.platform;
    const { googleMapsLink, appleMapsLink } = buildSettings;
    const { name, lat, lng } = factsOf[kind](record);
    // The loose comparison with null keeps a coordinate of 0: lat 0 and lng 10 give "0,10", where
    // a truthiness test would drop the point. One missing coordinate drops the pair, and an empty
    // name drops `q`.
    const query = { ll: lat == null || lng == null ? undefined : `${lat},${lng}`, q: name || undefined };
    const open = (base: string) => this.apps.open(withQuery(base, query)).catch(error => this.qv.logError(error));

    // A forced choice skips the stored setting. Without that, a pick from the sheet would read
    // 'ask' again and reopen the sheet.
    switch (forced ?? (await this.settingsSvc.local(this.settingsSvc.MAP_SETTING_OPTION).catch(() => undefined))) {
      case 'ask':
        return this.handleMapAsk(record, kind, this.formattedLocationForAnyone(record, kind));
      case 'gmaps':
        // A browser shows the maps' web page and needs no app.
        return !isDevice || (await this.hasGoogleMaps().catch(() => false)) ? open(googleMapsLink) : this.offerGoogleMaps();
      case 'amaps':
        if (await this.apps.isInstalled('maps://').catch(() => false)) return open(isAndroid ? googleMapsLink : appleMapsLink);
        this.qv.handleError(undefined, "You don't seem to have any maps installed on this device.");
    }
  }

  private handleMapAsk<K extends Kind>(record: Places[K], kind: K, address: string): Promise<void> {
    // The value is a function, so nothing launches until the user has picked this entry.
    const apps: Action[] = [{ text: 'Open in Google Maps', value: () => this.launchMap(record, kind, 'gmaps') }];
    if (this.platform.isIos) apps.push({ text: 'Open in Apple Maps', value: () => this.launchMap(record, kind, 'amaps') });
    return this.offer(address, apps);
  }

  private async offer(address: string, others: Action[] = []): Promise<void> {
    const copy: Action = { text: 'Copy Address', value: () => this.copy(address) };
    const action = await this.overlays.sheet('What would you like to do?', [copy, ...others, { text: 'Cancel' }]);
    // "Cancel" carries no value, so the optional call does nothing for it. Awaiting the chosen
    // action keeps the launch promise pending until that action has finished.
    await action?.();
  }

  private async copy(address: string): Promise<void> {
    try {
      await this.clipboard.copy(address);
    } catch (error) {
      // The real error goes to the log, while the user sees a fixed sentence. The return below
      // keeps the success toast from showing after a failure.
      this.qv.logError(error);
      return this.qv.handleError(undefined, 'We were not able to copy the text to your clipboard.');
    }
    void this.overlays.toast({
      message: "Great! We've copied this address to your clipboard.",
      duration: 3000,
      position: 'bottom',
      cssClass: 'error-qv-warning',
      buttons: ['Close'],
    });
  }

  private offerGoogleMaps(): Promise<void> {
    // Store name and link are chosen together, so the message names the store that the link opens.
    const [store, link] = this.platform.isAndroid
      ? ['Google Play', withQuery(`${buildSettings.playStore}/store/apps/details`, { id: GOOGLE_MAPS_PACKAGE, hl: 'en' })]
      : ['App Store', `${buildSettings.appStore}/us/app/google-maps-gps-navigation/id585027354?mt=8`];
    const message = `It looks like you do not have Google Maps installed. To use Google Maps, download it from the ${store}`;
    return this.handleDownloadLink('Download "Google Maps?"', message, link);
  }

  private async handleDownloadLink(title: string, message: string, link: string): Promise<void> {
    if (await this.qv.confirm(title, message, 'Download')) await this.qv.visitURL(link);
  }
}
