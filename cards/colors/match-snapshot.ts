/*
 * Turns a match into a snapshot and back, accepting only a state whose parts agree with each
 * other. Both directions go through the same decoder, so a match that could not be read again is
 * refused when it is saved. Decoding reads the round first and holds the other fields against it,
 * then checks history and totals, and finally works out the winners anew. A failure while decoding
 * is reported as a corrupt snapshot.
 */
import { itemAt } from '@/cards/item-at';
import {
  assertInput,
  canonicalStringify,
  DIGEST_DOMAINS,
  exactRecord,
  oneOf,
  readOrFail,
  wholeNumber,
} from '@/cards/kernel';

import { deepFreeze } from './freeze';
import {
  COLOR_MATCH_ROUND_LIMIT,
  type ColorMatchState,
  type ColorRoundHistoryEntry,
  colorRoundPoints,
  matchOver,
  readMatchId,
  roundIdOf,
  winnersOf,
} from './match';
import { type ColorRoundState } from './round';
import { decodeColorRoundState } from './round-snapshot';
import { COLOR_RULE_KEYS, COLOR_RULESET_ID, decodeColorRules } from './rules';
import { type ColorSnapshot, openSnapshot, plainList, takeSnapshot } from './snapshot';
import { colorNextSeat, colorSideCount } from './table';

/**
 * Used for writing and for reading, so the two cannot disagree about what is too large.
 */
const PAYLOAD_LIMIT = 131072;
const ROUND_POINTS_LIMIT = 21600;

/**
 * The `satisfies` clause makes a name that is not a field of the match a type error.
 */
const FIELDS = [
  'version',
  'rulesetId',
  'matchId',
  'rules',
  'mode',
  'playerCount',
  'seedHex',
  'revision',
  'phase',
  'roundNumber',
  'round',
  'totals',
  'history',
  'winnerSides',
] as const satisfies readonly (keyof ColorMatchState)[];

export const createColorMatchSnapshot = (match: ColorMatchState): ColorSnapshot =>
  takeSnapshot(DIGEST_DOMAINS.colorMatch, decodeColorMatchState(match), PAYLOAD_LIMIT);

export const restoreColorMatchSnapshot = (snapshot: unknown): ColorMatchState =>
  readOrFail('snapshot_corrupt', () =>
    decodeColorMatchState(openSnapshot(DIGEST_DOMAINS.colorMatch, snapshot, PAYLOAD_LIMIT)),
  );

/**
 * Reads a match from an untrusted record, and checks that its fields are valid and agree with each
 * other.
 */
export const decodeColorMatchState = (value: unknown): ColorMatchState =>
  readOrFail('snapshot_corrupt', () => {
    const fields = exactRecord(value, FIELDS);
    const match = readMatch(fields);
    // Both checks must pass before the winners are worked out, since that relies on the phase, the
    // totals and the round.
    checkRound(match);
    checkPoints(match);
    const { phase, rules, totals, round } = match;
    match.winnerSides = phase === 'finished' ? winnersOf(rules, totals, round) : null;
    // The recorded winners are compared by content with the computed ones, and the computed ones
    // are kept.
    assertInput(canonicalStringify(fields.winnerSides) === canonicalStringify(match.winnerSides));
    return deepFreeze(match);
  });

