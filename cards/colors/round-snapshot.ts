/*
 * Turns a round into a sealed snapshot and back, and accepts a round only if it could have come
 * from play. Both directions pass through `decodeColorRoundState`, which works in two stages.
 * First each field is read on its own into a new object; then the checks compare the fields with
 * each other and may rely on their types and ranges. The outcome is not taken over but computed
 * again, and the result is frozen at the end.
 */
import { itemAt } from '@/cards/item-at';
import {
  assertInput,
  canonicalStringify,
  DIGEST_DOMAINS,
  exactRecord,
  hex64,
  isPlainRecord,
  oneOf,
  readOrFail,
  wholeNumber,
} from '@/cards/kernel';

import { CARD_COLORS, COLOR_DECK_SIZE, colorCardById } from './deck';
import { deepFreeze } from './freeze';
import { topCard } from './legal';
import { colorOutcomeFor } from './outcome';
import { type ColorChallenge, type ColorRoundState, type PendingDraw, readRoundId } from './round';
import { COLOR_RULESET_ID, decodeColorRules } from './rules';
import { type ColorSnapshot, openSnapshot, plainList, takeSnapshot } from './snapshot';
import { assertColorTable, colorNextSeat, PLAYER_COUNTS } from './table';

/**
 * The same limit is given for writing and reading.
 */
const PAYLOAD_LIMIT = 32768;

/**
 * `satisfies` rejects a name that is not a field of the round, but does not notice a missing one.
 * A field added to `ColorRoundState` must be added here and in `readRound`.
 */
const FIELDS = [
  'version',
  'rulesetId',
  'roundId',
  'rules',
  'mode',
  'playerCount',
  'dealer',
  'revision',
  'phase',
  'turn',
  'direction',
  'color',
  'hands',
  'drawPile',
  'discard',
  'announced',
  'uncalledSeat',
  'drawnCardId',
  'pendingDraw',
  'challenge',
  'pendingFinish',
  'emptyPasses',
  'seedHex',
  'recycleCount',
  'outcome',
] as const satisfies readonly (keyof ColorRoundState)[];

/**
 * Decoding first means that an invalid round fails here with `snapshot_corrupt`, instead of being
 * stored and failing when it is read.
 */
export const createColorRoundSnapshot = (round: ColorRoundState): ColorSnapshot =>
  takeSnapshot(DIGEST_DOMAINS.colorRound, decodeColorRoundState(round), PAYLOAD_LIMIT);

/**
 * The digest domain differs from that of a match, so a match snapshot does not pass as a round.
 */
export const restoreColorRoundSnapshot = (snapshot: unknown): ColorRoundState =>
  readOrFail('snapshot_corrupt', () =>
    decodeColorRoundState(openSnapshot(DIGEST_DOMAINS.colorRound, snapshot, PAYLOAD_LIMIT)),
  );

/**
 * Reads a round from an untrusted record, and checks that its fields are valid and agree with each
 * other.
 */
export const decodeColorRoundState = (value: unknown): ColorRoundState =>
  readOrFail('snapshot_corrupt', () => {
    const fields = exactRecord(value, FIELDS);
    const round = readRound(fields);
    // This has to come first among the checks: it makes sure that the discard pile is not empty,
    // and the later ones look at its top card.
    checkCards(round);
    checkCalls(round);
    checkPendingTurn(round);
    // Until now `round.outcome` is null. `checkOutcome` fills it in, so it must run before the
    // outcome is used below and before the round is frozen.
    if (round.phase === 'finished') checkOutcome(round, fields.outcome);
    else assertInput(fields.outcome === null && round.emptyPasses < round.playerCount);

    // The one seat that may have no cards: the finisher, or the player whose last card can still
    // be challenged. It is null in a stalled round and in ordinary play, and then no hand may be
    // empty.
    const gone = round.outcome?.finisher ?? round.pendingFinish;
    assertInput(round.hands.every((hand, seat) => (hand.length === 0) === (seat === gone)));
    return deepFreeze(round);
  });

