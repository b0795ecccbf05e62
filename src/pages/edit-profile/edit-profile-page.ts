/*
 * Lets users change their profile texts, avatar and cover photo. `userData` holds what the form
 * shows and `recorded` what the record last said; comparing the two tells which texts have been
 * edited. Changes go to the server first, then `refresh` fetches the record and `reset` puts it
 * into the form without overwriting unsaved texts. Requests that fail pass through `failure`,
 * which reports the error and may read the record again.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FormField } from '../../components/controls/form-field';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { ProfileEdit } from '../../core/data/account-service';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import { ToastService } from '../../core/phone/toast-service';
import { AvatarPicker } from '../../core/photos/avatar-picker';
import { PhotoService } from '../../core/photos/photo-service';
import { UserDetails } from '../../core/records';
import { Files } from '../../platform/files';

/** Edits the user's own profile. The texts are saved together; a change of photo is sent at once. */
@Component({
  selector: 'page-edit-profile',
  imports: [PAGE_FRAME, CenteredSpinner, FormField, FormsModule, QvCard],
  templateUrl: './edit-profile-page.html',
  styleUrl: './edit-profile-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class EditProfilePage implements OnInit {
  /** `backButtonTitle`: the page below is not the account menu. */
  @Input() params?: { backButtonTitle?: boolean };

  private readonly avatarPicker = inject(AvatarPicker);
  private readonly files = inject(Files);
  private readonly photoSvc = inject(PhotoService);
  private readonly qv = inject(ApiService);
  private readonly toastSvc = inject(ToastService);
  private readonly userSvc = inject(UserService);

  /**
   * Starts empty like `recorded`, so the first `reset` finds each field unedited and fills it.
   */
  protected readonly userData: ProfileEdit = {};
  /** The avatar of the stored record. */
  protected avatarUrl = '';
  /** An avatar picked on this visit, which is shown in place of the record's. */
  protected safeAvatarUrl?: string;
  protected coverPhotoUrl = '';
  protected uploadingCoverPhoto = false;
  /** The texts of the record as last read or saved, which tell what the user has edited since. */
  private recorded: ProfileEdit = {};

  constructor() {
    trackPageViews('EditProfilePage');
  }

  async ngOnInit(): Promise<void> {
    const user = await this.qv.getUser();
    if (user) this.reset(user);
    else this.qv.handleError(new Error('No user is stored.'), 'Could not load user');
  }

  /** The user has no avatar of their own. */
  protected checkGravatar(): boolean {
    // A picture just picked counts as the user's own, even while the record still has none or a
    // Gravatar address.
    return !this.safeAvatarUrl && (!this.avatarUrl || this.avatarUrl.includes('gravatar.com/'));
  }

  protected get isDefaultCoverPhotoUrl(): boolean {
    return !this.coverPhotoUrl || this.coverPhotoUrl.endsWith('cover_default.jpg');
  }

  protected async save(): Promise<void> {
    // Ignores a second tap while a request is under way.
    if (this.qv.loading.isOn) return;
    // A copy, because the user can go on typing during the request. If the bio is sent as "A" and
    // has become "AB" by the answer, "AB" still differs from `recorded` and is kept as an edit.
    const edit = { ...this.userData };
    await this.qv.attempt(async () => {
      await this.userSvc.updateProfile(edit);
      // Must come before the refresh. Otherwise `reset` would take the saved texts for unsaved
      // edits and not accept the record's values for them.
      this.recorded = edit;
      this.toastSvc.toast('Your information has been saved.');
      const { firstName, lastName, location, emailAddress, bio } = edit;
      const settings = emailAddress === undefined ? undefined : { email_address: emailAddress };
      await this.userSvc.refresh({ first_name: firstName, last_name: lastName, location, bio, settings });
    }, this.failure('Could not update profile'));
  }

  protected async editOrRemoveAvatarPhoto(): Promise<void> {
    // One button does both: with an avatar of their own the user can remove it, otherwise pick
    // one.
    if (!this.checkGravatar()) return this.removeProfilePhoto();
    const photo = await this.avatarPicker.pick();
    if (!photo) return;
    // Shown before the upload ends; if that fails, the error handler clears it and the record's
    // picture returns.
    this.safeAvatarUrl = this.files.viewable(photo);
    await this.qv.attempt(
      async () => {
        await this.userSvc.updateAvatar(photo);
        await this.refresh();
      },
      error => {
        this.safeAvatarUrl = undefined;
        this.failure('Could not upload avatar image.')(error);
      },
    );
    this.photoSvc.discard(photo);
  }

  protected async addCoverPhoto(): Promise<void> {
    const photo = await this.photoSvc.actionSheet();
    if (!photo) return;
    const address = this.files.viewable(photo);
    this.uploadingCoverPhoto = true;
    try {
      await this.userSvc.updateCoverPhoto(photo);
      // Shows the local photo until `refresh` replaces it with the address from the record. The
      // comparison in `finally` tells whether that has happened.
      this.coverPhotoUrl = address;
      await this.refresh();
    } catch (error) {
      this.failure('Could not upload cover photo image.')(error);
    } finally {
      this.uploadingCoverPhoto = false;
      // It is still shown if the record could not be refreshed.
      if (this.coverPhotoUrl !== address) this.photoSvc.discard(photo);
    }
  }

  protected async removeCoverPhoto(): Promise<void> {
    // Declining the question ends here, before anything is sent.
    if (!(await this.qv.confirmDelete('Remove Photo', 'Are you sure you want to remove this cover photo? There is NO undo.'))) return;
    await this.qv.attempt(async () => {
      await this.userSvc.removeCoverPhoto();
      this.coverPhotoUrl = '';
      await this.refresh({ user_cover_photo: '' });
    }, this.failure());
  }

  private async removeProfilePhoto(): Promise<void> {
    if (!(await this.qv.confirmDelete('Remove Photo', 'Are you sure you want to remove this profile picture? There is NO undo.'))) return;
    await this.qv.attempt(async () => {
      await this.userSvc.removeProfilePhoto();
      // Both must be cleared, since `checkGravatar` looks at the picked avatar as well as the
      // stored one.
      this.safeAvatarUrl = undefined;
      this.avatarUrl = '';
      void this.refresh({ user_avatar: '', user_avatar_hd: '' });
    }, this.failure('Could not remove profile photo.'));
  }

  /**
   * Builds an error handler for one message. After a refusal the record is not read again; after
   * other errors it is, as the outcome is unknown.
   */
  private failure(message?: string): (error: unknown) => void {
    return error => {
      this.qv.handleError(error, message);
      // The change may have been made all the same.
      if (!isRefusal(error)) void this.refresh();
    };
  }

  private async refresh(change?: Partial<UserDetails>): Promise<void> {
    const user = await this.userSvc.refresh(change);
    // Without a record the form stays as it is.
    if (user) this.reset(user);
  }

  /** Shows the record, except in the fields that the user has edited. */
  private reset(user: UserDetails): void {
    // If the record said "Ann" and now says "Anne", an untouched field becomes "Anne", but one
    // edited to "Anna" stays. A field typed back to "Ann" counts as untouched.
    const { first_name, last_name, location, settings, bio } = user;
    const recorded = { firstName: first_name, lastName: last_name, location, emailAddress: settings?.email_address, bio };
    for (const field of Object.keys(recorded) as (keyof ProfileEdit)[])
      if (this.userData[field] === this.recorded[field]) this.userData[field] = recorded[field];
    // Replaced after the loop, which still needs the old values to recognize edits.
    this.recorded = recorded;
    // `safeAvatarUrl` is not touched, so a newly picked avatar stays on show after a refresh.
    this.avatarUrl = user.user_avatar;
    this.coverPhotoUrl = user.user_cover_photo;
  }
}
