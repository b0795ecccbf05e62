/*
 * Draws loading placeholders, messages and rating stars from fixed values in the template. The
 * class is empty, so a new state goes into the template, plus the imports list if it brings
 * another component.
 */
import { Component } from '@angular/core';
import { CenteredSpinner } from '../../src/components/state/centered-spinner';
import { Message } from '../../src/components/state/message';
import { MoreArrow } from '../../src/components/rows/more-arrow';
import { QvCard } from '../../src/components/controls/qv-card';
import { RatingStars } from '../../src/components/controls/rating-stars';
import { Skeleton } from '../../src/components/state/skeleton';

/**
 * The ratings run from 0 to 5 with fractions such as 0.13 and 3.62 that fall between half steps,
 * and the number beside the stars lets one compare. They are tracked by value, so keep them
 * distinct.
 */
@Component({
  selector: 'show-basics',
  imports: [CenteredSpinner, Message, MoreArrow, QvCard, RatingStars, Skeleton],
  template: `
    <h3 class="lab">Loading</h3>
    <centered-spinner />
    <qv-skeleton of="cards" />
    <qv-card><qv-skeleton /></qv-card>

    <h3 class="lab">Messages</h3>
    <qv-card>
      <qv-message>
        <p>You don't appear to have any Friends Activity. Let's add some friends!</p>
        <button class="btn main">Add Friends</button>
      </qv-message>
    </qv-card>
    <qv-card>
      <qv-message kind="error">
        <p>Something has gone wrong.</p>
        <button class="btn line">Try again?</button>
      </qv-message>
    </qv-card>

    <h3 class="lab">Card and ratings</h3>
    <qv-card>
      <h2>Recommended <more-arrow /></h2>
      @for (rating of [0, 0.13, 2.5, 3.62, 5]; track rating) {
        <div class="row">
          <rating-stars [rating]="rating" /><span class="num">{{ rating }}</span>
        </div>
      }
    </qv-card>
  `,
})
export class Basics {}
