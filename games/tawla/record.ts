/*
 * Defines how a match is stored and which stored matches are accepted. Reading has two stages: the
 * zod schemas check the shape and the range of single values, then `isPossible` checks what fields
 * must have in common, such as the phase with the dice or the score with the winner. The second
 * stage relies on the first for lengths and ranges. A record that fails either stage throws, so a
 * caller never gets a partly valid match.
 */
import { z } from 'zod';

import { revision, savedId, savedTime, whole } from '@/games/session/fields';
import type { SessionFormat } from '@/games/session/record';
import { expectSavedRoster, rosterEntry, type RosterRule } from '@/games/session/roster';

import { checkersOf, TAWLA_CHECKERS, type TawlaPosition } from './rules/board';
import { TAWLA_LEVELS } from './rules/computer';
import { TAWLA_LOG_LIMIT, TAWLA_MATCH_TARGETS, type TawlaState } from './rules/state';

export const LOCAL_TAWLA_SESSION_KEY = 'lumora.local-tawla-session.v1';

const opponent = z.enum(['person', 'computer']);
const level = z.enum(TAWLA_LEVELS);
const variant = z.enum(['frangi', 'mahbusa']);
const matchTo = z.literal(TAWLA_MATCH_TARGETS);

/** What the players agree on before a match. */
export const tawlaTerms = z.object({ opponent, level, variant, matchTo });
export type TawlaTerms = z.infer<typeof tawlaTerms>;

/** Against the computer, both seats may have the same name. */
export const rosterRule = ({ opponent }: Pick<TawlaTerms, 'opponent'>): RosterRule => ({
  min: 2,
  max: 2,
  namesMayRepeat: opponent === 'computer',
});

const seat = whole(0, 1);
/**
 * -1 stands for no seat, as in the rules.
 */
const seatOrNobody = whole(-1, 1);
const die = whole(1, 6);
const roll = z.tuple([die, die]);
const checkers = whole(0, TAWLA_CHECKERS);

/**
 * Shared by the current position and the one at the start of the turn. The 26 entries make the
 * index equal to the absolute point number; that 0 and 25 are empty is checked later.
 */
const position = z.strictObject({
  points: z
    .array(z.strictObject({ owner: seatOrNobody, count: checkers, pinned: seatOrNobody }))
    .length(26),
  bar: z.tuple([checkers, checkers]),
  off: z.tuple([checkers, checkers]),
});

/**
 * A step may start on the bar (25) and end off the board (0). Four is the most that a turn can
 * have, with a double.
 */
const steps = z
  .array(
    z.strictObject({
      from: whole(1, 25),
      to: whole(0, 24),
      die,
      hit: z.boolean(),
      pin: z.boolean(),
    }),
  )
  .max(4);

/**
 * Ties the kind of a win to its points, so that a single win worth 2 already fails here.
 */
const won = <Kind extends string>(kind: Kind, points: z.ZodType<number>) =>
  z.strictObject({ winner: seat, kind: z.literal(kind), points });
const result = z.discriminatedUnion('kind', [
  won('single', z.literal(1)),
  won('mars', z.literal(2)),
  won('start-pin', whole(1, 3)),
  z.strictObject({
    winner: z.literal(-1),
    kind: z.literal('draw'),
    points: z.literal(0),
    reason: z.literal('deadlock'),
  }),
]);

/**
 * A player who has not yet won lacks at least one point, and a game brings at most 3: target - 1 +
 * 3 = target + 2. This is the bound for the highest target; `hasPossibleResult` applies the one of
 * the match itself.
 */
const score = whole(0, Math.max(...TAWLA_MATCH_TARGETS) + 2);
/**
 * The dice arrays have no fixed length here, because it depends on the phase: none between turns,
 * and up to four left after a double.
 */
const tawlaState = position.extend({
  v: z.literal(1),
  variant,
  rules: z.strictObject({
    noBearOffWhilePinned: z.boolean(),
    startPinWins: z.boolean(),
    startPinPoints: whole(1, 3),
  }),
  turn: seat,
  phase: z.enum(['opening', 'roll', 'move', 'over']),
  dice: z.array(die),
  remaining: z.array(die),
  opening: roll.nullable(),
  turnStart: position.extend({ remaining: z.array(die) }).nullable(),
  turnSteps: steps,
  passed: z.boolean(),
  score: z.tuple([score, score]),
  matchTo,
  gameNo: whole(1, 999),
  result: result.nullable(),
  matchWinner: seatOrNobody,
  log: z.array(z.strictObject({ seat, dice: roll, steps })).max(TAWLA_LOG_LIMIT),
  revision: whole(0, 8_000_000),
});

