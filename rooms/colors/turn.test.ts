/*
 * Checks the seats' places and sides, and what the table waits for at each point of a round. The
 * views come from `colorView`, so each case shows only the fields that decide its result.
 */
import type { ColorCardsView } from '@/contracts/table/color-cards';

import { colorPlaceOf, nextSeat, sideOf } from './sides';
import { colorView } from './test-view';
import { catchable, oneUrgent, showOne, turnState } from './turn';

test("the seats stand around the player's own one, in the order of play", () => {
  const places = (playerCount: 2 | 3 | 4, selfSeat: number) =>
    Array.from({ length: playerCount }, (_, seat) => colorPlaceOf(seat, selfSeat, playerCount));
  expect(places(2, 1)).toEqual(['top', 'bottom']);
  expect(places(3, 1)).toEqual(['left', 'bottom', 'right']);
  // Seat 0 seen from seat 3 is 0 − 3 = −3, which wraps to 1 among four players, the second place:
  // right.
  expect(places(4, 3)).toEqual(['right', 'top', 'left', 'bottom']);
  // Going backwards from seat 0 gives −1, which must wrap to 2 and not stay negative.
  expect(nextSeat({ playerCount: 3, round: { direction: -1 } }, 0)).toBe(2);
  expect(nextSeat({ playerCount: 3, round: { direction: 1 } }, 2)).toBe(0);
  expect([sideOf({ mode: 'pairs' }, 3), sideOf({ mode: 'individual' }, 3)]).toEqual([1, 3]);
});

type Round = Partial<ColorCardsView['round']>;

// Two cases pin the order of the checks. Another player's turn counts before the phase
// 'challenge', and the decision about a drawn card counts before the draws that are still pending.
test.each<[string, Round, ReturnType<typeof turnState>]>([
  ['another player', { turn: 2, phase: 'challenge' }, { kind: 'waiting', seat: 2 }],
  ['the answer to a +4', { phase: 'challenge' }, { kind: 'challenge', offender: 1 }],
  [
    'the decision about a drawn card',
    { phase: 'after-draw', drawnCardId: 'x', pendingDraw: 2 },
    { kind: 'after-draw', drawnCardId: 'x' },
  ],
  [
    'a pass, as the pile is empty',
    { phase: 'after-draw' },
    { kind: 'after-draw', drawnCardId: null },
  ],
  [
    'the answer to stacked draw cards',
    { pendingDraw: 6, pendingDrawKind: 'wild-draw-four' },
    { kind: 'stack', count: 6, fourOnly: true },
  ],
  ['a card', {}, { kind: 'mine' }],
])('the table waits for %s', (_, round, state) => {
  // The game goes backwards, so seat 1 has played before seat 0.
  expect(turnState(colorView({ round: { direction: -1, ...round } }))).toEqual(state);
});

// Here it is the phase of the view that decides, not the phase inside `round`.
test('nobody has a turn once the round is over', () => {
  expect(turnState(colorView({ phase: 'finished' }))).toEqual({ kind: 'over' });
  expect(turnState(colorView({ phase: 'between-rounds' }))).toEqual({ kind: 'between' });
});

test("the last-card call is urgent with one card, or with two on the player's own turn", () => {
  const offered = (hand: string[], turn: number, rest = {}) => {
    // `canDeclare` is true throughout, so the differences come from the hand, the turn, the house
    // rule and the phase alone. With the rule off or the match over, the call is not even shown.
    const view = colorView({ ...rest, round: { turn, canDeclare: true } }, hand);
    return [showOne(view), oneUrgent(view)];
  };
  const two = ['red 1', 'red 2'];
  expect(offered(two, 0)).toEqual([true, true]);
  expect(offered(two, 1)).toEqual([true, false]);
  expect(offered(['red 1'], 1)).toEqual([true, true]);
  expect(offered(two, 0, { rules: { lastCardCall: false } })).toEqual([false, false]);
  expect(offered(two, 0, { phase: 'finished' })).toEqual([false, false]);
});

test('a seat can be caught only while cards are played', () => {
  // Seat 0 is a real seat although it is falsy, so this also fails if the code takes 0 for
  // "nobody".
  const round = { catchableSeat: 0 };
  expect(catchable(colorView({ round }))).toBe(0);
  expect(catchable(colorView({ round, phase: 'between-rounds' }))).toBeNull();
});
