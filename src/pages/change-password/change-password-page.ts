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
  selector: 'page-change-password',
  imports: [PAGE_FRAME, FormField, FormsModule, QvCard],
  template: `
    <ion-header>
      <ion-toolbar>
        <qv-back-button slot="start" [iosText]="params?.backButtonTitle ? undefined : 'Account'" />
        <ion-title>Change Password</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <form class="cardpad" (submit)="changePassword()">
          <qv-field label="Current password">
            <input name="current" type="password" autocomplete="current-password" [(ngModel)]="currentPassword" />
          </qv-field>
          <qv-field label="New password">
            <input name="new" type="password" autocomplete="new-password" [(ngModel)]="newPassword" />
          </qv-field>
          <qv-field label="Confirm new password" [error]="difference">
            <input
              name="confirmation"
              type="password"
              autocomplete="new-password"
              [(ngModel)]="confirmNewPassword"
              (blur)="isConfirmed = true"
            />
          </qv-field>
          <button class="btn main" [disabled]="!isFormValid()">Change Password</button>
        </form>
      </qv-card>
    </ion-content>
  `,
})
export class ChangePasswordPage {
  /** `backButtonTitle`: the page below is not the account menu. */
  @Input() params?: { backButtonTitle?: boolean };

  private readonly qv = inject(ApiService);
  private readonly toastSvc = inject(ToastService);
  private readonly userSvc = inject(UserService);

  protected currentPassword = '';
  protected newPassword = '';
  protected confirmNewPassword = '';
  /** The user has left the field of the confirmation. */
  protected isConfirmed = false;
  /** A new password that was sent without an answer. It may be the current one by now. */
  private unanswered?: string;

  constructor() {
    trackPageViews('ChangePasswordPage');
  }

  /** While the confirmation is typed, it is right as far as it goes. */
  protected get difference(): string {
    const { newPassword, confirmNewPassword: typed } = this;
    const isSame = !typed || (this.isConfirmed ? newPassword === typed : newPassword.startsWith(typed));
    return isSame ? '' : 'The two new passwords are not the same.';
  }

  protected isFormValid(): boolean {
    return !!this.currentPassword && !!this.newPassword && this.newPassword === this.confirmNewPassword;
  }

  protected async changePassword(): Promise<void> {
    if (this.qv.loading.isOn) return;
    const change = () => this.send(this.currentPassword);
    if (await this.qv.attempt(change, 'Could not change password')) this.toastSvc.toast('Your password has been updated!');
  }

  private async send(oldPassword: string): Promise<object> {
    const { newPassword, unanswered } = this;
    this.unanswered = undefined;
    try {
      return await this.userSvc.changePassword(oldPassword, newPassword);
    } catch (error) {
      if (!isRefusal(error)) this.unanswered = newPassword;
      else if (unanswered !== undefined) return this.send(unanswered);
      throw error;
    }
  }
}
