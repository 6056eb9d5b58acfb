import { type ServerTimes, timeLeft } from '@/table/seat/clock';

const CHECK_MS = 250;
const LAST_SECONDS = 3;

/** Counts the last seconds of a turn, also when the table is hidden for a while and shown again. */
export class ClockTicker {
  private clock: ServerTimes = { deadline: 0, serverNow: 0 };
  /** When this device first received these times, by its own clock. */
  private receivedAt = 0;

  setClock({ deadline, serverNow }: ServerTimes): void {
    const { clock } = this;
    if (clock.deadline === deadline && clock.serverNow === serverNow) return;
    this.clock = { deadline, serverNow };
    this.receivedAt = Date.now();
  }

  /**
   * During the last three seconds, calls `tick` several times a second with the seconds that are
   * left. Returns a function that stops it.
   */
  start(tick: (seconds: number) => void): () => void {
    const timer = setInterval(() => {
      const seconds = Math.ceil(timeLeft(this.clock, this.receivedAt, Date.now()) / 1000);
      if (seconds >= 1 && seconds <= LAST_SECONDS) tick(seconds);
    }, CHECK_MS);
    return () => clearInterval(timer);
  }
}
