import { randomInt } from 'node:crypto';

const PRECISION = 2 ** 40;

/** Nobody can tell the next number: cards are dealt with it. */
export const fairRandom = (): number => randomInt(PRECISION) / PRECISION;

/** Runs once later, and keeps no process alive for it. Gives back what calls it off. */
export function later(run: () => void, milliseconds: number): () => void {
  // The phone's types, which count here too, know timers as numbers.
  const timer = setTimeout(run, milliseconds) as unknown as NodeJS.Timeout;
  timer.unref();
  return () => clearTimeout(timer);
}
