import { z } from 'zod';

import { isWhole } from '@/cards/trick/whole-numbers';

/**
 * Fields that saved games have in common. Their schemas are strict: invalid records are refused,
 * not repaired.
 */

/**
 * One check instead of three, for speed: a saved game can have hundreds of numbers, and is read at
 * every move.
 */
export const whole = (min: number, max: number) =>
  z.custom<number>((value) => isWhole(value, min, max));

export const savedId = z
  .string()
  .regex(/^[0-9a-f]{8}-[0-9a-f]{4}-[1-8][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i);

export const savedTime = z.iso.datetime({ precision: 3 });

/**
 * The limit for games that count their changes since the start: at this number, they refuse more.
 */
export const MAX_REVISION = 1_000_000;
export const revision = whole(0, MAX_REVISION);
