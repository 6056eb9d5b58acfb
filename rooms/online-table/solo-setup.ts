import type { Timers } from '@/rooms/live/timers';

import type { OnlineTable } from './online-table';
import { soloRetryDelay, soloSetupStep } from './parts/solo';

/**
 * Fills and starts a table against the computer, with one action after each change of the table.
 */
export class SoloSetup {
  private sent = '';
  private failures = 0;
  private resting = false;

  constructor(
    private readonly table: OnlineTable,
    private readonly timers: Timers,
  ) {}

  /**
   * Sends the next action, if one is due. `again` is called when a failed one may be tried again.
   */
  go(again: () => void): void {
    const { room, session, busy } = this.table.snapshot();
    if (!room || !session || busy) return;
    const step = soloSetupStep(room, session, this.table.claimPending());
    // The key includes the code, because the revisions of the next table start from the beginning
    // again.
    const key = step && `${room.code}:${step.key}`;
    if (!key || key === this.sent || this.resting) return;
    this.sent = key;
    void this.table.act(step.type).then((done) => {
      if (done) this.failures = 0;
      else this.rest(again);
    });
  }

  stop(): void {
    this.resting = false;
  }

  private rest(again: () => void): void {
    this.failures += 1;
    this.sent = '';
    this.resting = true;
    this.timers.after(soloRetryDelay(this.failures), () => {
      this.resting = false;
      again();
    });
  }
}
