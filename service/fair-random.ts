import { randomInt } from 'node:crypto';

const PRECISION = 2 ** 40;

/** Nobody can tell the next number: cards are dealt with it. */
export const fairRandom = (): number => randomInt(PRECISION) / PRECISION;
