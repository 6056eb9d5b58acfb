import { InvitationError } from '@/account/invitation-error';

/** With a turn every five seconds, requests pause for a minute. */
const TURNS_TO_SKIP = 11;

/**
 * Pauses a request that is repeated every few seconds, once the service has refused it because of
 * too many requests.
 */
export class Pace {
  private turnsToSkip = 0;

  /**
   * Whether to send the request in this turn. Call it once in each turn, because it counts them.
   */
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
