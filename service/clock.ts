import { uptime } from 'node:os';

/** Whatever phones use lives for at least a day, so a smaller mistake of the clock ends nothing. */
const JUMP_MS = 12 * 60 * 60_000;
/** For how many seconds the clock is doubted after it was set ahead. */
const DOUBT = 5 * 60;

/** Returns when the machine was started. Only setting its clock changes this, not its sleep. */
const startedAt = () => Date.now() - uptime() * 1000;

/**
 * Returns the clock of the service. If the machine's clock is set ahead by a day or more, this one
 * follows only after five minutes. A mistake of one minute would otherwise end all tables, sign
 * people out and reward them for evenings to come, and none of that can be undone.
 */
export function steadyClock(): () => number {
  let latest = Date.now();
  let started = startedAt();
  let doubtedSince = Infinity;
  return () => {
    const now = Date.now();
    if (Math.abs(now - latest) > JUMP_MS) {
      const ahead = startedAt() - started;
      doubtedSince = Math.min(doubtedSince, uptime());
      // A machine that has just started may only now learn what time it is.
      const isDoubtful = uptime() > DOUBT && uptime() - doubtedSince < DOUBT;
      if (ahead > JUMP_MS && isDoubtful) return (latest = now - ahead);
      // Not reduced by a clock that is set back: if that was a mistake, its correction is no jump
      // ahead, and must not wait.
      started += Math.max(0, ahead);
    }
    doubtedSince = Infinity;
    return (latest = now);
  };
}
