/*
 * Pins down card names, corner letters and font sizes with fixed expectations. The size tests feed
 * the result of `faceMetrics` into `cornerSizes`, as the card face does, so a change to the base
 * sizes shows up in both.
 */
import type { Suit } from '@/cards/trick/cards';
import type { Locale } from '@/contracts/locales';

import { cornerSizes, faceMetrics } from './metrics';
import { cardName, rankLabel } from './names';

test.each<[Locale, Suit, number, string]>([
  ['en', 'diamonds', 2, '2 of Diamonds'],
  ['en', 'hearts', 12, 'Queen of Hearts'],
  ['fr', 'clubs', 11, 'valet de trèfle'],
  ['nl', 'diamonds', 14, 'Ruiten aas'],
  ['de', 'spades', 10, 'Pik 10'],
  ['ar', 'spades', 14, 'آس بستوني'],
])('screen readers say the name of a card in "%s"', (lang, suit, rank, name) => {
  expect(cardName(lang, suit, rank)).toBe(name);
});

test('court cards have letters', () => {
  expect([10, 11, 12, 13, 14].map(rankLabel)).toEqual(['10', 'J', 'Q', 'K', 'A']);
});

// At width 70 the factor is 70 / 58, about 1.207, so rank 19 becomes 23. At width 100 it is 1.724,
// but the print is capped at 1.65, giving rank 31, while the middle pip follows the full factor to
// 52.
test('the print of a card grows less than the card', () => {
  expect(faceMetrics('hand')).toMatchObject({ w: 58, h: 82, rank: 19, pip: 15, center: 30 });
  expect(faceMetrics('hand', 70, 98)).toEqual({
    w: 70,
    h: 98,
    rank: 23,
    pip: 18,
    center: 36,
    radius: 11,
  });
  expect(faceMetrics('mini', 26, 36)).toMatchObject({ rank: 10, pip: 8, center: 0, radius: 5 });
  expect(faceMetrics('hand', 100, 140)).toMatchObject({
    rank: 31,
    pip: 25,
    center: 52,
    radius: 16,
  });
});

test('the print in the corner of a card fits into what the next card leaves in sight', () => {
  // Returns rank, pip and the two squeeze factors, rounded to three places so that `toEqual` can
  // compare them.
  const corner = (strip: number, ten = false, wide = false) => {
    const { rank, pip, squeeze } = cornerSizes(faceMetrics('hand'), { ten, wide, strip });
    return [rank, pip, Number(squeeze.rank.toFixed(3)), Number(squeeze.pip.toFixed(3))];
  };
  expect(corner(34)).toEqual([21, 17, 1, 1]);
  expect(corner(34, true)).toEqual([21, 17, 1, 1]);
  expect(corner(20)).toEqual([21, 15, 1, 1]);
  expect(corner(20, true)).toEqual([16, 15, 1, 1]);
  expect(corner(16)).toEqual([19, 15, 1, 1]);
  // The fitting size would be 12 / 1.02, about 11.8, so the lower limit of 14 applies.
  expect(corner(16, true)).toEqual([14, 15, 1, 1]);
  expect(corner(20, false, true)).toEqual([29, 26, 0.609, 0.577]);
  expect(corner(20, true, true)).toEqual([29, 26, 0.357, 0.577]);
  expect(corner(34, false, true)).toEqual([29, 26, 1, 1]);
});
