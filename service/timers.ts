import { logFault } from './log';

/** The longest time that `setTimeout` can wait. With a longer one, it would run at once. */
const LONGEST_MS = 2 ** 31 - 1;

/**
 * Calls `run` once after a while, and returns a function that cancels this. Waiting does not keep
 * the process alive, and an error in `run` does not end it.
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
    // The types of React Native, which also apply here, describe timers as numbers.
    timer = setTimeout(attempt, Math.min(left, LONGEST_MS)) as unknown as NodeJS.Timeout;
    timer.unref();
  };
  wait(milliseconds);
  return () => clearTimeout(timer);
}

const MINUTE = 60_000;

/**
 * Calls `run` every hour. The first time is a while after the start, when the phones have connected
 * again.
 */
export function everyHour(run: () => void, first = MINUTE): void {
  runLater(() => {
    everyHour(run, 60 * MINUTE);
    run();
  }, first);
}
