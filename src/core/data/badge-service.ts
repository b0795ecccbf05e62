import { Injectable, inject } from '@angular/core';
import { ApiService } from '../api/api-service';
import { apiPath, withQuery } from '../api/paths';
import { ListRequests } from '../lists/list-requests';
import type { BadgeDetails, BadgeStatusItem, Id, Items } from '../records';
import { BeerEntry, withBreweries } from '../records/models';

type Reply = { badge: BadgeDetails };

/** Single badges. Lists of badges are endpoints of `UserService`. */
@Injectable({ providedIn: 'root' })
export class BadgeService {
  private readonly qv = inject(ApiService);
  private readonly lists = inject(ListRequests);

  /** A badge, and how far the signed-in user is. */
  async status(badgeId: Id, authUser = false): Promise<BadgeDetails> {
    const { badge } = await this.qv.get<Reply>(withQuery(apiPath('/badges/status', badgeId), { authUser }));
    withBreweries((badge.badge_status_list?.items ?? []) as Partial<BeerEntry>[]);
    return shaped(badge);
  }

  /** A badge that somebody has earned. Its status list is a `PagedList`. */
  async userBadge(userBadgeId: Id): Promise<BadgeDetails> {
    const { badge } = await this.qv.get<Reply>(apiPath('/badges/view', userBadgeId));
    const read = ({ items }: Items<BadgeStatusItem>) => ({ items: withBreweries(items as Partial<BeerEntry>[]) as BadgeStatusItem[] });
    badge.badge_status_list = this.lists.fromReply(apiPath('/badges/item_list', userBadgeId), badge.badge_status_list, read, {
      pageSize: 50,
    });
    return shaped(badge);
  }
}

/** Gives the beer that unlocked the badge its brewery. `fromBeerAndBrewery` would also give the beer the badge's friends. */
function shaped(badge: BadgeDetails): BadgeDetails {
  withBreweries([badge]);
  return badge;
}
