import { InvitationError } from './invitation-error';

/** Turns of five seconds: a minute. */
const TURNS_LEFT_OUT = 11;

/** Of what is read again every few seconds: less often once the service has been asked too much. */
export class Pace {
  private leftOut = 0;

  /** Asked once each turn. */
  isDue(): boolean {
    if (this.leftOut === 0) return true;
    this.leftOut -= 1;
    return false;
  }

  hear(error: unknown): void {
    const limited = error instanceof InvitationError && error.status === 429;
    this.leftOut = limited ? TURNS_LEFT_OUT : 0;
  }
}
