/*
 * Checks the auction, the scoring and whole games of Tarneeb through the functions that the
 * package exports. A game state goes into an action and a new state comes out, and a refused
 * action hands back the very same object, so many checks compare identity with toBe. The early
 * tests script one auction or one scoring case with known numbers. The last test plays random
 * games to the end and compares the log with the scores.
 */
import { cardId, SUITS } from '@/cards/trick/cards';
import { playable } from '@/cards/trick/hand';
import {
  bid,
  biddableRange,
  bidTricks,
  displayBid,
  nameTrump,
  nextHand,
  play,
  scoreTarneebHand,
  startTarneeb,
  TARNEEB_DEFAULTS,
  tarneebHandKind,
  type TarneebRules,
  type TarneebState,
  tarneebWinners,
  validTarneebBid,
} from '@/cards/trick/tarneeb';
import { pick } from '@/cards/trick/test-cards';
import { forSeeds, seededRandom } from '@/tools/jest/seeds';

/**
 * The fixed seed makes repeated calls deal from the same random sequence. With dealer 0 the first
 * bidder is seat 1, which the seat numbers in the auction tests rely on.
 */
const start = (rules?: Partial<TarneebRules>, dealer = 0) =>
  startTarneeb(rules, dealer, seededRandom(1));

/** Makes the bids one after another, each for the seat whose turn it is. */
const bidding = (state: TarneebState, ...bids: (number | 'pass')[]) =>
  bids.reduce((next, value) => {
    const after = bid(next, next.turn, value);
    // A refused bid returns the state it was given. Without this check a wrong script would carry
    // on with the old state and fail later in a confusing place.
    expect(after).not.toBe(next);
    return after;
  }, state);

describe('the auction', () => {
  test('when everybody passes the next dealer deals', () => {
    const passed = bidding(start(), 'pass', 'pass', 'pass', 'pass');
    expect(passed).toMatchObject({ phase: 'hand-over', turn: 0, scores: [0, 0], lastHand: null });
    expect(passed.history).toEqual([
      {
        hand: 1,
        dealer: 0,
        kind: 'allPass',
        bidder: null,
        bid: null,
        trump: null,
        taken: null,
        delta: [0, 0],
        scores: [0, 0],
      },
    ]);
    // The deal moves on by one seat, so dealer 1 is followed by seat 2 as first bidder.
    expect(nextHand(passed)).toMatchObject({ phase: 'bidding', dealer: 1, turn: 2 });
  });

  test('once: every seat bids a single time and must go higher', () => {
    const last = bidding(start(), 7, 8, 'pass');
    expect(last.turn).toBe(0);
    // Seats 1, 2 and 3 have spoken and 8 is the highest bid, so the dealer can choose only from 9
    // up to 13.
    expect(biddableRange(last)).toEqual([9, 10, 11, 12, 13]);
    expect(bidding(last, 'pass')).toMatchObject({ phase: 'trump', turn: 2 });
    expect(biddableRange(bidding(start(), 13))).toEqual([]);
  });

  test('laps: the dealer may take the bid over, and the others are asked again', () => {
    // Seat 1 bids 8, seats 2 and 3 pass, and dealer 0 takes the 8 over. The turn returns to seat
    // 1, whose single pass then settles the auction for seat 0.
    const held = bidding(start({ auction: 'laps' }), 8, 'pass', 'pass', 8);
    expect(held.turn).toBe(1);
    expect(biddableRange(held)).toEqual([9, 10, 11, 12, 13]);
    expect(bidding(held, 'pass')).toMatchObject({ phase: 'trump', turn: 0 });
    // Nobody can go above 13, so the turn goes from seat 1 straight to the dealer, who may still
    // match it.
    expect(bidding(start({ auction: 'laps' }), 13, 13)).toMatchObject({ phase: 'trump', turn: 0 });
  });

  test('climb: not even the dealer may bid the same number again', () => {
    const asked = bidding(start({ auction: 'climb' }), 8, 'pass', 'pass');
    // Under "laps" the dealer could answer with 8 here; under "climb" the range starts at 9.
    expect(biddableRange(asked)).toEqual([9, 10, 11, 12, 13]);
    expect(bidding(asked, 'pass')).toMatchObject({ phase: 'trump', turn: 1 });
  });

  test('the highest bidder names the trump suit and leads the first trick', () => {
    const game = nameTrump(bidding(start(), 7, 8, 'pass', 'pass'), 2, 'hearts');
    expect(game.contract).toEqual({ seat: 2, tricks: 8, trump: 'hearts' });
    const [card] = game.hands[2];
    expect(play(game, card)).toMatchObject({ turn: 3, trick: { played: [{ seat: 2, card }] } });
  });

  test('an action that is not allowed leaves the game as it is', () => {
    const game = start();
    // The refusals in turn: a bid below the minimum of 7, a bid by seat 2 when seat 1 is to speak,
    // and three actions that belong to other phases.
    expect(bid(game, 1, 6)).toBe(game);
    expect(bid(game, 2, 8)).toBe(game);
    expect(nameTrump(game, 1, 'hearts')).toBe(game);
    expect(nextHand(game)).toBe(game);
    expect(play(game, game.hands[1][0])).toBe(game);
    const won = bidding(game, 7, 'pass', 'pass', 'pass');
    // Seat 1 won the auction with 7, so seat 2 may not name the trump.
    expect(nameTrump(won, 2, 'hearts')).toBe(won);
  });
});

