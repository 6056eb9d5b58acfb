/*
 * Checks which cards move when the felt changes, and where they fly. The tests feed successive
 * sets of cards to `watchTrick`, passing each result on as the next `last`, because the motion
 * follows from comparing two moments.
 */
import { seatFlightOffset, type TrickCard, watchTrick } from './trick-motion';

const places = ['bottom', 'right', 'top', 'left'] as const;
/**
 * `from` shifts the ids, so a later trick shares no card with an earlier one. Without a `winner`
 * no index matches, and no card has won.
 */
const trick = (count: number, winner?: number, from = 0): TrickCard[] =>
  places.slice(0, count).map((place, index) => ({
    id: `card-${from + index}`,
    place,
    suit: 'hearts',
    rank: 2 + index,
    won: index === winner,
  }));

/** What moves when the cards on the felt change from `before` to `after`. */
function move(before: TrickCard[], after: TrickCard[], [scope, next] = ['A', 'A']) {
  // The inner call starts from null and so only records `before`; the outer call does the
  // comparison.
  const { enteringId, collect } = watchTrick(watchTrick(null, scope, before), next, after);
  return [enteringId, collect];
}

test.each<[string, TrickCard[], TrickCard[], [string | null, boolean]]>([
  ['a card is played', trick(1), trick(2), ['card-1', false]],
  ['the fourth card decides the trick', trick(3), trick(4, 2), ['card-3', true]],
  ['the winner becomes known later', trick(4), trick(4, 2), [null, true]],
  ['the next trick begins', trick(4, 2), trick(1, undefined, 4), ['card-4', false]],
  ['some cards were missed', trick(2), trick(4, 2), [null, false]],
  ['a whole trick was missed', trick(3), trick(2, undefined, 8), [null, false]],
])('what moves on the felt when %s', (_, before, after, moves) => {
  expect(move(before, after)).toEqual(moves);
});

test('nothing moves on a table that has just appeared', () => {
  expect(watchTrick(null, 'A', trick(4, 1))).toMatchObject({ enteringId: null, collect: false });
  // A new scope discards the earlier moment, so even a fourth card that wins stays still.
  expect(move(trick(3), trick(4, 2), ['A', 'B'])).toEqual([null, false]);
});

test('drawing the same trick again does not repeat its motion', () => {
  const collected = watchTrick(watchTrick(null, 'A', trick(3)), 'A', trick(4, 2));
  // `toBe` matters here: `useTrick` compares by identity to decide whether anything has changed.
  expect(watchTrick(collected, 'A', trick(4, 2))).toBe(collected);
});

test('cards fly to the face of a seat', () => {
  const spot = { left: 153, top: 179, rotate: 0 };
  const size = { w: 55, h: 78 };
  // The wide seat puts the face at 6 + 48 = 54, and 54 - 179 - 39 = -164. Across, -0.5 rounds to
  // -0, which `toEqual` would tell apart from 0.
  expect(seatFlightOffset({ left: 105, top: 6, width: 150 }, spot, size)).toEqual({
    x: 0,
    y: -164,
  });
  expect(seatFlightOffset({ left: 0, top: 194, width: 88 }, spot, size).y).toBe(14);
  expect(seatFlightOffset({ left: 0, top: 194, width: 88 }, spot, size, 218).y).toBe(0);
});
