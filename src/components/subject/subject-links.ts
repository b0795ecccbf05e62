import { Component, Input, inject } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { encode } from '../../core/api/paths';
import type { drawings } from '../../theme/drawings';
import { Icon } from '../../theme/icon';
import { TrackClick } from '../controls/track-click';

export interface SocialLink {
  label: string;
  icon: keyof typeof drawings;
  url: string;
}

/** The link to the profile `name` below `base`; none without a name. */
export const profileLink = (label: string, icon: SocialLink['icon'], base: string, name?: string): SocialLink[] =>
  name ? [{ label, icon, url: `${base}/${encode(String(name))}` }] : [];

/** A row of buttons to social networks. */
@Component({
  selector: 'social-links',
  imports: [Icon, TrackClick],
  host: { class: 'actions stacked' },
  template: `
    @for (link of links; track link.label) {
      <button type="button" class="tap" [qvTrack]="screen && screen + ':Visit' + link.label" (click)="qv.visitURL(link.url)">
        <qv-icon class="i" [name]="link.icon" /> {{ link.label }}
      </button>
    }
  `,
})
export class SocialLinks {
  @Input({ required: true }) links!: SocialLink[];
  /** Analytics events are named "screen:VisitTwitter" and so on. */
  @Input() screen?: string;

  protected readonly qv = inject(ApiService);
}

/** A row that shows a web address and opens it. */
@Component({
  selector: 'website-row',
  imports: [Icon, TrackClick],
  template: `
    <button type="button" class="row tap one-line" [qvTrack]="track" (click)="qv.visitURL(url)">
      <qv-icon class="i" name="globe" /><span class="t cut">{{ url }}</span>
    </button>
  `,
})
export class WebsiteRow {
  @Input({ required: true }) url!: string;
  @Input() track?: string;

  protected readonly qv = inject(ApiService);
}
