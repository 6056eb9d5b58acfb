import { z } from 'zod';

import { instant, trimmedText, uuid } from './fields';
import { ROOM_GAMES } from './table/games';
import { roomPlayer } from './table/identity';

/** Games that people play without the app, while its score book keeps the score. */
export const SHEET_GAMES = ['trix', 'tarneeb', 'fortyone', 'baloot', 'uno', 'other'] as const;
export type SheetGame = (typeof SHEET_GAMES)[number];

/** What the score book adds to a result. */
export const gameResultTable = z.object({
  game: z.enum(SHEET_GAMES),
  mode: z.enum(['solo', 'teams']),
  /** By team id: the names of team 0 and team 1. */
  teamNames: z.array(trimmedText(1, 40)).length(2).optional(),
  rounds: z.int().min(0).max(200),
  endedEarly: z.boolean().optional(),
});
export type GameResultTable = z.infer<typeof gameResultTable>;

/**
 * Has the form of a table's code. Later matches at the same table add their number:
 * "0A1B2C3D4E5F:2".
 */
export const gameResultId = z.string().regex(/^[0-9A-F]{12}(?::(?:[2-9]|[1-9]\d{1,2}))?$/);

const resultPlayer = roomPlayer.extend({
  score: z.number().min(-100_000).max(100_000),
  team: z.literal([0, 1]).optional(),
  place: z.int().min(1).max(8).optional(),
  /** Set if the computer has ended the game for this player, or played it from the start. */
  bot: z.boolean().optional(),
});
export type ResultPlayer = z.infer<typeof resultPlayer>;

/** A finished game, wherever it was played. */
export const gameResult = z.object({
  id: gameResultId,
  game: z.enum([...ROOM_GAMES, 'challenge', 'scoreboard', 'tawla']),
  finishedAt: instant,
  selfId: uuid,
  players: z.array(resultPlayer).min(1).max(8),
  table: gameResultTable.optional(),
});
export type GameResult = z.infer<typeof gameResult>;

/** The results that a device keeps, newest first. */
export const gameHistoryIndex = z.array(gameResultId).max(30);
