import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { PositionOptions } from '@capacitor/geolocation';
import { asked, type Permission } from './permission';

/** A place on the earth, in decimal degrees. */
export interface Coordinates {
  latitude: number;
  longitude: number;
}

/** Why there is no position: 1 permission denied, 2 unavailable, 3 timeout. */
export interface PositionFailure {
  code: 1 | 2 | 3 | 'GOOGLE_PLAY_OUTDATED';
  message: string;
}

@Injectable({ providedIn: 'root' })
export class Position {
  private question?: Promise<Permission>;

  /** The current position. Rejects with a `PositionFailure`. */
  async current(options: PositionOptions = {}): Promise<Coordinates> {
    const { Geolocation } = await import('@capacitor/geolocation');
    try {
      if (Capacitor.getPlatform() === 'android') options = await this.asAllowed(options);
      const { coords } = await Geolocation.getCurrentPosition(options);
      return { latitude: coords.latitude, longitude: coords.longitude };
    } catch (error) {
      throw failure(error as { code?: number | string; message?: string });
    }
  }

  /** Whether the phone's location services are switched on. */
  async isSwitchedOn(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    return Geolocation.checkPermissions().then(
      () => true,
      () => false,
    );
  }

  /** Whether location is switched on and allowed for the app. In a browser, anything but a known refusal counts as available. */
  async isAvailable(): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return (await this.permission().catch(() => 'prompt')) !== 'denied';
    try {
      return (await this.permission()) === 'granted';
    } catch (error) {
      if ((error as { code?: string }).code === SWITCHED_OFF) return false;
      throw error;
    }
  }

  async permission(): Promise<Permission> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const { location, coarseLocation } = await Geolocation.checkPermissions();
    return coarseLocation === 'granted' ? 'granted' : asked(location);
  }

  /** Asks the user. Two questions at the same time would get each other's answers, so callers share one. */
  async requestPermission(): Promise<Permission> {
    if (!Capacitor.isNativePlatform()) return this.permission();
    this.question ??= this.ask().finally(() => (this.question = undefined));
    return this.question;
  }

  private async ask(): Promise<Permission> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const { location, coarseLocation } = await Geolocation.requestPermissions();
    // After a first refusal Android would ask once more, and so does not call it "denied".
    return location === 'granted' || coarseLocation === 'granted' ? 'granted' : 'denied';
  }

  /** Asks for the permission if needed, and never for a higher precision than the user allows: Android would do so each time. */
  private async asAllowed(options: PositionOptions): Promise<PositionOptions> {
    const { Geolocation } = await import('@capacitor/geolocation');
    // Rejects while location is switched off, which the request for a position offers to change.
    const check = () => Geolocation.checkPermissions().catch(() => undefined);
    let known = await check();
    if (known && known.coarseLocation !== 'granted') {
      if ((await this.requestPermission()) === 'denied') throw { code: 1, message: 'The user does not allow it.' };
      known = await check();
    }
    return known && known.location !== 'granted' ? { ...options, enableHighAccuracy: false } : options;
  }
}

const SWITCHED_OFF = 'OS-PLUG-GLOC-0007';

// Maps the native plugin's error codes; any other means "unavailable". Browsers already use 1 to 3.
const codes: Record<string, PositionFailure['code']> = {
  'OS-PLUG-GLOC-0003': 1,
  'OS-PLUG-GLOC-0010': 3,
  'OS-PLUG-GLOC-0014': 'GOOGLE_PLAY_OUTDATED',
  'OS-PLUG-GLOC-0015': 'GOOGLE_PLAY_OUTDATED',
};

function failure({ code, message = '' }: { code?: number | string; message?: string }): PositionFailure {
  return { code: code === 1 || code === 3 ? code : (codes[String(code)] ?? 2), message };
}
