import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { withQuery } from '../../core/api/paths';
import { report } from '../../core/api/report';
import type { ListedMenu, MenuAction } from '../../core/data/menu-service';
import { VenueService } from '../../core/data/venue-service';
import { siteUrl } from '../../core/links/site-url';
import type { Venue } from '../../core/records';
import { ShareService } from '../../core/sharing/share-service';
import { Platform } from '../../platform/platform';

/** What the menus page and its cards both do. */
@Injectable({ providedIn: 'root' })
export class MenuActions {
  private readonly qv = inject(ApiService);
  private readonly venueSvc = inject(VenueService);
  private readonly shareSvc = inject(ShareService);
  private readonly platform = inject(Platform);

  /** Counts a use of the menus for the venue's statistics. Not `logError`, which may show an alert. */
  track({ venue_id }: Venue, action: MenuAction): void {
    if (this.platform.isDevice) this.venueSvc.trackMenu(venue_id, action).catch(report);
  }

  /** Shares one menu, or all of them. */
  async share(venue: Venue, menu?: ListedMenu): Promise<void> {
    this.qv.trackEventView(menu ? 'VenuePage:MenuSingle:Share' : 'VenuePage:MenuAll:Share');
    try {
      // Search hits and links lack the slug that the URL needs.
      const { venue_name, venue_slug, venue_id } = venue.venue_slug ? venue : await this.venueSvc.infoCompact(venue.venue_id);
      const text = `${venue_name}'s ${menu ? menu.menu_name || ' Beer List' : 'Menus'} on Quorvel `;
      const page = withQuery(siteUrl('/v', venue_slug, venue_id), { ng_menu_id: menu?.ng_menu_id });
      await this.shareSvc.shareLink(text, page, menu ? 'Share All Menu' : 'Share This Menu', 'Could not share menu');
    } catch (error) {
      this.qv.handleError(error, 'Could not share the menu.');
    }
  }
}
