import { logFault } from './log';

/**
 * Runs once later. Neither keeps the process alive nor, should it fail, ends it. Gives back what
 * calls it off.
 */
export function later(run: () => void, milliseconds: number): () => void {
  const attempt = () => {
    try {
      run();
    } catch (error) {
      logFault('timer', error);
    }
  };
  // The phone's types, which count here too, know timers as numbers.
  const timer = setTimeout(attempt, milliseconds) as unknown as NodeJS.Timeout;
  timer.unref();
  return () => clearTimeout(timer);
}

const MINUTE = 60_000;

/** Runs every hour, and first when the phones that came back with the service have settled. */
export function everyHour(run: () => void, first = MINUTE): void {
  later(() => {
    everyHour(run, 60 * MINUTE);
    run();
  }, first);
}
