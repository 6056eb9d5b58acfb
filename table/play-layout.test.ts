/*
 * Checks how `playLayout` shares out a screen's height, and the sizes of the bar and of a card's
 * visible edge.
 */
import { barHeight, cardIndex, playLayout } from './play-layout';

// In the second case 500 remain for table and hand, and the card shrinks from 61 to 55, where the
// table gets its 380. In the last two the card reaches its limit first.
test.each([
  // [width, height, bar], [card, hand, table]
  [
    [360, 760, 98],
    [{ w: 69, h: 97 }, 140, 480],
  ],
  [
    [320, 640, 98],
    [{ w: 55, h: 77 }, 120, 380],
  ],
  [
    [360, 600, 98],
    [{ w: 51, h: 71 }, 114, 346],
  ],
  [
    [300, 520, 90],
    [{ w: 52, h: 73 }, 116, 272],
  ],
])(
  'on a screen of %j the cards shrink to leave room for the table',
  ([width, height, bar], expected) => {
    const { card, hand, table, cue, gap } = playLayout({ width, height, bar });
    expect([card, hand, table]).toEqual(expected);
    expect(bar + table + cue + hand + 3 * gap).toBe(height);
  },
);

test('in a wide window the smallest card is larger, unless the window is as low as a phone on its side', () => {
  const card = (height: number) => playLayout({ width: 1024, height, bar: 98 }).card.w;
  // The card shrinks in steps of 2, so it can end just below the limit: 53 is above 52 and becomes
  // 51.
  expect([560, 632, 1072].map(card)).toEqual([51, 75, 113]);
});

test('controls beside the hand take their room from the table, not from the cards', () => {
  const screen = { width: 360, height: 760, bar: 98 };
  expect(playLayout({ ...screen, minHand: () => 199.2 })).toMatchObject({
    card: playLayout(screen).card,
    hand: 200,
    table: 420,
  });
});

test('the bar is as high as its rows', () => {
  const heights = [
    [false, false],
    [true, false],
    [false, true],
    [true, true],
  ].map(([scores, strip]) => barHeight({ scores, strip }));
  // With both rows: 42 + 42 + 34, two gaps of 4 and twice the padding of 5.
  expect(heights).toEqual([52, 98, 90, 136]);
});

test('a partly hidden card still shows its rank', () => {
  expect([46, 54, 66].map(cardIndex)).toEqual([
    { rank: 19, full: 32 },
    { rank: 22, full: 37 },
    { rank: 26, full: 44 },
  ]);
});
