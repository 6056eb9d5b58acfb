/*
 * Checks the score breakdown against small games worked out by hand. Rounds are played onto a
 * fresh sheet, and the result of `stats` is compared by seat or by team.
 */
import type { RoundInput } from './round';
import { stats } from './stats';
import { newSheet, played } from './test-sheets';

test('trix counts what was taken and doubled, by contract', () => {
  // Seat 0 can be a holder, so a missing one is told by undefined, not by falsiness.
  const take = (takenBy: number, holder?: number) => ({
    takenBy,
    doubled: holder === undefined ? null : { holder, ledBy: null },
  });
  const queens = { spades: take(1, 0), hearts: take(1), diamonds: take(3), clubs: take(2) };
  const sheet = played(
    newSheet('trix'),
    { kind: 'trix', facts: { contract: 'king', ...take(2, 0) } },
    { kind: 'trix', facts: { contract: 'queens', queens } },
    { kind: 'trix', facts: { contract: 'ladder', order: [3, 2, 1, 0] } },
    { kind: 'trix-typed', contract: 'diamonds', points: [-130, 0, 0, 0] },
  );
  // Seat 1 took two queens, one doubled: -50 - 25 = -75, while seat 0 gains 25 for doubling it.
  // The typed diamonds add points but no counts. Seat 0 totals 75 + 25 - 130 + 50 = 20.
  expect(stats(sheet)).toEqual({
    kind: 'trix',
    byContract: {
      king: { points: [75, 0, -150, 0], counts: [0, 0, 1, 0] },
      queens: { points: [25, -75, -25, -25], counts: [0, 2, 1, 1] },
      diamonds: { points: [-130, 0, 0, 0], counts: [0, 0, 0, 0] },
      tricks: { points: [0, 0, 0, 0], counts: [0, 0, 0, 0] },
      ladder: { points: [50, 100, 150, 200], counts: [0, 0, 0, 1] },
    },
    doubled: [2, 0, 0, 0],
    doubledTaken: [0, 1, 1, 0],
    seat: [20, 25, -25, 175],
    teams: null,
  });
});

test('tarneeb and forty-one count bids', () => {
  const hand = (bidder: number, bid: number, bidderTeamTricks: number): RoundInput => ({
    kind: 'tarneeb',
    facts: { bidder, bid, trump: 'hearts', bidderTeamTricks },
  });
  const tarneeb = played(newSheet('tarneeb'), hand(0, 8, 7), hand(3, 9, 9), hand(2, 9, 13));
  // Taking 13 tricks on a bid of 9 is no kabout. Two bids of 9 tie, and the earlier one, by seat
  // 3, is kept.
  expect(stats(tarneeb)).toMatchObject({
    bids: [2, 1],
    made: [1, 1],
    broken: [1, 0],
    kabouts: [0, 0],
    byBidder: [{ broken: 1 }, { bids: 0 }, { made: 1 }, { made: 1 }],
    biggest: { seat: 3, bid: 9 },
  });
  expect(stats(played(tarneeb, hand(1, 13, 13)))).toMatchObject({
    kabouts: [0, 1],
    biggest: { seat: 1, bid: 13 },
  });
  expect(stats(newSheet('tarneeb'))).toMatchObject({ biggest: null });

  const exact = newSheet('fortyone', { mode: 'solo', rules: { exactBid: true } });
  const facts = { bids: [7, 2, 1, 1], taken: [7, 3, 1, 2] };
  // Seat 1 bid 2 and took 3, which breaks an exact bid: its total of -2 leaves 43 to the target of
  // 41.
  expect(stats(played(exact, { kind: 'fortyone', facts }))).toMatchObject({
    made: [1, 0, 1, 0],
    broken: [0, 1, 0, 1],
    doubled: [1, 0, 0, 0],
    toTarget: [27, 43, 40, 42],
  });
});
