import { Injectable } from '@angular/core';
import { Checkin, Id } from './records';

/** Shares the user's own check-ins to outside services. */
@Injectable({ providedIn: 'root' })
export class ShareService {
  /** Opens the sheet of targets. */
  async share(_checkin: Checkin): Promise<void> {}

  /** Takes the link with which the Facebook app returns to this one. */
  parseSocial(_url: string, _checkinId: Id): void {}
}
