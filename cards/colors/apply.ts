/*
 * Applies one player's action to a round and returns the next state with an event that describes
 * the move. The request is decoded and checked against the phase, the turn and the rules before
 * the state is copied, so a refusal throws with no work half done. A handler for the action then
 * changes the copy and hands back the event fields it knows, which are laid over defaults. State
 * and event leave frozen, so later moves have to start from a new copy.
 */
import { itemAt } from '@/cards/item-at';
import { assertInput, CardCoreError, type CardCoreErrorCode } from '@/cards/kernel';

import { type ColorAction, decodeColorAction } from './action';
import { colorCardById } from './deck';
import { type ColorEvent } from './event';
import { deepFreeze } from './freeze';
import {
  canCatchColorSeat,
  canDeclareColorRound,
  fitsTop,
  playableAsJumpIn,
  playableOnTurn,
} from './legal';
import { finishRound } from './outcome';
import { layColorCard } from './play';
import { type ColorRoundState, mutableCopy, replaceItem, takeCards } from './round';
import { COLOR_CALL_PENALTY } from './rules';
import { assertSeat, colorNextSeat } from './table';

/**
 * Moves open to the seat on turn. `declare` and `catch` are missing because `refusal` settles them
 * before it reads this table.
 */
const movesInTurn: Record<ColorRoundState['phase'], ColorAction['type'][]> = {
  playing: ['draw', 'play'],
  'after-draw': ['pass', 'play'],
  challenge: ['challenge', 'draw'],
  finished: [],
};

/**
 * Returns the error code if the seat may not take this action now, and null otherwise. What the
 * player has chosen for a card, such as its colour, is checked later.
 */
function refusal(
  round: ColorRoundState,
  seat: number,
  action: ColorAction,
): CardCoreErrorCode | null {
  // These two come before the turn check, because a seat may catch another, or call its own last
  // card, after the turn has moved on.
  if (action.type === 'declare') return canDeclareColorRound(round, seat) ? null : 'invalid_phase';
  if (action.type === 'catch') {
    return canCatchColorSeat(round, seat, action.target) ? null : 'invalid_phase';
  }

  // The legality helpers used below look at the card's face and the phase, not at who owns it, so
  // possession is checked here.
  const holds = action.type === 'play' && itemAt(round.hands, seat).includes(action.cardId);
  if (seat !== round.turn) {
    if (action.type !== 'play' || !round.rules.jumpIn) return 'out_of_turn';
    return holds && playableAsJumpIn(round, seat, action.cardId) ? null : 'invalid_input';
  }
  if (!movesInTurn[round.phase].includes(action.type)) return 'invalid_phase';
  if (action.type !== 'play') return null;
  return holds && playableOnTurn(round, seat, action.cardId) ? null : 'invalid_input';
}

export function applyColorAction(
  state: ColorRoundState,
  seat: number,
  value: unknown,
): { state: ColorRoundState; event: ColorEvent } {
  assertSeat(state, seat);
  if (state.phase === 'finished') throw new CardCoreError('invalid_phase');
  // The revision grows by one below, and beyond this limit the sum would no longer be exact.
  assertInput(state.revision < Number.MAX_SAFE_INTEGER);
  const action = decodeColorAction(value);
  const refused = refusal(state, seat, action);
  if (refused) throw new CardCoreError(refused);

  const round = mutableCopy(state);
  const told = act(round, seat, action);
  round.revision += 1;
  // `told` is spread last so that it replaces the defaults. `jumpIn` compares with the turn in
  // `state`, since `act` may already have moved `round.turn`.
  const event: ColorEvent = {
    revision: round.revision,
    kind: action.type,
    seat,
    card: null,
    color: round.color,
    draws: [],
    declared: false,
    challengeResult: null,
    jumpIn: action.type === 'play' && seat !== state.turn,
    swap: null,
    rotated: false,
    outcome: round.outcome,
    ...told,
  };
  return deepFreeze({ state: round, event });
}