function readMatch(fields: Record<keyof ColorMatchState, unknown>): ColorMatchState {
  // Mode, player count and seed are stored in the match and in the round; passing the round's
  // value as the only choice to `oneOf` forces them to be equal.
  const round = decodeColorRoundState(fields.round);
  const { mode, playerCount, seedHex } = round;
  const matchId = readMatchId(fields.matchId);
  const roundNumber = wholeNumber(fields.roundNumber, 1, COLOR_MATCH_ROUND_LIMIT);
  return {
    version: oneOf(fields.version, [1]),
    rulesetId: oneOf(fields.rulesetId, [COLOR_RULESET_ID]),
    matchId,
    rules: decodeColorRules(fields.rules),
    mode: oneOf(fields.mode, [mode]),
    playerCount: oneOf(fields.playerCount, [playerCount]),
    seedHex: oneOf(fields.seedHex, [seedHex]),
    revision: wholeNumber(fields.revision, 0),
    phase: oneOf(fields.phase, ['playing', 'between-rounds', 'finished']),
    roundNumber,
    round,
    totals: readPoints(fields.totals, round),
    history: plainList(fields.history, COLOR_MATCH_ROUND_LIMIT).map((entry, index) => {
      // The dealer moves on one seat each round, so it can be traced back. In round 3 with dealer
      // 1 and four players, the first entry lies 2 rounds back and must name seat 3.
      const ago = roundNumber - (index + 1);
      return readEntry(entry, round, {
        roundId: roundIdOf(matchId, index + 1),
        dealer: colorNextSeat(round.dealer, -1, playerCount, ago),
      });
    }),
    winnerSides: null,
  };
}

/**
 * Expects one number for each side: two in pairs, three for three single players. Totals come
 * without `most`, as `checkPoints` ties them to the history.
 */
function readPoints(value: unknown, round: ColorRoundState, most?: number): number[] {
  const sides = colorSideCount(round.mode, round.playerCount);
  const points = plainList(value, sides);
  assertInput(points.length === sides);
  return points.map((one) => wholeNumber(one, 0, most));
}

/**
 * Reads the result of a finished round. Its id and dealer must be the `expected` ones, which follow
 * from the current round.
 */
function readEntry(
  value: unknown,
  round: ColorRoundState,
  expected: { roundId: string; dealer: number },
): ColorRoundHistoryEntry {
  const fields = exactRecord(value, ['roundId', 'dealer', 'reason', 'finisher', 'points']);
  // A round that was 'shed' must name a seat as finisher, and a 'stalled' one must hold null.
  const reason = oneOf(fields.reason, ['shed', 'stalled']);
  return {
    roundId: oneOf(fields.roundId, [expected.roundId]),
    dealer: oneOf(fields.dealer, [expected.dealer]),
    reason,
    finisher:
      reason === 'shed'
        ? wholeNumber(fields.finisher, 0, round.playerCount - 1)
        : oneOf(fields.finisher, [null]),
    points: readPoints(fields.points, round, ROUND_POINTS_LIMIT),
  };
}

function checkRound({ phase, matchId, rules, roundNumber, round, history }: ColorMatchState): void {
  const playing = phase === 'playing';
  assertInput(COLOR_RULE_KEYS.every((key) => round.rules[key] === rules[key]));
  assertInput(round.roundId === roundIdOf(matchId, roundNumber));
  assertInput((round.outcome === null) === playing);
  // The current round enters the history once it has ended: in round 3 there are two entries
  // during play and three afterwards.
  assertInput(history.length === (playing ? roundNumber - 1 : roundNumber));
  if (!playing) {
    // The last entry describes the round that is still stored, so its finisher and points can be
    // compared with that round.
    const { finisher, points } = itemAt(history, history.length - 1);
    const expected = colorRoundPoints(round);
    assertInput(finisher === round.outcome?.finisher);
    assertInput(points.every((one, side) => one === expected[side]));
  }
}

function checkPoints({ phase, rules, totals, history }: ColorMatchState): void {
  const sumOf = (side: number) =>
    history.reduce((sum, { points }) => sum + itemAt(points, side), 0);
  // Sums start at 0, so a match without results must have totals of 0.
  assertInput(totals.every((total, side) => total === sumOf(side)));
  // The phase must be "finished" exactly when the results so far end the match.
  if (history.length > 0) {
    // With an empty history there is nothing to test: `checkRound` has then already made sure that
    // the phase is 'playing'.
    assertInput(matchOver(rules, totals, history.length) === (phase === 'finished'));
  }
}
