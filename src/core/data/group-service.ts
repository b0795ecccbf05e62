import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { Fields, apiPath, withQuery } from '../api/paths';
import { CheckinPagedList, ListRequests, isStillFriend } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import { CheckinBlock, Group, Id, Items, UserEntry } from '../records';
import { none, withDefaults } from '../records/defaults';
import { Deletions } from './lost-responses';

/** Named sets of friends, which have a feed of their own. */
@Injectable({ providedIn: 'root' })
export class GroupService {
  private readonly qv = inject(ApiService);
  private readonly deletions = inject(Deletions);
  private readonly lists = inject(ListRequests);

  async members(listId: Id): Promise<PagedList<UserEntry>> {
    const path = apiPath('/activitylist/members', listId);
    const members = await this.lists.byNumberHeld(
      async offset =>
        withDefaults(await this.qv.get<{ users: Items<UserEntry> }>(withQuery(path, { offset })), { users: none }).users.items,
      ({ user }) => user.uid,
    );
    return members.keepOnly(isStillFriend);
  }

  create(name: string, uids: Id[]): Promise<Group> {
    return this.change('/activitylist/create', { list_name: name, users_id: uids });
  }

  async view(listId: Id): Promise<Group & { checkins: CheckinPagedList }> {
    const { list, checkins } = await this.qv.get<{ list: Group; checkins: CheckinBlock }>(apiPath('/activitylist/view', listId));
    return Object.assign(list, { checkins: this.lists.embeddedCheckins(checkins).keepOnly(isStillFriend) });
  }

  changeName(listId: Id, name: string): Promise<Group> {
    return this.change(apiPath('/activitylist/editlist', listId), { list_name: name });
  }

  removeGroup(listId: Id): Promise<object> {
    return this.deletions.send(apiPath('/activitylist/delete', listId), () => this.view(listId));
  }

  addUser(listId: Id, uid: Id): Promise<Group> {
    return this.change(apiPath('/activitylist/addfriend', listId), { users_id: [uid] });
  }

  removeUser(listId: Id, uid: Id): Promise<Group> {
    return this.change(apiPath('/activitylist/removefriend', listId), { users_id: [uid] });
  }

  private async change(path: string, form?: Fields): Promise<Group> {
    return (await this.qv.post<{ list: Group }>(path, form)).list;
  }
}
