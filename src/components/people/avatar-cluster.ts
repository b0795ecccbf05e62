import { Component, Input } from '@angular/core';
import type { Url, UserEntry } from '../../core/records';
import { Icon } from '../../theme/icon';
import { Avatar } from './avatar';

const PLACES = 4;

/** The first four of some people, two by two in the place of one avatar; or the first labels of a list, in the place of one label. */
@Component({
  selector: 'avatar-cluster',
  imports: [Avatar, Icon],
  host: { class: 'cluster', '[class.labels]': '!!images' },
  template: `
    @if (images) {
      @for (place of places; track place) {
        @if (images[place]; as image) {
          <img [src]="image" alt="" loading="lazy" decoding="async" />
        } @else {
          <i></i>
        }
      }
    } @else {
      @for (entry of people?.slice(0, places.length); track entry.user.uid) {
        <qv-avatar [user]="entry.user" alt="" />
      } @empty {
        <qv-icon name="user" />
      }
    }
  `,
})
export class AvatarCluster {
  @Input() people?: UserEntry[];
  /** A short list leaves some places blank. */
  @Input() images?: Url[];

  protected readonly places = Array.from({ length: PLACES }, (_, place) => place);
}
