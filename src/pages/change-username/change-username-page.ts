import { Component, Input, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FormField } from '../../components/controls/form-field';
import { QvCard } from '../../components/controls/qv-card';
import { PAGE_FRAME } from '../../components/page-frame';
import { isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { trackPageViews } from '../../core/phone/page-views';
import { ToastService } from '../../core/phone/toast-service';

@Component({
  selector: 'page-change-username',
  imports: [PAGE_FRAME, FormField, FormsModule, QvCard],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" [iosText]="params?.backButtonTitle ? undefined : 'Account'" />
        <ion-title>Change Username</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <form class="cardpad" (submit)="changeUsername()">
          <p>
            Your username is used to log in to Quorvel. If you want to edit your display name (real name), please go back and modify your
            "Profile" settings.
          </p>
          <qv-field label="Enter new username">
            <input name="username" autocomplete="off" autocapitalize="none" autocorrect="off" spellcheck="false" [(ngModel)]="username" />
          </qv-field>
          <button class="btn main" [disabled]="!isFormValid()">Save Username</button>
        </form>
      </qv-card>
    </ion-content>
  `,
})
export class ChangeUsernamePage {
  /** `backButtonTitle`: the page below is not the account menu. */
  @Input() params?: { backButtonTitle?: boolean };

  private readonly qv = inject(ApiService);
  private readonly toastSvc = inject(ToastService);
  private readonly userSvc = inject(UserService);

  protected username = '';

  constructor() {
    trackPageViews('ChangeUsernamePage');
  }

  protected isFormValid(): boolean {
    return !!this.username;
  }

  protected async changeUsername(): Promise<void> {
    const user_name = this.username;
    if (!(await this.qv.confirm('Update Username', 'Are you sure you want to change your username?', 'Yes'))) return;
    const fail = (error: unknown) => {
      this.qv.handleError(error, 'Could not change username');
      // The name may have been changed all the same.
      if (!isRefusal(error)) void this.userSvc.refresh();
    };
    if (!(await this.qv.attempt(() => this.userSvc.updateUsername(user_name), fail))) return;
    this.toastSvc.toast('Your username has been updated!');
    await this.userSvc.refresh({ user_name });
  }
}
