import { Refusal } from './refusal';

/**
 * How many phones may share one address, in a full living room. Limits by address must be high
 * enough for all of them.
 */
export const PHONES_OF_A_HOME = 30;

type Attempt = { at: number; what: unknown };

/** Counts attempts by key, and refuses more than `count` within `milliseconds`. */
export class RateLimit {
  private readonly attempts = new Map<string, Attempt[]>();
  private swept = 0;

  constructor(
    private readonly count: number,
    private readonly milliseconds: number,
    private readonly now: () => number = Date.now,
  ) {}

  /**
   * Counts an attempt, and refuses it if there were too many. Attempts with the same `what`, such
   * as the id of a repeated request, count as one.
   */
  countAttempt(key: string | number, what: unknown = {}): void {
    const at = this.now();
    const others = this.recent(key, at).filter((attempt) => attempt.what !== what);
    if (others.length >= this.count) throw new Refusal('rate_limited');
    this.attempts.set(`${key}`, [...others, { at, what }]);
    this.sweep(at);
  }

  /** Refuses if no attempt is left, without counting one. */
  check(key: string | number): void {
    if (this.recent(key, this.now()).length >= this.count) throw new Refusal('rate_limited');
  }

  forget(key: string | number): void {
    this.attempts.delete(`${key}`);
  }

  private recent(key: string | number, now: number): Attempt[] {
    const known = this.attempts.get(`${key}`) ?? [];
    // Leaves out what was counted while the clock was ahead: it would lock people out for as long.
    return known.filter(({ at }) => Math.abs(now - at) < this.milliseconds);
  }

  private sweep(now: number): void {
    if (now - this.swept < this.milliseconds) return;
    this.swept = now;
    for (const key of [...this.attempts.keys()]) {
      if (this.recent(key, now).length === 0) this.attempts.delete(key);
    }
  }
}
