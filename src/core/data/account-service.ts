/*
 * Covers the signed-in user's account: signing in and up, social links, settings, profile,
 * pictures and messages. Sign-in, sign-up and the lookups around them use the `AsClient` requests
 * of `ApiService`; the others use its plain `get` and `post`, and picture files go through
 * `PhotoSender`. `add` ties several steps together: it gets a token from `authIfKnown` or
 * `create`, stores it, and only then sends a picture. The class holds no account data of its own,
 * so each call asks the server.
 */
import { inject } from '@angular/core';
import { DeviceInfo } from '../../platform/device-info';
import { Platform } from '../../platform/platform';
import { isRefusal } from '../api/api-response';
import { ApiService } from '../api/api-service';
import { apiPath, withQuery } from '../api/paths';
import { phoneRecord } from '../phone/phone-record';
import { PhotoSender } from '../photos/photo-sender';
import { AccountMessage, Checkin, Country, Id, Items, Url, UserPref, UserSettings } from '../records';
import { withDefaults } from '../records/defaults';
import { FacebookProfile, UserData } from '../records/models';
import { present } from './checkin-data';

export type SocialType = 'facebook' | 'twitter' | 'foursquare';
/**
 * A switch is text, and '0' is truthy in JavaScript. Compare with '1' instead of testing the value
 * itself.
 */
type Switch = '0' | '1';

export interface AccountSettings {
  account_private?: Switch;
  is_search?: Switch;
  oc_privacy?: Switch;
  badges_to_twitter?: Switch;
  badges_to_facebook?: Switch;
  checkins_to_twitter?: Switch;
  checkins_to_facebook?: Switch;
  checkins_to_4sq?: Switch;
  is_toast_option?: Switch;
  is_comment_option?: Switch;
  is_friend_option?: Switch;
}

/** A field that is missing keeps its value; an empty one is cleared. */
export interface ProfileEdit {
  firstName?: string;
  lastName?: string;
  location?: string;
  emailAddress?: string;
  bio?: string;
}

/** The endpoints of `UserService` for the user's own account. */
export abstract class AccountService {
  /**
   * Shared with the subclass. The fields call `inject`, so an instance can only be made in an
   * injection context.
   */
  protected readonly qv = inject(ApiService);
  private readonly sender = inject(PhotoSender);
  private readonly device = inject(DeviceInfo);
  private readonly platform = inject(Platform);

  /** Signs in and returns the access token. */
  async auth(userName: string, password: string): Promise<string> {
    // Only fetches the token. Storing it is left to the caller, whereas `add` stores its token
    // itself.
    const { access_token } = await this.qv.postAsClient<{ access_token: string }>('/xauth', {
      user_name: userName,
      user_password: password,
    });
    return access_token;
  }

  /**
   * Signs up and in, and returns the access token. A failed avatar upload does not fail the sign-up. `mayExist`: the response to an earlier
   * sign-up was lost, so the user is signed in if the account is there.
   */
  async add(user: Partial<UserData>, mayExist = false): Promise<string> {
    // Without `mayExist` the account is created straight away. With it, `authIfKnown` goes first:
    // a token from there skips `create`, undefined leads on to `create`, and an error other than a
    // refusal ends the sign-up before anything is created.
    const access_token = (mayExist && (await this.authIfKnown(user))) || (await this.create(user));
    // The picture is meant for the new account, so the token has to be in place before either
    // upload starts. A failure here rejects, as it lies outside the `try`.
    await this.qv.setAccessToken(access_token);
    try {
      // A local file wins over the address of a picture. With neither, no picture request is made.
      if (user.avatarFileUrl) await this.updateAvatar(user.avatarFileUrl);
      else if (user.picture) await this.updateAvatarFacebook(user.picture);
    } catch (error) {
      // The introduction, which opens after the sign-up, would cover the alert.
      await this.qv.explainFirst(error, 'Could not upload avatar');
    }
    return access_token;
  }

  async countries(): Promise<Country[]> {
    return (await this.qv.getAsClient<Items<Country>>('/helpers/list_user_countries')).items;
  }

  /** Finds the account that is linked to a social login. */
  checkSocial(type: SocialType, token: string): Promise<{ result: string; access_token?: string; email?: string }> {
    // `access_token` and `email` are optional, so callers must cope with a reply that has only
    // `result`.
    return this.qv.postAsClient('/account/checksocial', { social_type: type, social_token: token });
  }

  facebookCall(token: string): Promise<FacebookProfile> {
    return this.qv.postAsClient('/helpers/facebook_call', { fb_token: token });
  }

  facebookCallPermission(): Promise<{ data?: { permission: string; status: string }[] }> {
    return this.qv.get('/helpers/facebook_permissions');
  }

