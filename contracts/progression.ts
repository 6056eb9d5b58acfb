import { z } from 'zod';

import { avatarId, count, instant, uuid } from './fields';
import { roomCode, roomToken } from './table/identity';

export const XP_SOURCES = [
  'host',
  'attend',
  'game-finished',
  'win',
  'first-guest-brought',
] as const;

const positive = z.int().positive();

export const progressionBadge = z.object({
  id: z.string().max(48),
  family: z.enum(['host', 'attend', 'games', 'online', 'streak', 'friends', 'season']),
  tier: z.enum(['bronze', 'silver', 'gold', 'legend']),
  icon: z.string().max(48),
  earned: z.boolean(),
  /** How much of the target is reached; null if the service cannot count it. */
  progress: count.nullable(),
  target: positive,
  /** The data that the service lacks to count the progress; null if it lacks none. */
  needsData: z.string().max(160).nullable(),
});
export type ProgressionBadge = z.infer<typeof progressionBadge>;

export const progressionProfile = z.object({
  totalXp: count,
  level: positive,
  levelXp: count,
  nextLevelXp: positive,
  /**
   * Weeks in a row with an evening, and the factor by which they multiply XP. One missed week a
   * month is forgiven.
   */
  streak: z.object({ weeks: count, longest: count, multiplier: z.number().min(1).max(1.5) }),
  counts: z.object({ hosted: count, attended: count, games: count }),
  badges: z.array(progressionBadge).length(43),
  weeklyBoardOptOut: z.boolean(),
  /** Weeks begin on Monday in UTC, wherever the player lives. */
  calendar: z.literal('UTC-Monday'),
});
export type ProgressionProfile = z.infer<typeof progressionProfile>;

/**
 * The player and their friends, ranked by the XP of this week, without those who have opted out.
 */
export const progressionBoard = z.object({
  weekStartsAt: instant,
  weekEndsAt: instant,
  optedOut: z.boolean(),
  entries: z
    .array(
      z.object({
        id: uuid,
        name: z.string().max(40),
        avatarId: avatarId.nullable(),
        xp: count,
        level: positive,
        self: z.boolean(),
      }),
    )
    .max(100),
});
export type ProgressionBoard = z.infer<typeof progressionBoard>;

export const progressionPreference = z.strictObject({ weeklyBoardOptOut: z.boolean() });
export type ProgressionPreference = z.infer<typeof progressionPreference>;

/** Links a seat at an online table to the signed-in player, whose games there then earn XP. */
export const progressionCheckIn = z.strictObject({
  roomCode,
  token: roomToken,
  deviceId: uuid,
});
export type ProgressionCheckIn = z.infer<typeof progressionCheckIn>;

/**
 * The games on one phone that earn XP, each with the number of seconds that it must last at least.
 */
export const LOCAL_XP_GAME_MIN_SECONDS = {
  who: 30,
  two: 30,
  xo: 4,
  memory: 10,
  proverb: 20,
  number: 20,
  write: 45,
  ludo: 60,
  domino: 30,
  chain: 5,
  yesno: 15,
  speed: 5,
  banned: 15,
  charades: 15,
  shedding: 20,
  scoreboard: 30,
  tawla: 60,
} as const;
export type LocalXpGame = keyof typeof LOCAL_XP_GAME_MIN_SECONDS;
export const LOCAL_XP_GAMES = Object.keys(LOCAL_XP_GAME_MIN_SECONDS) as LocalXpGame[];

/** Reports a game that was finished on one phone. */
export const progressionLocalGame = z.strictObject({
  /** Stays the same when the report is sent again, so that the game counts once. */
  gameId: uuid,
  game: z.enum(LOCAL_XP_GAMES),
  startedAt: instant,
  occurredAt: instant,
});
export type ProgressionLocalGame = z.infer<typeof progressionLocalGame>;

export const progressionLocalGameResult = z.object({
  recorded: z.boolean(),
  amount: count.max(500),
  capped: z.boolean(),
});
export type ProgressionLocalGameResult = z.infer<typeof progressionLocalGameResult>;
