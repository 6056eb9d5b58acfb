import { z } from 'zod';

import { count, uuid } from '@/contracts/fields';
import { LOCALES } from '@/contracts/locales';

import { roomBoardView, roomTableView } from './board';
import { roomSeating, roomTableSeats } from './chairs';
import { roomColorCardsView, roomColorOutcome, roomColorTable } from './color-cards';
import { roomDominoMatch } from './domino';
import { ROOM_GAMES } from './games';
import { roomCode, roomPlayer } from './identity';
import { roomPartyView, teamGame } from './party';
import { roomSheddingView } from './shedding';
import { TABLE_SPEEDS } from './speeds';
import { roomTarneebLogEntry, roomTarneebView } from './tarneeb';
import { TABLE_THEME_IDS } from './themes';
import { roomTrixDouble, roomTrixLogEntry, roomTrixView, shownTrixCards } from './trix';
import { roomBot, roomBotTurn, roomTurnClock } from './turns';

/**
 * An online table, as one player may see it. Lists with a value for each player follow the order of
 * `players`, and a number that stands for a player is a position in it. Times in milliseconds are
 * by the service's clock: compare them with the `serverNow` beside them.
 */
export const roomView = z.object({
  code: roomCode,
  game: z.enum(ROOM_GAMES),
  locale: z.enum(LOCALES),
  /** Rises with every change of the table. */
  revision: z.int(),
  phase: z.enum([
    'lobby',
    'prompt',
    'writing',
    'guessing',
    'voting',
    'reveal',
    'finished',
    'closed',
  ]),
  round: z.int(),
  rounds: z.int().min(1).max(8).default(5),
  players: z.array(roomPlayer),
  scores: z.array(z.number()),
  hostId: z.string(),
  selfId: z.string(),
  expiresAt: z.string(),
  /** The start of the evening for which the table was opened. Only sent in the lobby. */
  eveningAt: z.string().optional(),
  /** A theme that this version of the app does not know is drawn as "classic". */
  tableThemeId: z.enum(TABLE_THEME_IDS).catch('classic').optional(),
  playerLevels: z.record(uuid, z.int().min(1).max(20_000_000)).optional(),
  xpEarned: z.object({ amount: count.max(1000), capped: z.boolean() }).optional(),

  questionLevel: z.literal([1, 2, 3]).optional(),
  /**
   * How many answers the round needs in all, such as votes or guesses; `received` counts those
   * already given.
   */
  required: count.max(8).optional(),
  received: z.int(),
  submitted: z.boolean(),
  question: z
    .object({
      id: z.string(),
      version: z.int(),
      prompt: z.string(),
      /** The player who asked the question and knows the number. Only sent in the game "number". */
      askedBy: z.int().optional(),
      options: z.array(z.string()).optional(),
      /** Sent once it is revealed: the right option, or the secret number. */
      correct: z.number().optional(),
    })
    .optional(),
  votes: z.array(z.int().nullable()).optional(),
  writing: z
    .object({
      cards: z.array(
        z.object({
          id: uuid,
          text: z.string(),
          authorId: uuid.optional(),
          /**
           * Whom this player took for the author. Sent with `authorId`, unless the service is
           * older.
           */
          guessId: uuid.optional(),
        }),
      ),
    })
    .optional(),

  teams: z.array(z.literal([0, 1])).optional(),
  partners: z.boolean().optional(),
  seating: roomSeating.optional(),
  /** What the lobby offers. Not every player can use all of it. */
  lobby: z
    .object({
      leave: z.boolean(),
      bots: z.boolean().optional(),
      speed: z.boolean().optional(),
      fill: z.boolean().optional(),
      reserve: z.boolean().optional(),
    })
    .optional(),
  tableSeats: roomTableSeats.optional(),
  bots: z.array(roomBot).max(4).optional(),
  botTurn: roomBotTurn.optional(),
  tableSpeed: z.enum(TABLE_SPEEDS).optional(),
  turnClock: roomTurnClock.optional(),
  /**
   * `away`: people who have stopped playing; the computer plays for them in games that it can play.
   * `timedOut`: people whose last turn the computer played because their time had run out.
   */
  away: z.array(uuid).max(4).optional(),
  timedOut: z.array(uuid).max(4).optional(),
  /**
   * Set while the game stands still because no person is playing, for example after all have left
   * the app.
   */
  waiting: z.literal(true).optional(),

  shedding: roomSheddingView.optional(),
  tarneeb: roomTarneebView.optional(),
  tarneebLog: z.array(roomTarneebLogEntry).max(200).optional(),
  trix: roomTrixView.optional(),
  trixLog: z.array(roomTrixLogEntry).max(20).optional(),
  trixDouble: roomTrixDouble.optional(),
  trixTwos: shownTrixCards.optional(),
  board: roomBoardView.optional(),
  table: roomTableView.optional(),
  dominoRules: z.literal('levantine').optional(),
  dominoMatch: roomDominoMatch.optional(),
  party: roomPartyView.optional(),
  teamGame: teamGame.optional(),
  /** Speed proverbs: answers count from `opensAt` to `deadline`. */
  speed: z.object({ opensAt: z.number(), deadline: z.number(), serverNow: z.number() }).optional(),
  colorTable: roomColorTable.optional(),
  colorCards: roomColorCardsView.optional(),
  colorOutcome: roomColorOutcome.optional(),
});
export type RoomView = z.infer<typeof roomView>;
