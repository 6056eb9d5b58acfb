import { z } from 'zod';

/** Fields that every saved game has. Schemas of saved games are strict: nothing is repaired. */

export const whole = (min: number, max: number) => z.int().min(min).max(max);

export const savedId = z
  .string()
  .regex(/^[0-9a-f]{8}-[0-9a-f]{4}-[1-8][0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/i);

export const savedTime = z.iso.datetime({ precision: 3 });

/** Changes since the start, for the games that count them. */
export const MAX_REVISION = 1_000_000;
export const revision = whole(0, MAX_REVISION);
