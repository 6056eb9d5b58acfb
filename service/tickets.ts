import { newToken } from './secrets';

/** Lets somebody whom one part of the house has checked into another: once, and for so long. */
export class Tickets<Pass> {
  private readonly kept = new Map<string, { pass: Pass; until: number }>();

  constructor(private readonly milliseconds: number) {}

  issue(pass: Pass): { ticket: string; until: number } {
    const now = Date.now();
    for (const [ticket, { until }] of this.kept) {
      if (until > now) break;
      this.kept.delete(ticket);
    }
    const ticket = newToken();
    const until = now + this.milliseconds;
    this.kept.set(ticket, { pass, until });
    return { ticket, until };
  }

  redeem(ticket: string): Pass | null {
    const found = this.kept.get(ticket);
    this.kept.delete(ticket);
    return found && found.until > Date.now() ? found.pass : null;
  }
}
