import { Injectable, inject } from '@angular/core';
import { Overlays } from '../../navigation/overlays';

/** Shows short confirmation messages. */
@Injectable({ providedIn: 'root' })
export class ToastService {
  private readonly overlays = inject(Overlays);

  toast(message: string, ms?: number): void {
    void this.overlays.toast({
      message,
      duration: ms || 3000,
      position: 'bottom',
      cssClass: 'qv-toaster',
      buttons: ['Close'],
      leavesWithPage: true,
    });
  }
}
