import { itemAt } from '@/cards/item-at';
import {
  assertInput,
  exactRecord,
  hex64,
  oneOf,
  SHUFFLE_ALGORITHM,
  shuffleDeterministically,
  wholeNumber,
} from '@/cards/kernel';
import type { CardColor, ColorRules } from '@/contracts/table/color-cards';

import { COLOR_HAND_SIZE, colorCardById, shuffleColorCardDeck } from './deck';
import { deepFreeze } from './freeze';
import { COLOR_RULESET_ID, decodeColorRules } from './rules';
import {
  assertColorTable,
  type ColorMode,
  colorNextSeat,
  PLAYER_COUNTS,
  type PlayerCount,
  type TurnDirection,
} from './table';

export type ColorOutcome = {
  /**
   * "shed": a player has laid their last card. "stalled": there was no card left to draw, and all
   * players passed in a row.
   */
  reason: 'shed' | 'stalled';
  finisher: number | null;
  winnerSeats: number[];
  remainingPoints: number[];
  scoring: ColorRules['scoring'];
  award: number;
};

export type ColorChallenge = {
  offender: number;
  victim: number;
  priorColor: CardColor;
  /**
   * Whether the offender held no card of `priorColor`, as the rules demand for a wild draw four.
   */
  wasLegal: boolean;
};

export type PendingDraw = { count: number; kind: 'draw-two' | 'wild-draw-four' };

/** One round, from the deal to its outcome. Cards are stored by their ids. */
export type ColorRoundState = {
  version: 1;
  rulesetId: typeof COLOR_RULESET_ID;
  roundId: string;
  rules: ColorRules;
  mode: ColorMode;
  playerCount: PlayerCount;
  dealer: number;
  revision: number;
  phase: 'playing' | 'after-draw' | 'challenge' | 'finished';
  turn: number;
  direction: TurnDirection;
  /** The colour to follow: chosen by the player when a wild card lies on top. */
  color: CardColor;
  hands: string[][];
  /** The next card to draw comes first. */
  drawPile: string[];
  /** The top card comes last. */
  discard: string[];
  /** Whether each seat has called its last card. */
  announced: boolean[];
  /** The seat that went down to one card without calling it and can be caught, or null. */
  uncalledSeat: number | null;
  /**
   * In the phase "after-draw", the last card drawn, which is the only one that may be laid. Null if
   * the seat ran out of cards to draw, and in all other phases.
   */
  drawnCardId: string | null;
  pendingDraw: PendingDraw | null;
  challenge: ColorChallenge | null;
  /**
   * The seat that laid a wild draw four as its last card, or null. The round ends once the next
   * seat has drawn or challenged.
   */
  pendingFinish: number | null;
  /** Passes in a row by seats that ran out of cards to draw. */
  emptyPasses: number;
  seedHex: string;
  recycleCount: number;
  outcome: ColorOutcome | null;
};

export type ColorRoundSetup = {
  roundId: string;
  mode: ColorMode;
  playerCount: PlayerCount;
  dealer: number;
  seedHex: string;
  rules: ColorRules;
};

const SETUP_FIELDS = [
  'roundId',
  'mode',
  'playerCount',
  'dealer',
  'seedHex',
  'rules',
] as const satisfies readonly (keyof ColorRoundSetup)[];

export function readRoundId(value: unknown): string {
  assertInput(typeof value === 'string' && /^[A-Za-z0-9._:-]{1,64}$/.test(value));
  return value;
}

