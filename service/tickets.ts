import { newToken } from './secrets';

/** Lets somebody whom one part of the house has checked into another: once, and for so long. */
export class Tickets<Pass> {
  private readonly kept = new Map<string, { pass: Pass; until: number }>();

  constructor(private readonly milliseconds: number) {}

  issue(pass: Pass): string {
    const now = Date.now();
    for (const [ticket, { until }] of this.kept) {
      if (until > now) break;
      this.kept.delete(ticket);
    }
    const ticket = newToken();
    this.kept.set(ticket, { pass, until: now + this.milliseconds });
    return ticket;
  }

  redeem(ticket: string): Pass | null {
    const found = this.kept.get(ticket);
    this.kept.delete(ticket);
    return found && found.until > Date.now() ? found.pass : null;
  }
}
