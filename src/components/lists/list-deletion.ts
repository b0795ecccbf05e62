import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { CustomListService } from '../../core/data/custom-list-service';
import type { Id } from '../../core/records';

/** Deletes a list of the user's. */
@Injectable({ providedIn: 'root' })
export class ListDeletion {
  private readonly customListSvc = inject(CustomListService);
  private readonly qv = inject(ApiService);

  /** Asks the user first. */
  async removeIfSure(listId: Id): Promise<void> {
    const question = 'This will remove the list and all beers in this list. This can not be undone. Are you sure?';
    if (await this.qv.confirmDelete('Delete List', question))
      await this.qv.attempt(() => this.customListSvc.remove(listId), 'Could not delete list.');
  }
}
