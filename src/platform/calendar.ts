import { Injectable, inject } from '@angular/core';
import type { CreateEventWithPromptOptions } from '@ebarooni/capacitor-calendar';
import { DeviceInfo } from './device-info';
import { Platform } from './platform';

export type CalendarEntry = Pick<CreateEventWithPromptOptions, 'title' | 'location' | 'description' | 'startDate' | 'endDate'>;

/** The phone's calendar. */
@Injectable({ providedIn: 'root' })
export class Calendar {
  private readonly device = inject(DeviceInfo);
  private readonly platform = inject(Platform);

  /** Opens the system's form for a new entry, filled in. False if the user closed it without saving, which Android does not tell. */
  async add(entry: CalendarEntry): Promise<boolean> {
    const { CapacitorCalendar, CalendarPermissionScope } = await import('@ebarooni/capacitor-calendar');
    // Before iOS 17 the form is empty without a permission.
    if (this.platform.isIos && parseInt(await this.device.osVersion(), 10) < 17)
      await CapacitorCalendar.requestPermission({ scope: CalendarPermissionScope.WRITE_CALENDAR });
    const { id } = await CapacitorCalendar.createEventWithPrompt(entry);
    return !!id || this.platform.isAndroid;
  }
}
