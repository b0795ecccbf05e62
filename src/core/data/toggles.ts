import type { Id } from '../records';

/**
 * For states that the API can only toggle. Each thing has one request at a time: taps meanwhile change the wanted state, and another
 * request follows if the server's state still differs.
 */
export class Toggles {
  private readonly wanted = new Map<Id, boolean>();

  /**
   * `toggle` resolves with the server's new state. `show` is told the wanted state at once, and in the end the one that the server holds.
   * Rejects when a request fails. Resolves with false when an earlier call does the work.
   */
  async change(id: Id, isOn: boolean, toggle: () => Promise<boolean>, show: (isOn: boolean) => void): Promise<boolean> {
    const isSending = this.wanted.has(id);
    this.wanted.set(id, isOn);
    show(isOn);
    if (isSending) return false;
    let held = !isOn;
    try {
      // If it was changed on another device, the page is outdated and the first request does the opposite.
      let surprises = 0;
      while (this.wanted.get(id) !== held && surprises < 2) {
        const reply = await toggle();
        if (reply === held) surprises++;
        held = reply;
      }
      return true;
    } finally {
      this.wanted.delete(id);
      show(held);
    }
  }
}
