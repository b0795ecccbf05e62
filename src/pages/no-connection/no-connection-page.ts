/*
 * Pings the server and publishes 'system:connection-ok' once it answers; it does not close itself.
 * The first attempt comes a second after the page opens, and further ones follow by timer or by
 * the Retry button, all through retry().
 */
import { Component, DestroyRef, OnDestroy, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { CenteredSpinner } from '../../components/state/centered-spinner';
import { ApiService } from '../../core/api/api-service';
import { EventBus } from '../../navigation/events';

/** Says that the server cannot be reached, and retries until it responds. */
@Component({
  selector: 'page-no-connection',
  imports: [PAGE_FRAME, CenteredSpinner],
  template: `
    <ion-content class="cover">
      <div class="msg">
        <h1>No Connection</h1>
        <p>We're sorry, but we're unable to connect to Quorvel right now.</p>
        <p>Please try again</p>
        @if (retrying) {
          <p class="lab">Trying connection...</p>
          <centered-spinner />
        } @else {
          <button type="button" class="btn main" (click)="retry()">Retry</button>
        }
      </div>
    </ion-content>
  `,
  styleUrl: './no-connection-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class NoConnectionPage implements OnInit, OnDestroy {
  private readonly qv = inject(ApiService);
  private readonly events = inject(EventBus);
  private readonly destroyRef = inject(DestroyRef);

  protected retrying = false;
  private retries = 0;
  private timer?: ReturnType<typeof setTimeout>;

  ngOnInit(): void {
    this.retryIn(1000);
  }

  ngOnDestroy(): void {
    clearTimeout(this.timer);
  }

  /** Only an automatic attempt schedules the next one. */
  protected async retry(automatic = false): Promise<void> {
    // A press of the button replaces the waiting automatic attempt, so the two do not both run.
    clearTimeout(this.timer);
    if (this.retrying) return;
    this.retrying = true;
    try {
      // The wait grows with the square of the count: 500 ms after the first failed automatic
      // attempt, then 2000, 4500 and 8000. The page can go during the ping, after ngOnDestroy()
      // has cleared the timer, hence the check before setting a new one.
      if (await this.qv.ping()) this.events.publish('system:connection-ok');
      else if (automatic && !this.destroyRef.destroyed) this.retryIn(500 * (++this.retries) ** 2);
    } catch (error) {
      this.qv.logError(error);
    } finally {
      this.retrying = false;
    }
  }

  private retryIn(milliseconds: number): void {
    this.timer = setTimeout(() => void this.retry(true), milliseconds);
  }
}
