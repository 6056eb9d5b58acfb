/*
 * Checks the places that `fan` gives to cards and the order that `sortHand` gives them, as plain
 * numbers without drawing. The expected pixels depend on the layout constants, so a change to
 * those shows up here.
 */
import type { PlayingCard } from '@/cards/trick/cards';

import { fan, sortHand } from './fan';

const column = (spots: ReturnType<typeof fan>, key: 'left' | 'top' | 'rotate' | 'z') =>
  spots.map((spot) => spot[key]);
/**
 * Group keys of a hand with 4, 3, 3 and 3 cards, which leaves three places for a gap.
 */
const four = [0, 0, 0, 0, 1, 1, 1, 2, 2, 2, 3, 3, 3];
const full = { card: 58, groups: four, raised: four.map(() => true) };

test('a few cards stand close together in the middle', () => {
  expect(fan(0, 320, { card: 58, rtl: false, raised: [] })).toEqual([]);
  expect(fan(1, 320, { card: 58, rtl: false, raised: [true] })).toEqual([
    { left: 131, top: 0, rotate: 0, z: 0 },
  ]);
  // The room is 320 - 58 = 262 and the step is 34, so the first card begins at (262 - 68) / 2 =
  // 97.
  const three = fan(3, 320, { card: 58, rtl: false, raised: [false, false, false] });
  expect(column(three, 'left')).toEqual([97, 131, 165]);
  expect(column(three, 'top')).toEqual([27, 18, 27]);
  expect(column(three, 'rotate')).toEqual([-4, 0, 4]);
});

test('thirteen cards fill the width, with a gap between the suits', () => {
  // Gaps of 9 would leave a step of 19.6, under the least of 20. They shrink to floor((262 - 240)
  // / 3) = 7, and the step becomes 20.08.
  const hand = fan(13, 320, { ...full, rtl: false });
  expect(column(hand, 'left')).toEqual([0, 20, 40, 60, 87, 107, 127, 155, 175, 195, 222, 242, 262]);
  expect(column(hand, 'top')).toEqual([9, 6, 4, 2, 1, 0, 0, 0, 1, 2, 4, 6, 9]);
  expect(column(hand, 'rotate').slice(0, 4)).toEqual([-4, -3.3, -2.7, -2]);
});

test('in Arabic the first card stands at the right, on top', () => {
  const hand = fan(13, 320, { ...full, rtl: true });
  expect(hand[0]).toMatchObject({ left: 262, z: 12 });
  expect(hand[12]).toMatchObject({ left: 0, z: 0 });
});

test('in a narrow hand the gaps between the suits disappear', () => {
  // The room of 182 is less than twelve steps of 20, so the gap becomes 0 and the step 182 / 12 =
  // 15.17.
  const lefts = column(fan(13, 240, { ...full, rtl: false }), 'left');
  expect(lefts.slice(0, 6)).toEqual([0, 15, 30, 46, 61, 76]);
});

test('black and red suits alternate, the highest cards first', () => {
  const cards: PlayingCard[] = [
    { suit: 'clubs', rank: 12 },
    { suit: 'diamonds', rank: 14 },
    { suit: 'spades', rank: 2 },
    { suit: 'hearts', rank: 3 },
    { suit: 'spades', rank: 13 },
  ];
  expect(sortHand(cards).map(({ suit, rank }) => suit[0] + rank)).toEqual([
    's13',
    's2',
    'h3',
    'c12',
    'd14',
  ]);
});
