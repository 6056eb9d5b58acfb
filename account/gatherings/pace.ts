import { InvitationError } from './invitation-error';

/** Turns of five seconds: a minute. */
const TURNS_TO_SKIP = 11;

/** Of what is read again every few seconds: less often once the service has been asked too much. */
export class Pace {
  private turnsToSkip = 0;

  /** Asked once each turn. */
  isDue(): boolean {
    if (this.turnsToSkip === 0) return true;
    this.turnsToSkip -= 1;
    return false;
  }

  noteResult(error: unknown): void {
    const limited = error instanceof InvitationError && error.status === 429;
    this.turnsToSkip = limited ? TURNS_TO_SKIP : 0;
  }
}
