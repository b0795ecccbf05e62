import { Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api-service';
import { Connection } from '../core/api/connection';
import { AppInit } from '../core/records';
import { SettingsService } from '../core/settings/settings-service';
import { EventBus } from '../navigation/events';

/** Copies the settings kept on the server to this phone. A field missing from the response leaves its setting unchanged. */
@Injectable({ providedIn: 'root' })
export class ServerSettings {
  private readonly connection = inject(Connection);
  private readonly events = inject(EventBus);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);

  setupAppInit(): Promise<void> {
    return this.connection.insist(
      async () => this.store(await this.settingsSvc.appInit()),
      error => this.qv.logError(error),
    );
  }

  private async store({ settings, servingTypes, appConfig, emailVerify, features }: AppInit): Promise<void> {
    const svc = this.settingsSvc;
    const sharing = settings?.user?.settings?.checkin;
    await Promise.all([
      sharing && svc.local(svc.CHECKINS_TO_FACEBOOK, sharing.checkin_to_facebook === 1),
      sharing && svc.local(svc.CHECKINS_TO_TWITTER, sharing.checkin_to_twitter === 1),
      sharing && svc.local(svc.CHECKINS_TO_SWARM, sharing.checkin_to_foursquare === 1),
      servingTypes && svc.local(svc.SERVING_STYLES, JSON.stringify(servingTypes.items)),
      appConfig && svc.storeFlags(appConfig),
      emailVerify && this.storeVerified(!!emailVerify.is_email_verified),
      features && svc.local(svc.CHECK_IN_COMMENT_EXTENDED, !!features.check_in_comment_extend),
      features && svc.local(svc.COMMENT_EXTENDED, !!features.comment_extended),
    ]);
  }

  private async storeVerified(isVerified: boolean): Promise<void> {
    await this.settingsSvc.local(this.settingsSvc.EMAIL_VERIFIED_STATUS, isVerified);
    this.events.publish('email:need-verify', !isVerified);
  }
}
