/*
 * Backs the header card of a profile with the join date, the linked social networks and a larger
 * view of the picture. The networks table drives both the filter for what is linked and the
 * address opened by visit. Relationship buttons and page links are delegated to injected services.
 */
import { Component, Input, inject } from '@angular/core';
import { TrackClick } from '../../components/controls/track-click';
import { Avatar } from '../../components/people/avatar';
import { MoreArrow } from '../../components/rows/more-arrow';
import { DateFormatPipe } from '../../components/text/date-pipes';
import { ApiService } from '../../core/api/api-service';
import { apiPath } from '../../core/api/paths';
import { buildSettings } from '../../core/build-settings';
import { utcDay } from '../../core/dates';
import { Overlays } from '../../navigation/overlays';
import { Icon } from '../../theme/icon';
import { KnownUser, Profile } from './profile';
import { ProfileLinks } from './profile-links';
import { RelationshipActions } from './relationship-actions';

const networks = [
  { key: 'twitter', label: 'Twitter', url: (name: string) => buildSettings.twitterSite + apiPath('', name.replace('@', '')) },
  { key: 'facebook', label: 'Facebook', url: (name: string) => buildSettings.facebookSite + apiPath('', name) },
  { key: 'foursquare', label: 'Foursquare', url: (name: string) => buildSettings.foursquareSite + apiPath('/user', name) },
] as const;

/** The profile's header: picture, counts, name and the relationship buttons. */
@Component({
  selector: 'profile-head',
  imports: [Avatar, DateFormatPipe, Icon, MoreArrow, TrackClick],
  host: { class: 'card person' },
  templateUrl: './profile-head.html',
})
export class ProfileHead {
  @Input({ required: true }) user!: KnownUser;

  protected readonly actions = inject(RelationshipActions);
  protected readonly links = inject(ProfileLinks);
  protected readonly profile = inject(Profile);
  protected readonly qv = inject(ApiService);
  private readonly overlays = inject(Overlays);

  protected readonly moderatorFAQ = `${buildSettings.shortLinks}/modappfaq`;

  /**
   * A missing or empty date is returned as it is, so utcDay runs only on a real value.
   */
  protected get dayJoined(): string | undefined {
    return this.user.date_joined && utcDay(this.user.date_joined);
  }

  /**
   * Networks with a missing or empty name drop out, and without a contact record the result is an
   * empty list. The order follows the table.
   */
  protected get linkedNetworks() {
    return networks.filter(({ key }) => this.user.contact?.[key]);
  }

  protected visit({ key, url }: (typeof networks)[number]): void {
    // The assertion relies on the entry coming from linkedNetworks, which lets through only
    // networks that the contact record names.
    void this.qv.visitURL(url(this.user.contact![key]));
  }

  protected viewLarger(): void {
    // Using || instead of ?? means an empty user_avatar_hd also falls back to the ordinary avatar.
    void this.overlays.modal('ImageDetailPage', { photo_url: this.user.user_avatar_hd || this.user.user_avatar });
  }
}