/** Applies the action to `round`, a mutable copy, and returns what the event tells about it. */
function act(round: ColorRoundState, seat: number, action: ColorAction): Partial<ColorEvent> {
  switch (action.type) {
    case 'play':
      return layColorCard(round, seat, action);
    case 'declare':
      round.announced = replaceItem(round.announced, seat, true);
      // A seat on turn with two cards may call while another seat is still uncalled; that seat
      // must stay catchable.
      if (seat === round.uncalledSeat) round.uncalledSeat = null;
      return { declared: true };
    case 'catch':
      round.uncalledSeat = null;
      round.emptyPasses = 0;
      return { draws: [take(round, action.target, COLOR_CALL_PENALTY)] };
    case 'challenge':
      return answerWildDrawFour(round, seat, true);
    case 'draw':
      if (round.phase === 'challenge') return answerWildDrawFour(round, seat, false);
      return { draws: [round.pendingDraw ? takePending(round, seat) : drawFreely(round, seat)] };
    case 'pass':
      pass(round, seat);
      return {};
  }
}

const take = (round: ColorRoundState, seat: number, count: number) => ({
  seat,
  count: takeCards(round, seat, count),
});

function passTurn(round: ColorRoundState, seat: number): void {
  round.turn = colorNextSeat(seat, round.direction, round.playerCount);
}

function answerWildDrawFour(
  round: ColorRoundState,
  seat: number,
  challenged: boolean,
): Partial<ColorEvent> {
  const { offender, wasLegal } = round.challenge!;
  // An illegal wild draw four that is challenged costs the offender 4 cards, and the challenger
  // keeps the turn. If it was legal, the challenger takes 6 and the turn passes. Unchallenged, the
  // seat takes 4 and `wasLegal` plays no part.
  const guilty = challenged && !wasLegal;
  const draws = [guilty ? take(round, offender, 4) : take(round, seat, challenged ? 6 : 4)];
  if (!guilty) passTurn(round, seat);

  round.uncalledSeat = null;
  round.challenge = null;
  round.pendingDraw = null;
  round.phase = 'playing';
  round.emptyPasses = 0;
  // Runs after the draw, so that the cards just taken are already in the hands when the round is
  // closed.
  if (round.pendingFinish !== null) finishRound(round, round.pendingFinish);
  return { draws, challengeResult: challenged ? (guilty ? 'guilty' : 'clear') : null };
}

function takePending(round: ColorRoundState, seat: number) {
  // The count must be read before `pendingDraw` is cleared.
  const taken = take(round, seat, round.pendingDraw!.count);
  round.uncalledSeat = null;
  round.pendingDraw = null;
  round.emptyPasses = 0;
  passTurn(round, seat);
  return taken;
}

/**
 * Draws for a seat that has no draw card to answer. The seat keeps the turn: it may lay the last
 * card drawn, if that fits, or pass.
 */
function drawFreely(round: ColorRoundState, seat: number) {
  const hand = () => itemAt(round.hands, seat);
  const held = hand().length;
  const lastCard = () => itemAt(hand(), hand().length - 1);
  const goesOn = () => round.rules.drawUntilPlayable && !fitsTop(round, colorCardById(lastCard()));
  let came: boolean;
  // Tries at least once. With `drawUntilPlayable`, two cards that do not fit followed by one that
  // does give a count of 3, and only the third may be laid.
  do came = takeCards(round, seat, 1) === 1;
  while (came && goesOn());

  const count = hand().length - held;
  round.uncalledSeat = null;
  round.drawnCardId = came ? lastCard() : null;
  round.phase = 'after-draw';
  if (count > 0) round.emptyPasses = 0;
  return { seat, count };
}

function pass(round: ColorRoundState, seat: number): void {
  // Must read `drawnCardId` before it is cleared. With four players, the fourth pass in a row
  // without a drawn card ends the round with no finisher.
  round.emptyPasses = round.drawnCardId === null ? round.emptyPasses + 1 : 0;
  round.uncalledSeat = null;
  round.drawnCardId = null;
  round.phase = 'playing';
  passTurn(round, seat);
  if (round.emptyPasses === round.playerCount) finishRound(round, null);
}
