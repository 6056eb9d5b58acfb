/*
 * Decides which house rules a score sheet may have, one shape for each game, and supplies the
 * usual rules. `sheetRules` checks the fields and ranges of a value, and `validRules` builds on it
 * with the checks against the sheet's game and mode and the balance of a trix kingdom.
 * `trixOptions` gives the trix rules the names that the card code takes, so that contract totals
 * and card scores come from the same numbers.
 */
import { z } from 'zod';

import { trix, trixKingdom, trixLadder } from '@/cards/trick';
import type { SheetGame } from '@/contracts/results';
import type { TrixContract } from '@/contracts/table/trix';

import type { SheetMode } from './games';

/**
 * Zero is refused too, so a penalty takes at least one point away.
 */
const penalty = z.int().min(-1000).max(-1);

/**
 * The field of a new rule is optional, and missing where the usual choice holds: the games that are
 * open on phones do not have it.
 */
const sheetRules = z.discriminatedUnion('game', [
  z.strictObject({
    game: z.literal('trix'),
    king: penalty,
    queen: penalty,
    diamond: penalty,
    trick: penalty,
    /** The points for going out first, second, third and last. */
    ladder: z.array(z.int().min(0).max(1000)).length(4),
    doubling: z.boolean(),
    teamScoring: z.enum(['sum', 'worstLoses']),
  }),
  z.strictObject({
    game: z.literal('tarneeb'),
    target: z.literal([31, 41, 51, 61]),
    scoreBidNotTricks: z.boolean(),
    defendersScoreOnMade: z.boolean(),
    kaboutFailedDefendersDouble: z.boolean(),
    allowNoTrump: z.boolean(),
  }),
  z.strictObject({
    game: z.literal('fortyone'),
    target: z.literal([41, 44]),
    minimumBid: z.literal([1, 2]),
    minimumTotalValue: z.literal(11),
    doubleFromSeven: z.boolean(),
    exactBid: z.boolean(),
  }),
  z.strictObject({ game: z.literal('baloot'), target: z.int().min(1).max(9999) }),
  z.strictObject({
    game: z.literal('uno'),
    target: z.int().min(1).max(9999),
    scoring: z.enum(['winnerCollects', 'penalties']),
  }),
  z.strictObject({
    game: z.literal('other'),
    target: z.int().min(1).max(99_999).nullable(),
    lowerWins: z.boolean(),
  }),
]);

/**
 * Derived from the schema: a required field that is added there keeps `defaults` from compiling
 * until it has a value.
 */
export type SheetRules = z.infer<typeof sheetRules>;
export type RulesOf<Game extends SheetGame> = Extract<SheetRules, { game: Game }>;

/**
 * The key and the `game` inside it must agree, or this does not compile.
 */
const defaults: { [Game in SheetGame]: RulesOf<Game> } = {
  trix: {
    game: 'trix',
    king: trix.TRIX_DEFAULTS.kingPenalty,
    queen: trix.TRIX_DEFAULTS.queenPenalty,
    diamond: trix.TRIX_DEFAULTS.diamondPenalty,
    trick: trix.TRIX_DEFAULTS.trickPenalty,
    ladder: [...trixLadder.LADDER_DEFAULTS.finishScores],
    doubling: true,
    teamScoring: 'sum',
  },
  tarneeb: {
    game: 'tarneeb',
    target: 31,
    scoreBidNotTricks: false,
    defendersScoreOnMade: false,
    kaboutFailedDefendersDouble: true,
    allowNoTrump: false,
  },
  fortyone: {
    game: 'fortyone',
    target: 41,
    minimumBid: 1,
    minimumTotalValue: 11,
    doubleFromSeven: true,
    exactBid: false,
  },
  baloot: { game: 'baloot', target: 152 },
  uno: { game: 'uno', target: 500, scoring: 'winnerCollects' },
  other: { game: 'other', target: null, lowerWins: false },
};

/**
 * Gives the shared object itself, not a copy, so a caller must not change it in place.
 */
export const defaultRules = (game: SheetGame): SheetRules => defaults[game];

export const trixOptions = (rules: RulesOf<'trix'>): trix.TrixRules => ({
  kingPenalty: rules.king,
  queenPenalty: rules.queen,
  diamondPenalty: rules.diamond,
  trickPenalty: rules.trick,
});

/** The sum of the points that a contract gives all the players. */
export const trixContractTotal = (rules: RulesOf<'trix'>, contract: TrixContract): number =>
  trix.contractTotal(contract, trixOptions(rules), rules.ladder);

/**
 * A malformed value gives false and does not throw. The guard narrows only to `SheetRules`, so a
 * caller that needs one game's fields must still test `game`.
 */
export function validRules(game: SheetGame, mode: SheetMode, value: unknown): value is SheetRules {
  const { data: rules } = sheetRules.safeParse(value);
  // After a failed parse `rules` is undefined, so this one test refuses both a malformed value and
  // the rules of another game.
  if (rules?.game !== game) return false;
  if (rules.game !== 'trix') return true;

  // The points of a whole kingdom must add up to zero.
  const kingdom = trixKingdom.TRIX_CONTRACTS.reduce(
    (total, contract) => total + trixContractTotal(rules, contract),
    0,
  );
  // A ladder of 200, 150, 100 and 50 gives 500 points, so the other contracts must take exactly
  // 500 away. `worstLoses` passes only in the mode `teams`.
  return kingdom === 0 && (rules.teamScoring === 'sum' || mode === 'teams');
}