// The columns are bid, declaring side, tricks by side, changed rules, points by side and kind.
// Tricks and points are in side order, not declarers first: in the second row side 1 bids 9 but
// takes 8, so it gets -9 and side 0 gets its 5 tricks.
test.each([
  [9, 1, [4, 9], {}, [0, 9], 'made'],
  [9, 1, [5, 8], {}, [5, -9], 'missed'],
  [9, 1, [2, 11], { scoreBidNotTricks: true }, [0, 9], 'made'],
  [9, 1, [4, 9], { defendersScoreOnMade: true }, [4, 9], 'made'],
  [13, 0, [13, 0], {}, [26, 0], 'kabout'],
  [13, 0, [12, 1], {}, [-16, 1], 'kaboutFailed'],
  [13, 0, [12, 1], { kaboutFailedDefendersDouble: true }, [-16, 2], 'kaboutFailed'],
  [8, 0, [13, 0], {}, [16, 0], 'sweep'],
  [8, 0, [0, 13], {}, [-8, 16], 'swept'],
])(
  'a bid of %i by side %i with the tricks %j under the rules %j scores %j',
  (tricks, side, taken, rules, points, kind) => {
    expect(scoreTarneebHand(tricks, side, taken, { ...TARNEEB_DEFAULTS, ...rules })).toEqual(
      points,
    );
    expect(tarneebHandKind(tricks, side, taken)).toBe(kind);
  },
);

// The tricks -1 and 14 do add up to 13, so that row is caught only by the check for negative
// numbers.
test.each([
  ['declaringSide', () => scoreTarneebHand(8, 2, [6, 7])],
  ['bid', () => scoreTarneebHand(14, 0, [6, 7])],
  ['taken', () => scoreTarneebHand(8, 0, [6, 6])],
  ['taken', () => scoreTarneebHand(8, 0, [-1, 14])],
  ['minimumBid', () => startTarneeb({ minimumBid: 0 })],
  ['target', () => startTarneeb({ target: 0.5 })],
  ['dealer', () => startTarneeb({}, 4)],
])('a wrong argument fails with "%s"', (message, act) => {
  // Jest compares the message of the error here, and the message is the name of the rejected
  // argument.
  expect(act).toThrow(new RangeError(message));
});

test('a bid of seven tricks is shown as one', () => {
  expect([7, 13].map(displayBid)).toEqual([1, 7]);
  expect(bidTricks(1)).toBe(7);
  // The arrow function passes the value alone. Handing validTarneebBid to map directly would put
  // the index in its rules parameter.
  expect([6, 7, 13, 14, 7.5, '7'].map((value) => validTarneebBid(value))).toEqual([
    false,
    true,
    true,
    false,
    false,
    false,
  ]);
});

test('the totals decide who has won, not who passed the target first', () => {
  // Only the phase and the scores are replaced, which is enough for the winner check: equal totals
  // give both sides, and an unfinished game gives none.
  const finished = { ...start(), phase: 'finished' as const };
  expect(tarneebWinners({ ...finished, scores: [20, 31] })).toEqual([1]);
  expect(tarneebWinners({ ...finished, scores: [34, 34] })).toEqual([0, 1]);
  expect(tarneebWinners({ ...finished, phase: 'playing' })).toEqual([]);
});

test('the log keeps the last 200 hands and goes on counting', () => {
  let game = start();
  // Each round logs one passed hand. After 201 rounds the entry for hand 1 has dropped out, so the
  // log runs from 2 to 201.
  for (let hand = 0; hand < 201; hand += 1) {
    game = nextHand(bidding(game, 'pass', 'pass', 'pass', 'pass'), seededRandom(hand));
  }
  expect(game.history).toHaveLength(200);
  expect([game.history?.[0].hand, game.history?.[199].hand]).toEqual([2, 201]);
  // A state without a history is still accepted, and its log starts again at hand 1.
  const { history, ...older } = game;
  expect(bidding(older, 'pass', 'pass', 'pass', 'pass').history?.[0].hand).toBe(1);
});

test('whole games end with totals that add up', () => {
  forSeeds(2000, (random) => {
    const rules: Partial<TarneebRules> = {
      auction: pick(['once', 'laps', 'climb'], random),
      defendersScoreOnMade: random() < 0.5,
      scoreBidNotTricks: random() < 0.5,
    };
    let game = startTarneeb(rules, pick([0, 1, 2, 3], random), random);
    while (game.phase !== 'finished') {
      const before = game;
      if (game.phase === 'bidding') {
        // Bolder players would lose more than they win, and never get to the target.
        const bids = random() < 0.4 ? biddableRange(game) : [];
        // The first entry is the lowest bid allowed. An empty range, whether by chance or because
        // no raise is left, becomes a pass.
        game = bid(game, game.turn, bids[0] ?? 'pass');
      } else if (game.phase === 'trump') {
        game = nameTrump(game, game.turn, pick([...SUITS, 'none'], random));
      } else if (game.phase === 'playing') {
        game = play(game, pick(playable(game.trick!), random));
      } else {
        // A hand that everybody passed has no tricks to look at. After a played hand, 52 different
        // cards show that no card was lost or played twice.
        const cards = game.trick?.history.flatMap((trick) => trick.cards.map((one) => one.card));
        if (cards) expect(new Set(cards.map(cardId)).size).toBe(52);
        game = nextHand(game, random);
      }
      // A refused action would leave the loop running forever on the same state.
      if (game === before) throw new Error(`refused in ${game.phase}`);
    }
    const log = game.history!;
    // The log holds at most 200 hands, so this sum matches the scores only while no hand with
    // points has dropped out.
    const totals = [0, 1].map((side) => log.reduce((sum, entry) => sum + entry.delta[side], 0));
    expect(totals).toEqual(game.scores);
    expect(Math.max(...totals)).toBeGreaterThanOrEqual(31);
    expect(tarneebWinners(game).length).toBeGreaterThan(0);
  });
});
