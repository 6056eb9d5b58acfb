import { z } from 'zod';

/** A chair at a card table, counted from 0. */
export const seat = z.int().min(0).max(3);

export const SEATS = [0, 1, 2, 3] as const;
