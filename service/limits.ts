import { Refusal } from './refusal';

/** Counts attempts by key, and refuses more than `count` within `milliseconds`. */
export class Limit {
  private readonly attempts = new Map<string, number[]>();

  constructor(
    private readonly count: number,
    private readonly milliseconds: number,
    private readonly now: () => number = Date.now,
  ) {}

  take(key: string): void {
    const now = this.now();
    const recent = this.recent(key, now);
    if (recent.length >= this.count) throw new Refusal('rate_limited');
    this.attempts.set(key, [...recent, now]);
    if (this.attempts.size > 10_000) this.sweep(now);
  }

  forget(key: string): void {
    this.attempts.delete(key);
  }

  private recent(key: string, now: number): number[] {
    return (this.attempts.get(key) ?? []).filter((time) => now - time < this.milliseconds);
  }

  private sweep(now: number): void {
    for (const key of [...this.attempts.keys()]) {
      if (this.recent(key, now).length === 0) this.attempts.delete(key);
    }
  }
}
