import { newToken } from './secrets';

/**
 * Issues tickets to users whom one part of the service has checked, so that another part lets them
 * in. Each ticket works once, and only for a limited time.
 */
export class Tickets<Pass> {
  private readonly kept = new Map<string, { pass: Pass; until: number }>();

  constructor(private readonly milliseconds: number) {}

  issue(pass: Pass): string {
    for (const [ticket, { until }] of this.kept) {
      if (this.isValid(until)) break;
      this.kept.delete(ticket);
    }
    const ticket = newToken();
    this.kept.set(ticket, { pass, until: Date.now() + this.milliseconds });
    return ticket;
  }

  redeem(ticket: string): Pass | null {
    const found = this.kept.get(ticket);
    this.kept.delete(ticket);
    return found && this.isValid(found.until) ? found.pass : null;
  }

  /** A ticket that was issued while the clock was ahead would be valid for too long. */
  private isValid(until: number): boolean {
    const left = until - Date.now();
    return left > 0 && left <= this.milliseconds;
  }
}
