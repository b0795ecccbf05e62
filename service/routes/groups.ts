import { items } from '../format';
import type { Router } from '../router';

export function groupRoutes({ world, get }: Router): void {
  get('/activitylist', request => ({
    lists: items(
      world.groups
        .filter(group => group.owner === request.caller)
        .map(({ list_id, name, members }) => ({
          list_id,
          list_name: name,
          member_count: members.length,
          members: { users: items(request.records.users(members)) },
          ...(request.has('target_id') ? { is_in_list: members.includes(request.number('target_id') ?? 0) } : {}),
        })),
    ),
  }));
}