  addSocial(type: SocialType, token: string, accountId: string, accountName: string): Promise<object> {
    return this.qv.post('/account/addsocial', { social_type: type, social_token: token, account_id: accountId, account_name: accountName });
  }

  removeSocial(type: SocialType): Promise<object> {
    return this.qv.post('/account/removesocial', { social_type: type });
  }

  trackFacebookShare(checkinId: Id, postId?: string): Promise<object> {
    return this.qv.post(apiPath('/helpers/track_facebook_social_share', checkinId), { post_id: postId });
  }

  shareToFacebook({ checkin_id, checkin_comment, venue }: Checkin): Promise<object> {
    // For a check-in without a venue, `venue_id` is set to false instead of being left undefined.
    return this.qv.post('/share/facebook', { checkin_id, shout: checkin_comment, venue_id: present(venue)?.venue_id ?? false });
  }

  async settings(): Promise<UserSettings> {
    const { user } = await this.qv.get<{ user: UserSettings }>('/account/usersettings');
    // The defaults given here cover `contact` alone: its three names fall back to empty texts.
    return withDefaults(user, { contact: { twitter: '', facebook: '', foursquare: '' } });
  }

  updateAccountSettings(settings: AccountSettings): Promise<object> {
    return this.qv.post('/account/updatesettings', { ...settings });
  }

  async prefs(): Promise<UserPref[]> {
    return (await this.qv.get<Items<UserPref>>('/user/prefs')).items;
  }

  setPrefs(name: string, value: string | number, attribute: string): Promise<object> {
    return this.qv.post('/user/prefs', { pref_name: name, pref_value: value, pref_attr: attribute });
  }

  changePassword(oldPassword: string, newPassword: string): Promise<object> {
    return this.qv.post('/account/changepassword', { old_password: oldPassword, new_password: newPassword });
  }

  updateUsername(userName: string): Promise<object> {
    return this.qv.post('/account/updateusername', { user_name: userName });
  }

  updateProfile({ firstName, lastName, location, emailAddress, bio }: ProfileEdit): Promise<object> {
    // Renames the fields for the server. A missing one stays undefined and an empty one stays an
    // empty text, which keeps the difference that `ProfileEdit` relies on.
    const form = { first_name: firstName, last_name: lastName, location, email_address: emailAddress, bio };
    return this.qv.post('/account/updateprofile', form);
  }

  /** Returns the raw response body, like the upload of the cover photo. */
  async updateAvatar(file: string): Promise<string> {
    // The result is the `done` of what `send` resolves with. Returning it from an async method
    // also waits for it, should it be a promise.
    return (await this.sender.send('/account/updateavatar', file)).done;
  }

  updateAvatarFacebook(picture: Url): Promise<object> {
    // Uses the same endpoint as `updateAvatar`, but sends the picture's address in a form field
    // instead of a file.
    return this.qv.post('/account/updateavatar', { facebook_url: picture });
  }

  async updateCoverPhoto(file: string): Promise<string> {
    return (await this.sender.send('/account/updatecover', file)).done;
  }

  removeProfilePhoto(): Promise<object> {
    return this.qv.post('/account/deleteavatar');
  }

  removeCoverPhoto(): Promise<object> {
    return this.qv.post('/account/deletecover');
  }

  /** Starts the check of the user's e-mail address. */
  verifiyEmailCheck(): Promise<object> {
    return this.qv.get('/helpers/verifiyemail');
  }

  async getAccountMessages(): Promise<Items<AccountMessage>> {
    // The phone record is put together only on a device; elsewhere the query stays empty.
    return this.qv.get(withQuery('/account/messages', this.platform.isDevice ? await phoneRecord(this.device) : {}));
  }

  hideAccountMessage(messageId: Id, reason: 'close' | 'action' | 'backbutton'): Promise<object> {
    return this.qv.post(apiPath('/account/hidemessage', messageId), { reason });
  }

  private async create(user: Partial<UserData>): Promise<string> {
    return (await this.qv.postAsClient<{ access_token: string }>('/account/add', { ...user })).access_token;
  }

  /** Resolves with undefined when there is no such account. */
  private async authIfKnown({ user_name = '', password = '' }: Partial<UserData>): Promise<string | undefined> {
    // A missing name or password becomes an empty text, so the request is made in any case and the
    // server decides.
    try {
      // The `await` matters: without it a rejected sign-in would leave the method without passing
      // through the `catch`.
      return await this.auth(user_name, password);
    } catch (error) {
      // Only a refusal counts as "no such account". After any other error, such as a lost
      // connection, it is still open whether the account exists, so the error goes on and `add`
      // does not create a second one.
      if (isRefusal(error)) return undefined;
      throw error;
    }
  }
}
