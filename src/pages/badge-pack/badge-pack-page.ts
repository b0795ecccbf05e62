/*
 * Loads one badge pack by its id and shows its name above a grid of its badges. The loader
 * prepares the badges before the template sees them, and `qv-loaded` is given the loader itself to
 * follow its state.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { BadgeGrid } from '../../components/badges/badge-grid';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { Id } from '../../core/records';

/** The badges that belong together under one name. */
@Component({
  selector: 'page-badge-pack',
  imports: [PAGE_FRAME, BadgeGrid, QvCard],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Badge Pack</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-loaded [of]="pack" skeleton="badges">
        @if (pack.value; as shown) {
          <qv-card>
            <h2>{{ shown.pack_name }}</h2>
            <badge-grid [badges]="shown.items" [authUser]="!!params.authUser" [username]="params.username" />
          </qv-card>
        }
      </qv-loaded>
    </ion-content>
  `,
})
export class BadgePackPage implements OnInit {
  /** No name means the signed-in user. */
  @Input() params!: { username?: string; packId: Id; authUser?: boolean };

  private readonly userSvc = inject(UserService);

  protected readonly pack = loader(async () => {
    const pack = await this.userSvc.badgePack(this.params.username, this.params.packId);
    // Set before the pack is returned, so the grid gets finished records. A badge with
    // `levels.count` 5 gets 5; one without levels, or with a count of 0, gets 0.
    for (const badge of pack.items) badge.level_status = badge.levels?.count || 0;
    return pack;
  }, 'Could not get this badge pack list');

  constructor() {
    trackPageViews('BadgePackPage');
  }

  /**
   * Loading starts here and not in the constructor because the loader reads the username and pack
   * id from `params`.
   */
  ngOnInit(): void {
    void this.pack.load();
  }
}
