import { z } from 'zod';

import { avatarId } from './fields';
import { gameResult, SHEET_GAMES } from './results';

/** A finished score sheet, as a guest sends it to the results board of the evening. */
export const nightResult = gameResult.pick({ id: true, finishedAt: true }).extend({
  game: z.enum(SHEET_GAMES),
  players: z
    .array(
      gameResult.shape.players.element
        .pick({ id: true, avatarId: true, score: true, place: true })
        .extend({ name: z.string().trim().max(100) }),
    )
    .min(2)
    .max(8),
});
export type NightResult = z.infer<typeof nightResult>;

const face = z.object({ name: z.string(), avatarId });

/** One finished game of the evening. */
const nightRow = z.object({
  id: z.string().optional(),
  kind: z.enum(['table', 'scorebook']),
  at: z.string(),
  game: z.string(),
  players: z.array(face),
  /** In the order of `players`; `winners` holds positions in that list. */
  scores: z.array(z.number()),
  winners: z.array(z.int()),
});
export type NightRow = z.infer<typeof nightRow>;

/**
 * Returns the winners of a game from the players who came first. If these are all of them, the game
 * is a draw and has no winners.
 */
export const winnersAmong = (players: readonly unknown[], first: readonly number[]): number[] =>
  first.length < players.length ? [...first] : [];

/**
 * The player with the most wins. If two share that place, `faces` holds both, and `name` names both
 * for older apps.
 */
const nightStar = face.extend({ wins: z.int(), faces: z.array(face).optional() });
export type NightStar = z.infer<typeof nightStar>;

/** Returns the players who are the star of the night: one, two who share it, or none. */
export const facesOfStar = (star: NightStar | null): z.infer<typeof face>[] =>
  star ? (star.faces ?? [star]) : [];

/** The summary of an evening: its guests, its star, and the game played most. */
const nightMemory = z.object({
  name: z.string(),
  startsAt: z.string(),
  timezone: z.string(),
  faces: z.array(face),
  star: nightStar.nullable(),
  topGame: z.string().nullable(),
  games: z.int(),
});
export type NightMemory = z.infer<typeof nightMemory>;

export const nightView = z.object({
  rows: z.array(nightRow),
  standings: z.array(z.object({ name: z.string(), wins: z.int(), games: z.int() })),
  /** Results from score sheets that the host has not accepted yet. Only the host is sent them. */
  pending: z.array(nightRow),
  ended: z.boolean(),
  memory: nightMemory,
});
export type NightView = z.infer<typeof nightView>;
