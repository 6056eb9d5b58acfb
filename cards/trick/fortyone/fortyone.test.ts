/*
 * Tests forty-one through its public functions: the bidding limits, the points for a hand, the end
 * of a game and whole random games. The game functions return the same state object when they
 * refuse a move, so `toBe` on the old state is how a refusal is checked.
 */
import {
  bid,
  biddable,
  bidTotalValue,
  FORTYONE_DEFAULTS,
  fortyOneOutcome,
  type FortyOneRules,
  fortyOneWinners,
  nextHand,
  play,
  scoreFortyOneHand,
  startFortyOne,
} from '@/cards/trick/fortyone';
import { playable } from '@/cards/trick/hand';
import { pick } from '@/cards/trick/test-cards';
import { forSeeds, seededRandom } from '@/tools/jest/seeds';

/**
 * Seat 0 deals, so the bids belong to seats 1, 2, 3 and 0 in that order.
 */
const bidding = (bids: number[], rules?: Partial<FortyOneRules>) =>
  bids.reduce(
    (state, value) => bid(state, state.turn, value),
    startFortyOne(rules, 0, seededRandom(1)),
  );

// The default total is 11, and only the fourth bid has to reach it. After 1, 1, 1 that takes 8,
// but with doubling a 7 counts as 14 and is enough, while a 6 gives only 9. After two bids just
// the minimum bid counts.
test.each([
  [[1, 2, 3], {}, 5],
  [[1, 1, 1], {}, 8],
  [[1, 1, 1], { doubleFromSeven: true }, 7],
  [[1, 1], {}, 1],
  [[1, 1], { minimumBid: 0 }, 0],
])('after the bids %j under the rules %j, the next one is at least %i', (bids, rules, least) => {
  const range = biddable(bidding(bids, rules));
  expect([range[0], range[range.length - 1]]).toEqual([least, 13]);
});

// Even a 13 brings the total only to 16 of the 52 needed.
test('a total that nobody can reach blocks the last bid', () => {
  const blocked = bidding([1, 1, 1], { minimumTotal: 52 });
  expect(biddable(blocked)).toEqual([]);
  expect(bid(blocked, 0, 13)).toBe(blocked);
});

test('after four bids the seat after the dealer leads, with hearts as trump', () => {
  const game = bidding([3, 3, 3, 3]);
  expect(game).toMatchObject({ phase: 'playing', turn: 1, trick: { turn: 1, trump: 'hearts' } });
  expect(bid(game, 1, 3)).toBe(game);
  expect(nextHand(game)).toBe(game);
  expect(play(game, game.hands[2][0])).toBe(game);
});

// With doubling, a bid of 7 that takes 6 tricks costs 14 points.
test.each([
  [{}, [3, 7, 0, 1], [4, 6, 2, 1], [3, -7, 0, 1]],
  [{ exactBid: true }, [3, 7, 0, 1], [4, 7, 2, 0], [-3, 7, 0, -1]],
  [{ doubleFromSeven: true }, [7, 7, 1, 1], [7, 6, 0, 0], [14, -14, -1, -1]],
])('under the rules %j, the bids %j with the tricks %j score %j', (rules, bids, taken, points) => {
  expect(scoreFortyOneHand(bids, taken, { ...FORTYONE_DEFAULTS, ...rules })).toEqual(points);
});

test('bids of seven and more can count double', () => {
  expect(bidTotalValue([6, 7, 13])).toBe(26);
  expect(bidTotalValue([6, 7, 13], { doubleFromSeven: true })).toBe(46);
});

// A pair wins when one partner reaches 41 and the other is above zero, so 45 with a partner on 0
// is not enough. If both pairs qualify, the higher sum wins, and equal sums leave the game open.
test.each([
  [true, [41, 0, 5, 10], 0, [0, 2], [1, 2, 1, 2]],
  [true, [45, 30, 0, 10], null, [], [1, 2, 1, 2]],
  [true, [41, 41, 2, 2], null, [], [1, 1, 1, 1]],
  [true, [41, 50, 2, 2], 1, [1, 3], [2, 1, 2, 1]],
  [false, [41, 41, 10, 5], null, [], [1, 1, 3, 4]],
  [false, [44, 41, 10, 5], null, [0], [1, 2, 3, 4]],
  [false, [40, 30, 10, 5], null, [], [1, 2, 3, 4]],
])('partners %s, totals %j: team %j, winners %j', (partnership, totals, team, winners, places) => {
  const done = winners.length > 0;
  const outcome = fortyOneOutcome(totals, { partnership, target: 41 });
  expect(outcome).toEqual({ done, team, winners, places });
});

test.each([
  ['minimumBid', () => startFortyOne({ minimumBid: 14 })],
  ['minimumTotal', () => startFortyOne({ minimumTotal: 53 })],
  ['target', () => startFortyOne({ target: 0 })],
  ['dealer', () => startFortyOne({}, -1)],
  ['bids', () => scoreFortyOneHand([14, 0, 0, 0], [13, 0, 0, 0])],
  ['taken', () => scoreFortyOneHand([1, 1, 1, 1], [13, 1, 0, 0])],
])('a wrong argument fails with "%s"', (message, act) => {
  expect(act).toThrow(new RangeError(message));
});

test('whole games end with totals that add up', () => {
  forSeeds(2000, (random) => {
    const rules = {
      partnership: random() < 0.5,
      doubleFromSeven: random() < 0.5,
      target: 21,
    };
    let game = startFortyOne(rules, pick([0, 1, 2, 3], random), random);
    const totals = [0, 0, 0, 0];
    while (game.phase !== 'finished') {
      const before = game;
      // Players who bid more than they can make never get to the target.
      if (game.phase === 'bidding') game = bid(game, game.turn, Math.max(3, biddable(game)[0]));
      else if (game.phase === 'playing') game = play(game, pick(playable(game.trick!), random));
      else game = nextHand(game, random);
      // A refused move would otherwise repeat without end.
      if (game === before) throw new Error(`refused in ${game.phase}`);
      // `nextHand` passes the same `lastHand` object on, so a new object means that a hand was
      // just scored, and its points are added once.
      if (game.lastHand !== before.lastHand) {
        game.lastHand!.delta.forEach((points, seat) => (totals[seat] += points));
        expect(game.scores).toEqual(totals);
      }
    }
    expect(Math.max(...totals)).toBeGreaterThanOrEqual(21);
    expect(fortyOneWinners(game).length).toBeGreaterThan(0);
  });
});