export function createColorRound(setup: ColorRoundSetup): ColorRoundState {
  const fields = exactRecord(setup, SETUP_FIELDS);
  const { mode } = fields;
  assertColorTable(mode, fields.playerCount);
  const playerCount = oneOf(fields.playerCount, PLAYER_COUNTS);
  const rules = decodeColorRules(fields.rules);
  const roundId = readRoundId(fields.roundId);
  const seedHex = hex64(fields.seedHex);
  const dealer = wholeNumber(fields.dealer, 0, playerCount - 1);

  const { deck } = shuffleColorCardDeck({ seedHex, nonce: `colors:${roundId}:deal` });
  const drawPile = deck.map((card) => card.id);
  const hands: string[][] = Array.from({ length: playerCount }, () => []);
  for (let dealt = 1; dealt <= COLOR_HAND_SIZE * playerCount; dealt += 1) {
    itemAt(hands, (dealer + dealt) % playerCount).push(drawPile.shift()!);
  }
  while (colorCardById(drawPile[0]).color === null) drawPile.push(drawPile.shift()!);
  const top = colorCardById(drawPile.shift());

  const round: ColorRoundState = {
    version: 1,
    rulesetId: COLOR_RULESET_ID,
    roundId,
    rules,
    mode,
    playerCount,
    dealer,
    revision: 0,
    phase: 'playing',
    turn: colorNextSeat(dealer, 1, playerCount),
    direction: 1,
    color: top.color!,
    hands,
    drawPile,
    discard: [top.id],
    announced: hands.map(() => false),
    uncalledSeat: null,
    drawnCardId: null,
    pendingDraw: null,
    challenge: null,
    pendingFinish: null,
    emptyPasses: 0,
    seedHex,
    recycleCount: 0,
    outcome: null,
  };
  applyFirstCard(round, top.kind);
  return deepFreeze(round);
}

/**
 * Applies the effect of the first open card. A skip or a draw two hits the player who would begin,
 * and a reverse lets the dealer begin.
 */
function applyFirstCard(round: ColorRoundState, kind: string): void {
  const { dealer, playerCount, turn } = round;
  if (kind === 'reverse') {
    round.direction = -1;
    round.turn = dealer;
  } else if (kind === 'draw-two' && round.rules.stacking) {
    round.pendingDraw = { count: 2, kind };
  } else if (kind === 'draw-two' || kind === 'skip') {
    if (kind === 'draw-two') takeCards(round, turn, 2);
    round.turn = colorNextSeat(turn, 1, playerCount);
  }
}

/**
 * Returns a copy whose fields can be changed. They are listed one by one because spreading a frozen
 * record is slow.
 */
export const mutableCopy = (round: ColorRoundState): ColorRoundState => ({
  version: round.version,
  rulesetId: round.rulesetId,
  roundId: round.roundId,
  rules: round.rules,
  mode: round.mode,
  playerCount: round.playerCount,
  dealer: round.dealer,
  revision: round.revision,
  phase: round.phase,
  turn: round.turn,
  direction: round.direction,
  color: round.color,
  hands: round.hands,
  drawPile: round.drawPile,
  discard: round.discard,
  announced: round.announced,
  uncalledSeat: round.uncalledSeat,
  drawnCardId: round.drawnCardId,
  pendingDraw: round.pendingDraw,
  challenge: round.challenge,
  pendingFinish: round.pendingFinish,
  emptyPasses: round.emptyPasses,
  seedHex: round.seedHex,
  recycleCount: round.recycleCount,
  outcome: round.outcome,
});

export const replaceItem = <Item>(list: Item[], place: number, item: Item): Item[] =>
  list.map((one, index) => (index === place ? item : one));

/**
 * Moves up to `count` cards from the draw pile to a hand and returns how many it moved. Changes
 * `round`, which must be a mutable copy. An empty draw pile is filled again from the discard pile.
 */
export function takeCards(round: ColorRoundState, seat: number, count: number): number {
  const taken: string[] = [];
  while (taken.length < count) {
    if (round.drawPile.length === 0 && round.discard.length > 1) recycle(round);
    if (round.drawPile.length === 0) break;
    const wanted = count - taken.length;
    taken.push(...round.drawPile.slice(0, wanted));
    round.drawPile = round.drawPile.slice(wanted);
  }
  if (taken.length > 0) {
    round.hands = replaceItem(round.hands, seat, [...itemAt(round.hands, seat), ...taken]);
    round.announced = replaceItem(round.announced, seat, false);
  }
  return taken.length;
}

function recycle(round: ColorRoundState): void {
  round.recycleCount += 1;
  const { shuffled } = shuffleDeterministically(round.discard.slice(0, -1), {
    algorithm: SHUFFLE_ALGORITHM,
    seedHex: round.seedHex,
    nonce: `colors:${round.roundId}:recycle:${round.recycleCount}`,
  });
  round.drawPile = shuffled;
  round.discard = round.discard.slice(-1);
}
