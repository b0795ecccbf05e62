import { Injectable, inject } from '@angular/core';
import { EventBus } from '../../navigation/events';
import { isRefusal } from './api-response';
import { ApiService } from './api-service';
import { report } from './report';
import { SessionEnded } from './session';

const FIRST_WAIT_MS = 2000;
const LAST_WAIT_MS = 60_000;

/**
 * Publishes "system:network-correct" when the service can be reached again. The phone or the browser only tells that there is some network:
 * it may lead nowhere, or the service itself may have been away.
 */
@Injectable({ providedIn: 'root' })
export class Connection {
  private readonly events = inject(EventBus);
  private readonly qv = inject(ApiService);

  private isLost = false;
  private isAsking = false;
  private wait = FIRST_WAIT_MS;
  private next?: ReturnType<typeof setTimeout>;
  /** How often the network has come back. */
  private returns = 0;

  constructor() {
    // Others publish it too: the phone's own watch, and the network bar.
    this.events.subscribe('system:network-correct', () => {
      clearTimeout(this.next);
      this.isLost = false;
      this.wait = FIRST_WAIT_MS;
      this.returns++;
    });
  }

  /** Call it when a request got no answer. If the service does answer now, only that request was lost, and nothing is published. */
  missedAnswer(): void {
    if (!this.isLost) void this.ask();
  }

  /** Call it when there is some network again. */
  foundNetwork(): void {
    this.isLost = true;
    this.wait = FIRST_WAIT_MS;
    void this.ask();
  }

  /**
   * Does work for the signed-in user in the background, and does it again each time the network is back until the service has answered;
   * after a failure of the service itself also at growing distances. `failure` hears of the first failure only.
   */
  async insist(work: () => Promise<void>, failure: (error: unknown) => void): Promise<void> {
    let tell = failure;
    let isSignedIn = true;
    let wait = FIRST_WAIT_MS;
    while (isSignedIn) {
      const { returns } = this;
      try {
        return await work();
      } catch (error) {
        if (error instanceof SessionEnded) return;
        tell(error);
        if (isRefusal(error) && error.status < 500) return;
        tell = report;
        // What was sent before the network came back may fail only after that.
        if (returns !== this.returns) continue;
        this.missedAnswer();
        isSignedIn = await this.nextChance(isRefusal(error) ? (wait *= 2) : undefined);
      }
    }
  }

  /** Resolves when the network is back or after this time, or with false when the user has signed out. */
  private nextChance(wait?: number): Promise<boolean> {
    return new Promise(done => {
      const end = (isChance: boolean) => {
        for (const stop of stops) stop();
        done(isChance);
      };
      const timer = wait && setTimeout(() => end(true), wait);
      const stops = [
        () => clearTimeout(timer),
        this.events.subscribe('system:network-correct', () => end(true)),
        this.events.subscribe('user:logout', () => end(false)),
      ];
    });
  }

  private async ask(): Promise<void> {
    if (this.isAsking) return;
    clearTimeout(this.next);
    this.isAsking = true;
    const isReached = await this.qv.ping();
    this.isAsking = false;
    if (isReached && this.isLost) this.events.publish('system:network-correct');
    if (isReached) return;
    this.isLost = true;
    this.next = setTimeout(() => void this.ask(), this.wait);
    this.wait = Math.min(this.wait * 2, LAST_WAIT_MS);
  }
}
