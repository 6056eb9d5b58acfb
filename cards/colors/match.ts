import { itemAt } from '@/cards/item-at';
import { assertInput, CardCoreError, exactRecord } from '@/cards/kernel';
import type { ColorRules } from '@/contracts/table/color-cards';

import { applyColorAction } from './apply';
import { type ColorEvent } from './event';
import { deepFreeze } from './freeze';
import {
  type ColorOutcome,
  type ColorRoundSetup,
  type ColorRoundState,
  createColorRound,
} from './round';
import { COLOR_RULESET_ID } from './rules';
import {
  colorNextSeat,
  colorSideCount,
  colorSideOf,
  type ColorMode,
  type PlayerCount,
} from './table';
import { type ColorRoundView, projectColorRound } from './view';

export const COLOR_MATCH_ROUND_LIMIT = 100;

export type ColorRoundHistoryEntry = {
  roundId: string;
  dealer: number;
  reason: ColorOutcome['reason'];
  finisher: number | null;
  /** What the round added to each side's total. */
  points: number[];
};

/**
 * A match of one or more rounds. Points count for a side, which is a single seat or the two seats
 * of a pair.
 */
export type ColorMatchState = {
  version: 1;
  rulesetId: typeof COLOR_RULESET_ID;
  matchId: string;
  rules: ColorRules;
  mode: ColorMode;
  playerCount: PlayerCount;
  /**
   * The seed of all rounds. Each round still gets other cards, because its id goes into the
   * shuffle.
   */
  seedHex: string;
  revision: number;
  phase: 'playing' | 'between-rounds' | 'finished';
  roundNumber: number;
  /** The current round. A finished round stays here until the next one starts. */
  round: ColorRoundState;
  totals: number[];
  history: ColorRoundHistoryEntry[];
  winnerSides: number[] | null;
};

export type ColorMatchSetup = Omit<ColorRoundSetup, 'roundId'> & { matchId: string };

export type ColorMatchView = Omit<
  ColorMatchState,
  'version' | 'rulesetId' | 'seedHex' | 'round'
> & {
  round: ColorRoundView;
};

const SETUP_FIELDS = [
  'matchId',
  'mode',
  'playerCount',
  'dealer',
  'seedHex',
  'rules',
] as const satisfies readonly (keyof ColorMatchSetup)[];

/**
 * Reads a match id. It may have 56 characters and a round id 64, because a round id adds a full
 * stop and the round's number.
 */
export function readMatchId(value: unknown): string {
  assertInput(typeof value === 'string' && /^[A-Za-z0-9_:-]{1,56}$/.test(value));
  return value;
}

export const roundIdOf = (matchId: string, roundNumber: number): string =>
  `${matchId}.${roundNumber}`;

export function createColorMatch(setup: ColorMatchSetup): ColorMatchState {
  const { matchId, ...table } = exactRecord(setup, SETUP_FIELDS) as ColorMatchSetup;
  const roundId = roundIdOf(readMatchId(matchId), 1);
  const round = createColorRound({ ...table, roundId });
  const { rules, mode, playerCount, seedHex } = round;
  return deepFreeze({
    version: 1,
    rulesetId: COLOR_RULESET_ID,
    matchId,
    rules,
    mode,
    playerCount,
    seedHex,
    revision: 0,
    phase: 'playing',
    roundNumber: 1,
    round,
    totals: Array.from({ length: colorSideCount(mode, playerCount) }, () => 0),
    history: [],
    winnerSides: null,
  });
}

/** Returns the points that a finished round adds to each side's total. */
export function colorRoundPoints({ mode, playerCount, outcome }: ColorRoundState): number[] {
  if (!outcome) throw new CardCoreError('invalid_phase');
  const points = Array.from({ length: colorSideCount(mode, playerCount) }, () => 0);
  const { finisher, scoring, award, remainingPoints } = outcome;
  if (finisher === null) return points;

  const winners = colorSideOf(finisher, mode);
  if (scoring === 'award') points[winners] = award;
  else {
    remainingPoints.forEach((left, seat) => {
      const side = colorSideOf(seat, mode);
      if (side !== winners) points[side] = itemAt(points, side) + left;
    });
  }
  return points;
}

export const matchOver = (
  { target }: ColorRules,
  totals: readonly number[],
  roundNumber: number,
): boolean =>
  target === null || Math.max(...totals) >= target || roundNumber === COLOR_MATCH_ROUND_LIMIT;

/**
 * Returns the sides that have won a match that is over: several if their totals are equal, none if
 * its only round has stalled.
 */
export function winnersOf(
  { target, scoring }: ColorRules,
  totals: readonly number[],
  { outcome, mode }: ColorRoundState,
): number[] {
  if (target === null) {
    const finisher = outcome?.finisher ?? null;
    return finisher === null ? [] : [colorSideOf(finisher, mode)];
  }
  const best = scoring === 'award' ? Math.max(...totals) : Math.min(...totals);
  return totals.flatMap((total, side) => (total === best ? [side] : []));
}

function assertPhase(match: ColorMatchState, phase: ColorMatchState['phase']): void {
  if (match.phase !== phase) throw new CardCoreError('invalid_phase');
  assertInput(match.revision < Number.MAX_SAFE_INTEGER);
}

/**
 * Applies a player's action. `record` is the round's result if the action has ended the round, and
 * null otherwise.
 */
export function applyColorMatchAction(
  match: ColorMatchState,
  seat: number,
  action: unknown,
): { match: ColorMatchState; event: ColorEvent; record: ColorRoundHistoryEntry | null } {
  assertPhase(match, 'playing');
  const { state: round, event } = applyColorAction(match.round, seat, action);
  const next = { ...match, round, revision: match.revision + 1 };
  if (!round.outcome) return deepFreeze({ match: next, event, record: null });

  const { reason, finisher } = round.outcome;
  const points = colorRoundPoints(round);
  const record = { roundId: round.roundId, dealer: round.dealer, reason, finisher, points };
  const totals = match.totals.map((total, side) => total + itemAt(points, side));
  const over = matchOver(match.rules, totals, match.roundNumber);
  return deepFreeze({
    match: {
      ...next,
      phase: over ? 'finished' : 'between-rounds',
      totals,
      history: [...match.history, record],
      winnerSides: over ? winnersOf(match.rules, totals, round) : null,
    },
    event,
    record,
  });
}

export function startNextColorRound(match: ColorMatchState): ColorMatchState {
  assertPhase(match, 'between-rounds');
  const { matchId, mode, playerCount, seedHex, rules } = match;
  const roundNumber = match.roundNumber + 1;
  const round = createColorRound({
    roundId: roundIdOf(matchId, roundNumber),
    mode,
    playerCount,
    dealer: colorNextSeat(match.round.dealer, 1, playerCount),
    seedHex,
    rules,
  });
  return deepFreeze({
    ...match,
    revision: match.revision + 1,
    phase: 'playing',
    roundNumber,
    round,
  });
}

/** Returns the match as the given seat may see it, or as an onlooker may if `seat` is null. */
export function projectColorMatch(match: ColorMatchState, seat: number | null): ColorMatchView {
  return deepFreeze({
    matchId: match.matchId,
    rules: match.rules,
    mode: match.mode,
    playerCount: match.playerCount,
    revision: match.revision,
    phase: match.phase,
    roundNumber: match.roundNumber,
    totals: match.totals,
    history: match.history,
    winnerSides: match.winnerSides,
    round: projectColorRound(match.round, seat),
  });
}
