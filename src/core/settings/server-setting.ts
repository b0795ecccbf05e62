import { isRefusal } from '../api/api-response';
import { SessionEnded } from '../api/session';

/**
 * A setting that the server keeps. A change shows at once. One request runs at a time, and the latest choice follows it; when that is
 * refused, the setting goes back to what the server last confirmed.
 */
export class ServerSetting<T> {
  /** What the page shows. */
  value: T;

  private confirmed: T;
  private confirmations = 0;
  private sending?: Promise<void>;

  constructor(
    initial: T,
    private readonly send: (value: T) => Promise<unknown>,
    /** Called after each failed request, with `value` already put back. */
    private readonly onFailure?: (error: unknown) => void,
    /** Asks the server for its value, to learn whether it has taken a change whose response was lost. */
    private readonly read?: () => Promise<T>,
  ) {
    this.value = this.confirmed = initial;
  }

  /** The user's choice. Never rejects; resolves when no request is left. */
  change(value: T): Promise<void> {
    this.value = value;
    if (value !== this.confirmed) this.sending ??= this.sendLatest();
    return this.sending ?? Promise.resolve();
  }

  /**
   * Call it when a request for the server's value starts, and pass that value to the function it returns. The value is ignored if a change
   * was confirmed meanwhile, since it may be older.
   */
  beginLoad(): (loaded: T) => void {
    const before = this.confirmations;
    return loaded => {
      if (this.confirmations !== before) return;
      this.confirmed = loaded;
      if (!this.sending) this.value = loaded;
    };
  }

  private async sendLatest(): Promise<void> {
    while (this.value !== this.confirmed) {
      const sent = this.value;
      try {
        await this.send(sent);
        this.confirm(sent);
      } catch (error) {
        if (error instanceof SessionEnded) return; // the failure must not be stored as the next user's choice
        const held = isRefusal(error) ? undefined : await this.read?.().catch(() => undefined);
        if (held !== undefined) this.confirm(held);
        if (this.confirmed === sent) continue;
        if (this.value === sent) this.value = this.confirmed;
        this.onFailure?.(error);
      }
    }
    this.sending = undefined;
  }

  private confirm(value: T): void {
    this.confirmed = value;
    this.confirmations++;
  }
}

/** The switches of a page, whose states all come from one record `R` of the server. They are off until it has loaded. */
export class ServerSwitches<R> {
  /** The record has loaded. Before that, a switch must not be shown as off. */
  isKnown = false;
  private readonly switches: { setting: ServerSetting<boolean>; isOn: (record: R) => boolean }[] = [];

  constructor(private readonly request: () => Promise<R>) {}

  add(isOn: (record: R) => boolean, send: (on: boolean) => Promise<unknown>, onFailure?: (error: unknown) => void): ServerSetting<boolean> {
    const setting = new ServerSetting<boolean>(false, send, onFailure, async () => isOn(await this.request()));
    this.switches.push({ setting, isOn });
    return setting;
  }

  /** Sets the switches from the response of a request that has just started, and passes the record on. Sends nothing. */
  async load(response = this.request()): Promise<R> {
    const updates = this.switches.map(({ setting, isOn }) => ({ take: setting.beginLoad(), isOn }));
    const record = await response;
    for (const { take, isOn } of updates) take(isOn(record));
    this.isKnown = true;
    return record;
  }
}

/** A switch's state as a form field. */
export const formFlag = (on: boolean): '1' | '0' => (on ? '1' : '0');
