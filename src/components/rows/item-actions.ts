import { Injectable, inject } from '@angular/core';
import { HapticService } from '../../core/phone/haptic-service';
import type { Id } from '../../core/records';
import { Overlays } from '../../navigation/overlays';

/** The action sheet of a row's "more" button: add the item to a list, or open its page. */
@Injectable({ providedIn: 'root' })
export class ItemActions {
  private readonly hap = inject(HapticService);
  private readonly overlays = inject(Overlays);

  async offer(title: string, item: { item_id: Id; item_type: 'venue' | 'brewery' }, view: () => void): Promise<void> {
    this.hap.haptic();
    const action = await this.overlays.sheet(title, [
      { text: 'Add to List', value: () => void this.overlays.modal('AddToListPage', { item }) },
      { text: 'Details', value: view },
      { text: 'Cancel' },
    ]);
    action?.();
  }
}
