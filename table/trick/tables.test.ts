/*
 * Checks the plain functions behind the trick tables: bids, auction leader, cards on the felt,
 * penalties, contract progress and ladder measurements. Each test passes literal data in and
 * compares what comes back, so nothing is rendered. The ladder tests share the `empty` board and
 * spread it into new objects instead of changing it.
 */
import { ladderColumns, ladderLayout, ladderOffset, ladderTargets } from './ladder-layout';
import { bidChoices, highestBid } from './tarneeb-bids';
import { trickOnTable } from './trick-on-table';
import { kingdomProgress, penaltyTaken, trixCost } from './trix-table';

test('all bids are shown, those that can be made are open', () => {
  // The top defaults to 13, so 13 - 7 = 6 buttons are built, from 7 to 12, and 13 goes to
  // `kabout`.
  const { numbers, kabout } = bidChoices(7, [8, 9, 13]);
  expect(numbers.map(({ tricks }) => tricks)).toEqual([7, 8, 9, 10, 11, 12]);
  expect(numbers.filter(({ open }) => open).map(({ tricks }) => tricks)).toEqual([8, 9]);
  expect(kabout).toEqual({ tricks: 13, open: true });
  // A minimum equal to the top leaves a count of 0, so `kabout` alone remains.
  expect(bidChoices(13, [13])).toEqual({ numbers: [], kabout });
});

test('a dealer who matches the highest bid leads the auction', () => {
  expect(highestBid([7, 'pass', 8, null], 3)).toEqual({ seat: 2, tricks: 8 });
  // Seats 1 and 3 both bid 8, and seat 3 leads because it is the dealer.
  expect(highestBid([null, 8, 'pass', 8], 3)).toEqual({ seat: 3, tricks: 8 });
  // The dealer is not part of this tie, so the lower seat is expected to lead.
  expect(highestBid([8, null, 8, null], 3)).toEqual({ seat: 0, tricks: 8 });
  expect(highestBid(['pass', 'pass', 'pass', 'pass'], 3)).toBeNull();
});

test('a finished trick stays on the felt until the next card is played', () => {
  const last = { winner: 2, cards: ['a', 'b', 'c', 'd'] };
  expect(trickOnTable(['e'], last)).toEqual({ cards: ['e'], winner: null });
  expect(trickOnTable([], last)).toEqual(last);
  expect(trickOnTable([], null)).toEqual({ cards: [], winner: null });
});

test('what a card costs depends on the contract', () => {
  const costs = { king: -75, queen: -25, diamond: -10 };
  const king = { suit: 'hearts', rank: 13 } as const;
  const queen = { suit: 'diamonds', rank: 12 } as const;
  expect(trixCost('king', king, costs)).toBe(-75);
  expect(trixCost('king', queen, costs)).toBeNull();
  expect(trixCost('queens', queen, costs)).toBe(-25);
  expect(trixCost('diamonds', queen, costs)).toBe(-10);
  expect(trixCost('tricks', king, costs)).toBeNull();
});

// Points are divided by the penalty for one card or trick: -50 / -25 gives two queens. In diamonds
// -25 / -10 is 2.5, which is no whole count, so the result is null.
test.each([
  ['king', -150, false, { mark: 'king', count: 1 }],
  ['queens', -50, false, { mark: 'queen', count: 2 }],
  ['queens', -50, true, null],
  ['diamonds', -30, false, { mark: 'diamond', count: 3 }],
  ['diamonds', -25, false, null],
  ['tricks', -45, false, { mark: 'trick', count: 3 }],
  ['tricks', 0, false, null],
  ['ladder', -10, false, null],
  [null, -10, false, null],
] as const)(
  'the points tell what a seat has taken: %s with %i points, doubled: %s',
  (contract, points, doubled, taken) => {
    expect(penaltyTaken(contract, points, doubled)).toEqual(taken);
  },
);

test('each contract of a king is done, current or open', () => {
  const log = [
    { king: 0, contract: 'king' },
    { king: 0, contract: 'queens' },
    { king: 1, contract: 'tricks' },
  ] as const;
  // King 1 played `tricks`, so for king 0 it is still open.
  expect(kingdomProgress([...log], 0, 'diamonds')).toEqual({
    king: 'done',
    queens: 'done',
    diamonds: 'current',
    tricks: 'open',
    ladder: 'open',
  });
  expect(kingdomProgress(undefined, 0, null)).toBeNull();
});

const empty = { spades: null, hearts: null, diamonds: null, clubs: null };

test('cards that can be laid show their place in the ladder', () => {
  const board = { ...empty, spades: { low: 9, high: 13 } };
  // Spades run from 9 to 13, so 8 and 14 both fit, but 14 is not legal. Hearts are empty and
  // accept the jack, 11, while the legal 12 is refused.
  const hand = [
    { suit: 'spades', rank: 8, legal: true },
    { suit: 'hearts', rank: 11, legal: true },
    { suit: 'hearts', rank: 12, legal: true },
    { suit: 'spades', rank: 14, legal: false },
  ] as const;
  expect(ladderTargets(board, hand)).toEqual([
    { suit: 'spades', rank: 8 },
    { suit: 'hearts', rank: 11 },
  ]);
});

test('the cards of the ladder are as large as the table allows', () => {
  expect(ladderColumns({ width: 240, height: 400 })).toEqual({
    col: 60,
    card: { w: 48, h: 67 },
    length: 355,
  });
  // The ranks spread over 355 - 67 = 288, which is 24 per rank: the jack lies 3 ranks below the
  // ace, the two lies 12.
  expect([ladderOffset(11, 355, 67), ladderOffset(2, 355, 67)]).toEqual([72, 288]);

  const board = {
    ...empty,
    spades: { low: 9, high: 13 },
    diamonds: { low: 11, high: 11 },
    clubs: { low: 5, high: 11 },
  };
  const targets = [
    { suit: 'spades', rank: 8 },
    { suit: 'spades', rank: 14 },
  ] as const;
  // The ace is 3 ranks above the jack and the five of clubs 6 below it, so 9 steps must fit. At
  // height 400 that gives floor((400 - 70) / 9) = 36.
  const layout = (height: number) => ladderLayout(board, targets, { width: 300, height });
  expect(layout(400)).toMatchObject({
    col: 62,
    card: { w: 50, h: 70 },
    step: 36,
    jackY: 108,
    length: 394,
  });
  // Here a card 50 wide would leave a step of only 14, so the cards shrink to the narrowest width,
  // 26, and the step becomes floor((200 - 36) / 9) = 18.
  expect(layout(200)).toMatchObject({ card: { w: 26, h: 36 }, step: 18, jackY: 54, length: 198 });
  expect(layout(400).offset(14)).toBe(0);
  expect(ladderLayout(empty, [], { width: 240, height: 300 })).toMatchObject({
    card: { w: 50, h: 70 },
    step: 38,
    jackY: 38,
    length: 146,
  });
});
