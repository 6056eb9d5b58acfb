import { randomInt } from 'node:crypto';

const PRECISION = 2 ** 40;

/** Like `Math.random`, but impossible to predict, because cards are dealt with these numbers. */
export const fairRandom = (): number => randomInt(PRECISION) / PRECISION;
