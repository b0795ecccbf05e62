/*
 * Fetches the ids of the beers a user has had from the server and keeps them as a JSON string in
 * the local settings. `refresh` needs a signed-in user, because `decode` uses the user's id for
 * hashed replies; whatever form the reply has, it ends as plain numbers.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { Connection } from '../../core/api/connection';
import { buildSettings } from '../../core/build-settings';
import { UserService } from '../../core/data/user-service';
import { Id } from '../../core/records';
import { SettingsService } from '../../core/settings/settings-service';

type Reply = Awaited<ReturnType<UserService['userBeerListIds']>>;

/** The beers that the user has had, to mark them in search results. */
@Injectable({ providedIn: 'root' })
export class HadBeers {
  private readonly connection = inject(Connection);
  private readonly userSvc = inject(UserService);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  /** The stored list stays in use when the request fails. */
  refresh(): Promise<void> {
    return this.connection.insist(
      async () => {
        const user = await this.qv.getUser();
        if (!user) throw new Error('Nobody is signed in.');
        const ids = await decode(await this.userSvc.userBeerListIds('server'), user.uid);
        await this.settingsSvc.local(this.settingsSvc.USER_BEER_LIST_ID, JSON.stringify(ids));
      },
      error => this.qv.logError(error),
    );
  }
}

export async function decode(reply: Reply, uid: Id): Promise<Id[]> {
  if (Array.isArray(reply)) return reply.map(Number);
  if (reply.hash) {
    // Loaded on demand, so plain replies never fetch the library.
    const { default: Hashids } = await import('hashids');
    return new Hashids(`${uid}${buildSettings.beerListSalt}`).decode(reply.data).map(Number);
  }
  // Empty parts go first because `Number('')` is 0: "12,,7" gives [12, 7], and an empty text gives
  // an empty list, not [0].
  return atob(reply.data)
    .split(',')
    .filter(id => id)
    .map(Number);
}