const savedTawla = z.strictObject({
  id: savedId,
  /** The players by seat. The computer player always has seat 1. */
  roster: z.array(rosterEntry),
  opponent,
  level,
  game: tawlaState,
  revision,
  /** Null in records of older apps, which did not store it. */
  startedAt: savedTime.nullable().default(null),
  finishedAt: savedTime.nullable(),
});

/**
 * Takes the game type from the rules, so that a snapshot's game can be passed to them directly.
 * The return in `read` makes the compiler check that the schema still fits that type.
 */
export type TawlaSnapshot = Omit<z.infer<typeof savedTawla>, 'game'> & { game: TawlaState };

export const tawlaFormat: SessionFormat<TawlaSnapshot> = {
  key: LOCAL_TAWLA_SESSION_KEY,
  versions: {
    1: {
      maxLength: 32_768,
      read(session) {
        const saved = savedTawla.parse(session);
        expectSavedRoster(saved, rosterRule(saved));
        if (!isPossible(saved)) throw new Error('session_corrupt');
        // Returns the parsed copy and not the input, since parsing fills in a missing `startedAt`.
        return saved;
      },
    },
  },
  record: (session) => ({ v: 1, session }),
};

/**
 * A match has an end time exactly when it has a winner. Revision 0 is possible only in the opening
 * of the first game.
 */
function isPossible({ game, revision, finishedAt }: TawlaSnapshot): boolean {
  return (
    (finishedAt !== null) === (game.matchWinner !== -1) &&
    (revision > 0 || (game.phase === 'opening' && game.gameNo === 1)) &&
    isPossibleBoard(game, game.variant) &&
    (game.phase === 'move' ? isPossibleTurn(game) : isBetweenTurns(game)) &&
    hasPossibleResult(game)
  );
}

/**
 * A trapped checker needs checkers of the other seat above it. The total of 15 includes checkers
 * trapped, on the bar and borne off, so one that is lost or doubled anywhere is noticed.
 */
function isPossibleBoard(board: TawlaPosition, variant: TawlaState['variant']): boolean {
  const { points, bar } = board;
  return (
    points.every(
      ({ owner, count, pinned }, point) =>
        (count === 0) === (owner === -1) &&
        (pinned === -1 || (variant === 'mahbusa' && count > 0 && pinned !== owner)) &&
        (count === 0 || (point > 0 && point < 25)),
    ) &&
    (variant === 'frangi' || bar.every((waiting) => waiting === 0)) &&
    [0, 1].every((owner) => checkersOf(board, owner) === TAWLA_CHECKERS)
  );
}

function isPossibleTurn({ variant, dice, remaining, turnStart }: TawlaState): boolean {
  const [first, second] = dice;
  // With no dice, both values are undefined and look like a double; the length check below refuses
  // that case.
  const rolled = first === second ? [first, first, first, first] : [first, second];
  // Equal length and containment together mean that the turn started with exactly the rolled dice,
  // in any order. The dice left now may be fewer.
  return (
    dice.length === 2 &&
    turnStart !== null &&
    isPossibleBoard(turnStart, variant) &&
    turnStart.remaining.length === rolled.length &&
    isPartOf(turnStart.remaining, rolled) &&
    isPartOf(remaining, rolled)
  );
}

/**
 * Compares with repetition: after a roll of 4 and 2, [4] is part of it, but [4, 4] is not, because
 * the first 4 is used up. Works on a copy, as `splice` would change the caller's array.
 */
function isPartOf(some: readonly number[], all: readonly number[]): boolean {
  const left = [...all];
  return some.every((value) => {
    const index = left.indexOf(value);
    // For a missing value the index is -1 and this takes away the last entry, which has no effect
    // because `every` stops at the false that follows.
    left.splice(index, 1);
    return index !== -1;
  });
}

/**
 * Holds for the opening, before a roll and after a game. A passed turn is still in the move phase,
 * so `passed` must be false here.
 */
function isBetweenTurns({ dice, remaining, turnStart, passed }: TawlaState): boolean {
  return dice.length === 0 && remaining.length === 0 && turnStart === null && !passed;
}

function hasPossibleResult({ phase, result, rules, score, matchTo, matchWinner }: TawlaState) {
  const reached = score.map((points) => points >= matchTo);
  // A game can be over without deciding the match. With 3-2 in a match to 3, only seat 0 can be
  // the match winner, and having none is refused too.
  return (
    (phase === 'over') === (result !== null) &&
    (result?.kind !== 'start-pin' || result.points === rules.startPinPoints) &&
    score.every((points) => points <= matchTo + 2) &&
    (matchWinner === -1 ? !reached.includes(true) : phase === 'over' && reached[matchWinner])
  );
}
