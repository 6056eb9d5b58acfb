import { uptime } from 'node:os';

import { everyHour } from './timers';

/** Clocks that are wrong are wrong by years. A shorter jump tells that the machine has slept. */
const JUMP_MS = 30 * 24 * 60 * 60_000;
/** How long the clock is doubted after such a jump. */
const DOUBT_MS = 5 * 60_000;

/**
 * Returns the clock of the service. If the machine's clock is set ahead by a month or more, this one
 * follows only after five minutes. A mistake of one minute would otherwise end all tables, sign
 * people out and reward them for evenings to come, and none of that can be undone.
 */
export function steadyClock(): () => number {
  /** When this process began, by the machine's clock as far as it is believed. */
  let began = Date.now() - performance.now();
  let doubtedSince = Infinity;
  const read = () => {
    const running = performance.now();
    const ahead = Date.now() - running - began;
    // A machine that has just started may only now learn what time it is.
    if (ahead > JUMP_MS && uptime() * 1000 > DOUBT_MS) {
      doubtedSince = Math.min(doubtedSince, running);
      if (running - doubtedSince < DOUBT_MS) return Math.round(began + running);
    }
    doubtedSince = Infinity;
    // Not reduced by a clock that is set back: if that was a mistake, its correction is no jump
    // ahead, and must not wait.
    began += Math.max(0, ahead);
    return Date.now();
  };
  // Many nights in which the machine sleeps and no request comes would otherwise add up to a month.
  everyHour(read);
  return read;
}

/**
 * Returns a function that tells by how much the clock `now` was set back since its last call. It is
 * 0 unless the clock shows an earlier time than at that call.
 */
export function watchForSetBack(now: () => number): () => number {
  const read = () => ({ time: now(), running: performance.now() });
  let last = read();
  return () => {
    const before = last;
    last = read();
    const expected = before.time + last.running - before.running;
    return last.time < before.time ? Math.round(expected) - last.time : 0;
  };
}