function readRound(fields: Record<keyof ColorRoundState, unknown>): ColorRoundState {
  const { mode } = fields;
  // Mode and number of players are checked as a pair, since not every combination need be a valid
  // table.
  assertColorTable(mode, fields.playerCount);
  const playerCount = oneOf(fields.playerCount, PLAYER_COUNTS);

  // Both bounds are inclusive: with three players the seats are 0 to 2.
  const seat = (from: unknown) => wholeNumber(from, 0, playerCount - 1);
  const seatOrNull = (from: unknown) => (from === null ? null : seat(from));
  const perSeat = (from: unknown) => {
    const list = plainList(from, playerCount);
    // The number given to `plainList` is only an upper bound, so a list that is too short must be
    // caught here.
    assertInput(list.length === playerCount);
    return list;
  };
  // An unknown id fails in the lookup. Cards that occur twice or are missing are left to
  // `checkCards`, which sees all piles together.
  const cards = (from: unknown) =>
    plainList(from, COLOR_DECK_SIZE).map((id) => colorCardById(id).id);

  return {
    version: oneOf(fields.version, [1]),
    rulesetId: oneOf(fields.rulesetId, [COLOR_RULESET_ID]),
    roundId: readRoundId(fields.roundId),
    rules: decodeColorRules(fields.rules),
    mode,
    playerCount,
    dealer: seat(fields.dealer),
    revision: wholeNumber(fields.revision, 0),
    phase: oneOf(fields.phase, ['playing', 'after-draw', 'challenge', 'finished']),
    turn: seat(fields.turn),
    direction: oneOf(fields.direction, [1, -1]),
    color: oneOf(fields.color, CARD_COLORS),
    hands: perSeat(fields.hands).map(cards),
    drawPile: cards(fields.drawPile),
    discard: cards(fields.discard),
    announced: perSeat(fields.announced).map((called) => oneOf(called, [true, false])),
    uncalledSeat: seatOrNull(fields.uncalledSeat),
    drawnCardId: fields.drawnCardId === null ? null : colorCardById(fields.drawnCardId).id,
    pendingDraw: readPendingDraw(fields.pendingDraw),
    challenge: readChallenge(fields.challenge, seat),
    pendingFinish: seatOrNull(fields.pendingFinish),
    emptyPasses: wholeNumber(fields.emptyPasses, 0, playerCount),
    seedHex: hex64(fields.seedHex),
    recycleCount: wholeNumber(fields.recycleCount, 0),
    outcome: null,
  };
}

function readPendingDraw(value: unknown): PendingDraw | null {
  if (value === null) return null;
  const { count, kind } = exactRecord(value, ['count', 'kind']);
  // `kind` has not been checked yet. An unknown one gets the lower bound here and is refused by
  // `oneOf` below.
  const least = kind === 'wild-draw-four' ? 4 : 2;
  const pending = {
    count: wholeNumber(count, least),
    kind: oneOf(kind, ['draw-two', 'wild-draw-four']),
  };
  // Each draw card adds two or four, so an odd sum cannot arise.
  assertInput(pending.count % 2 === 0);
  return pending;
}

function readChallenge(value: unknown, seat: (from: unknown) => number): ColorChallenge | null {
  if (value === null) return null;
  const fields = exactRecord(value, ['offender', 'victim', 'priorColor', 'wasLegal']);
  return {
    offender: seat(fields.offender),
    victim: seat(fields.victim),
    priorColor: oneOf(fields.priorColor, CARD_COLORS),
    wasLegal: oneOf(fields.wasLegal, [true, false]),
  };
}

/** Whether there is nothing left to draw, not even by shuffling the discard pile. */
const isDrawnOut = ({ drawPile, discard }: ColorRoundState): boolean =>
  drawPile.length === 0 && discard.length === 1;

