/*
 * Shows one user's photos in a paged list. The page is opened with a user name, the loader turns
 * that name into a photo request, and the list component renders whatever the loader holds.
 * Loading starts when the page initialises, because the name arrives as an input.
 */
import { Component, Input, OnInit, inject } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { PagedPhotos } from '../../components/photos/paged-photos';
import { UserService } from '../../core/data/user-service';
import { loader } from '../../core/lists/loader';
import { trackPageViews } from '../../core/phone/page-views';
import type { User } from '../../core/records';

/** The photos of a user's check-ins. */
@Component({
  selector: 'page-user-photos',
  imports: [PAGE_FRAME, PagedPhotos],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" />
        <ion-title>Photos</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content><paged-photos [of]="photos" /></ion-content>
  `,
})
export class UserPhotosPage implements OnInit {
  @Input() params!: { user: Pick<User, 'user_name'> };

  private readonly userSvc = inject(UserService);

  /**
   * The user name is read inside the arrow function, when a request runs. Field initialisers run
   * before Angular sets the inputs, so reading it here directly would fail on undefined.
   */
  protected readonly photos = loader(() => this.userSvc.photos(this.params.user.user_name), "Could not load the user's photos");

  constructor() {
    trackPageViews('UserPhotosPage');
  }

  ngOnInit(): void {
    void this.photos.load();
  }
}
