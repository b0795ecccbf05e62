import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { Fields, apiPath, withQuery } from '../api/paths';
import { CheckinPagedList, ListRequests } from '../lists/list-requests';
import { PagedList } from '../lists/paged-list';
import { CheckinBlock, Group, Id, Items, UserEntry } from '../records';

/** Named sets of friends, which have a feed of their own. */
@Injectable({ providedIn: 'root' })
export class GroupService {
  private readonly qv = inject(ApiService);
  private readonly lists = inject(ListRequests);

  /** Members can be removed from the list, so a next page starts at the number still held. It ends with an empty page. */
  async members(listId: Id): Promise<PagedList<UserEntry>> {
    const path = apiPath('/activitylist/members', listId);
    const fetchFrom = async (offset?: number) => (await this.qv.get<{ users: Items<UserEntry> }>(withQuery(path, { offset }))).users.items;
    const first = await fetchFrom();
    const held: PagedList<UserEntry> = new PagedList(first, first.length ? path : null, async () => {
      const page = await fetchFrom(held.length);
      // A removal that has not reached the server yet makes the page start too early.
      const isNew = ({ user }: UserEntry) => !held.items.some(member => member.user.uid === user.uid);
      return new PagedList(page.filter(isNew), path);
    });
    return held;
  }

  create(name: string, uids: Id[]): Promise<Group> {
    return this.change('/activitylist/create', { list_name: name, users_id: uids });
  }

  async view(listId: Id): Promise<Group & { checkins: CheckinPagedList }> {
    const { list, checkins } = await this.qv.get<{ list: Group; checkins: CheckinBlock }>(apiPath('/activitylist/view', listId));
    return Object.assign(list, { checkins: this.lists.embeddedCheckins(checkins) });
  }

  changeName(listId: Id, name: string): Promise<Group> {
    return this.change(apiPath('/activitylist/editlist', listId), { list_name: name });
  }

  removeGroup(listId: Id): Promise<Group> {
    return this.change(apiPath('/activitylist/delete', listId));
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
