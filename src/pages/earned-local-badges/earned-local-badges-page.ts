/*
 * Shows the local badges of one user as a grid and opens the details of the badge that is tapped.
 * The loader `badges` carries the whole page: `ngOnInit` starts it, the refresher gets its
 * `reload`, and the template draws its value. A badge without levels is drawn with level 0.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { BadgeTile } from '../../components/badges/badge-tile';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Badge } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';

/** The local badges that a user has earned. */
@Component({
  selector: 'page-earned-local-badges',
  imports: [PAGE_FRAME, BadgeTile, QvCard],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Local Badges</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-refresher slot="fixed" [refresh]="badges.reload" />
      <qv-loaded skeleton="badges" more="Could not load next badges" [of]="badges">
        <qv-card>
          <div class="badge-grid">
            @for (badge of badges.value; track badge) {
              <button type="button" class="tap" (click)="viewBadge(badge)">
                <badge-tile size="sm" [badge]="badge" [level]="badge.levels?.items?.length ?? 0" />
              </button>
            }
          </div>
        </qv-card>
        <span empty></span>
      </qv-loaded>
    </ion-content>
  `,
})
export class EarnedLocalBadgesPage implements OnInit {
  /** Without a name, the signed-in user's. */
  @Input() params: { username?: string; authUser?: boolean } | undefined;

  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);

  /**
   * The function reads `params` when it runs. Inputs are not yet set while fields are initialized,
   * so reading the name here directly would always give undefined.
   */
  protected readonly badges = loader(() => this.userSvc.userLocalBadges(this.params?.username), "Could not get the user's badge list");

  constructor() {
    // The analytics know both pages of local badges by one name.
    trackPageViews('LocalBadgesPage');
  }

  ngOnInit(): void {
    // The first moment at which Angular has set `params`, so the request can carry the name.
    void this.badges.load();
  }

  protected viewBadge(badge: Badge): void {
    // `authUser` is passed on as received and stays undefined if the page was opened without it.
    void this.stack.push('BadgeDetailPage', { badge, authUser: this.params?.authUser });
  }
}