function checkCards(round: ColorRoundState): void {
  const { hands, drawPile, discard, color } = round;
  const cards = [...hands.flat(), ...drawPile, ...discard];
  // With only known ids, the right number of cards and no duplicates, every card of the deck is in
  // exactly one place.
  assertInput(cards.length === COLOR_DECK_SIZE && new Set(cards).size === COLOR_DECK_SIZE);
  assertInput(discard.length > 0);
  // A wild card has no colour of its own, so any chosen colour fits it. Any other top card must
  // have the colour in play.
  assertInput([null, color].includes(topCard(round).color));
}

function checkCalls(round: ColorRoundState): void {
  const { rules, phase, hands, announced, uncalledSeat } = round;
  assertInput(rules.lastCardCall || (!announced.includes(true) && uncalledSeat === null));
  // A call may stand with two cards, because `layColorCard` takes over one made before the card is
  // laid. With more cards it would be out of date.
  assertInput(
    announced.every((called, seat) => !called || [1, 2].includes(itemAt(hands, seat).length)),
  );
  if (uncalledSeat !== null) {
    assertInput(itemAt(hands, uncalledSeat).length === 1 && !announced[uncalledSeat]);
    // The phase can be `challenge` because a wild draw four may be the card that leaves its player
    // with one.
    assertInput(phase === 'playing' || phase === 'challenge');
  }
}

/**
 * Checks what the seat on turn has to deal with: a card just drawn, a pending draw or a challenge.
 */
function checkPendingTurn(round: ColorRoundState): void {
  const { rules, phase, turn, hands, drawnCardId, pendingDraw, challenge, pendingFinish } = round;
  // Empty passes count only while nobody can draw. Laying a card sets them back to 0.
  assertInput(round.emptyPasses === 0 || isDrawnOut(round));
  // After a draw the card must be in the hand of the seat on turn. It may be null only if there
  // was nothing to draw.
  if (phase !== 'after-draw') assertInput(drawnCardId === null);
  else
    assertInput(
      drawnCardId === null ? isDrawnOut(round) : itemAt(hands, turn).includes(drawnCardId),
    );

  if (pendingDraw) {
    assertInput(pendingDraw.kind === topCard(round).kind);
    // Without stacking or a challenge, `hitNextSeat` deals the cards out at once, so nothing stays
    // pending.
    assertInput(phase === 'challenge' || (phase === 'playing' && rules.stacking));
  }
  assertInput((challenge !== null) === (phase === 'challenge'));
  if (challenge) {
    const { offender, victim } = challenge;
    // A challenge concerns a single wild draw four, so the count is exactly 4 and not a stacked
    // sum such as 6.
    assertInput(
      rules.challenge && pendingDraw?.kind === 'wild-draw-four' && pendingDraw.count === 4,
    );
    assertInput(victim === turn);
    assertInput(victim === colorNextSeat(offender, round.direction, round.playerCount));
  }
  // Without a challenge the right side is undefined, so `pendingFinish` must be null.
  assertInput(pendingFinish === null || pendingFinish === challenge?.offender);
}

/**
 * Computes the outcome again and compares it with the stored one, so that a record cannot claim
 * other points or winners.
 */
function checkOutcome(round: ColorRoundState, stored: unknown): void {
  assertInput(isPlainRecord(stored));
  // `finishRound` gives the turn to the finisher, so no other seat can be claimed.
  const finisher = stored.finisher === null ? null : oneOf(stored.finisher, [round.turn]);
  // A round without a finisher has stalled, which takes an empty pass from each seat.
  assertInput(finisher !== null || round.emptyPasses === round.playerCount);
  assertInput(round.pendingDraw === null && round.uncalledSeat === null);
  round.outcome = colorOutcomeFor(round, finisher);
  // The canonical text does not depend on the order of keys, but an extra field or other points
  // change it. If the loser holds a red 9, the points are [0, 9], and a stored [0, 1] is refused.
  assertInput(canonicalStringify(stored) === canonicalStringify(round.outcome));
}
