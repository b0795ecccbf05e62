/** A seeded generator: the same numbers at each start, so that tests and pictures can rely on them. */
export class Random {
  private state: number;

  /**
   * A number is used as it is, while a text goes through `hash`, so equal names give equal
   * sequences.
   */
  constructor(seed: number | string) {
    this.state = typeof seed === 'number' ? seed : hash(seed);
  }

  /** 0 to 1. */
  next(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let t = Math.imul(this.state ^ (this.state >>> 15), 1 | this.state);
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
    // `>>> 0` makes the value unsigned, and dividing by 2 ** 32 then keeps it below 1, which the
    // indexing in `pick` and `sample` relies on.
    return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
  }

  between(low: number, high: number): number {
    return low + this.next() * (high - low);
  }

  integer(low: number, high: number): number {
    // `high` is included: for 1 to 3 the value lies from 1 to just under 4, and rounds down to 1,
    // 2 or 3.
    return Math.floor(this.between(low, high + 1));
  }

  pick<T>(from: readonly T[]): T {
    return from[Math.floor(this.next() * from.length)];
  }

  sample<T>(from: readonly T[], count: number): T[] {
    const rest = [...from];
    // Each pick is removed from the copy, so no position is drawn twice.
    return Array.from({ length: Math.min(count, rest.length) }, () => rest.splice(Math.floor(this.next() * rest.length), 1)[0]);
  }

  chance(of: number): boolean {
    return this.next() < of;
  }
}

export function hash(text: string): number {
  let value = 2166136261;
  for (let i = 0; i < text.length; i++) value = Math.imul(value ^ text.charCodeAt(i), 16777619);
  return value >>> 0;
}
