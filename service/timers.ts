import { logFault } from './log';

/** A timer that is to wait longer rings at once. */
const LONGEST_MS = 2 ** 31 - 1;

/**
 * Runs once later. Neither keeps the process alive nor, should it fail, ends it. Gives back what
 * calls it off.
 */
export function runLater(run: () => void, milliseconds: number): () => void {
  let timer: NodeJS.Timeout;
  const wait = (left: number) => {
    const attempt = () => {
      if (left > LONGEST_MS) return wait(left - LONGEST_MS);
      try {
        run();
      } catch (error) {
        logFault('timer', error);
      }
    };
    // The phone's types, which count here too, know timers as numbers.
    timer = setTimeout(attempt, Math.min(left, LONGEST_MS)) as unknown as NodeJS.Timeout;
    timer.unref();
  };
  wait(milliseconds);
  return () => clearTimeout(timer);
}

const MINUTE = 60_000;

/** Runs every hour, and first when the phones that came back with the service have settled. */
export function everyHour(run: () => void, first = MINUTE): void {
  runLater(() => {
    everyHour(run, 60 * MINUTE);
    run();
  }, first);
}
