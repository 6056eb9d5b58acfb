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
