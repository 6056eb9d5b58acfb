/*
 * Tests the sizes and places of the hand and the piles with exact numbers, and on small felts
 * checks that nothing reaches below the edge. The expected values follow from the constants in the
 * layout, so a change there means working them out again.
 */
import { colorFeltSpots, colorHandLayout, textsThatFit } from './layout';

/**
 * All cards share one group and none is raised, so the number of cards alone decides the layout.
 */
const layoutOf = (count: number) =>
  colorHandLayout(count, 320, {
    card: { w: 58, h: 82 },
    rtl: false,
    raised: Array(count).fill(false),
    groups: Array(count).fill('red'),
  });

test('a hand goes to two smaller rows when its cards would hide each other', () => {
  expect(layoutOf(0).rows).toBe(1);
  expect(layoutOf(14)).toMatchObject({ rows: 1, height: 109, size: { w: 58, h: 82 } });

  // Fifteen cards split into 8 and 7. Their size is 0.74 of 58 by 82, rounded to 43 by 61, and the
  // second row lies 0.46 of 61, or 28, lower.
  const { spots, ...plan } = layoutOf(15);
  expect(plan).toEqual({ rows: 2, height: 116, size: { w: 43, h: 61 } });
  // The order of stacking goes on across the rows, so the lower row covers the upper one.
  expect(spots.map(({ z }) => z)).toEqual(Array.from({ length: 15 }, (_, at) => at));
  const tops = spots.map(({ top }) => top);
  expect(Math.min(...tops.slice(8)) - Math.min(...tops.slice(0, 8))).toBe(28);
});

test('the piles stand in the middle of the felt, with room for the texts below', () => {
  expect(colorFeltSpots({ left: 0, top: 0, width: 360, height: 300 })).toEqual({
    card: { w: 78, h: 111 },
    row: { left: 75, top: 41, width: 211, height: 127 },
    pile: { left: 75, top: 46 },
    discard: { left: 200, top: 49 },
    below: 172,
    beside: false,
  });
  // The texts would not fit under these piles, so the row stops at its least distance of 2 from
  // the top.
  const small = colorFeltSpots({ left: 80, top: 100, width: 200, height: 150 });
  expect(small).toMatchObject({ card: { w: 48, h: 68 }, row: { top: 102 } });
});

// The card is wider at height 80 than at 105 (42 against 41) because no line is reserved for the
// colour when there is no room for it.
test.each([
  // [width, height], the card's width, and the texts that fit
  [[176, 180], 46, { color: true, next: true, news: 2 }],
  [[176, 165], 46, { color: true, next: false, news: 2 }],
  [[176, 135], 46, { color: true, next: false, news: 1 }],
  [[176, 105], 41, { color: true, next: false, news: 0 }],
  [[176, 80], 42, { color: false, next: false, news: 0 }],
  // A phone held sideways: the texts stand beside the piles.
  [[650, 125], 50, { color: true, next: true, news: 2 }],
  [[546, 80], 42, { color: true, next: true, news: 2 }],
] as const)(
  'on a felt of %j, piles and texts do not reach the seat below it',
  ([width, height], card, lines) => {
    const spots = colorFeltSpots({ left: 0, top: 0, width, height });
    expect(spots.card.w).toBe(card);
    expect(textsThatFit(spots, height)).toEqual(lines);
    const { color, next, news } = lines;
    // Adds up the heights of the texts that are shown, such as 26 + 25 + 2 × 17 = 85 for all of
    // them. Texts beside the piles need no height below.
    const needed = spots.beside ? 0 : (color ? 26 : 0) + (next ? 25 : 0) + 17 * news;
    expect(spots.row.top + spots.row.height + needed).toBeLessThanOrEqual(height);
  },
);
