import { newToken } from './secrets';

/**
 * Issues tickets to users whom one part of the service has checked, so that another part lets them
 * in. Each ticket works once, and only for a limited time.
 */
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
