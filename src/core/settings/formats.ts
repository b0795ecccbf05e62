import { DOCUMENT, DestroyRef, Injectable, NgZone, effect, inject, signal, untracked } from '@angular/core';
import { Platform } from '../../platform/platform';
import { Session } from '../api/session';
import { SettingsService } from './settings-service';

const MINUTE = 60_000;

/** How the user wants dates, times and distances shown. The signals follow the settings; change them through `SettingsService`. */
@Injectable({ providedIn: 'root' })
export class Formats {
  private readonly settingsSvc = inject(SettingsService);
  private readonly time = signal(Date.now());

  readonly datePattern = this.settingsSvc.watch(this.settingsSvc.DATE_FORMAT_PREF);
  readonly clock = this.settingsSvc.watch(this.settingsSvc.TIME_FORMAT_PREF);
  readonly unit = this.settingsSvc.watch(this.settingsSvc.DISTANCE_PREF);
  readonly absoluteTime = this.settingsSvc.watch(this.settingsSvc.SHOW_ABSOLUTE_TIME);
  /** Changes every minute, and when the app returns to the foreground. */
  readonly minute = this.time.asReadonly();

  /** Resolves once the stored settings are read; until then the signals hold the defaults. The tabs wait for it. */
  readonly ready = Promise.all([this.datePattern.ready, this.clock.ready, this.unit.ready, this.absoluteTime.ready]);

  constructor() {
    const document = inject(DOCUMENT);
    const platform = inject(Platform);
    const tick = () => this.time.set(Date.now());
    // An interval inside the zone would keep the app from ever being stable. The signal schedules change detection itself.
    const timer = inject(NgZone).runOutsideAngular(() => setInterval(tick, MINUTE));
    // Timers are suspended in the background.
    document.addEventListener('visibilitychange', tick);
    const stopOnResume = platform.isDevice ? platform.onResume(tick) : undefined;
    inject(DestroyRef).onDestroy(() => {
      clearInterval(timer);
      document.removeEventListener('visibilitychange', tick);
      stopOnResume?.();
    });
  }
}

/** For pages with distances that the server measured: they must be requested again in the new unit. Call it in a constructor. */
export function onUnitChange(react: () => void): void {
  const { unit } = inject(Formats);
  const session = inject(Session);
  let known = unit();
  effect(() => {
    if (unit() === known) return;
    known = unit();
    // A sign-out resets the unit too, while the pages are still open.
    if (session.isSignedIn) untracked(react);
  });
}
