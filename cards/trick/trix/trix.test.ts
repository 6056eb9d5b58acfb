/*
 * Checks the scoring and the course of the penalty contracts, and the total of the ladder, with
 * cards written as short ids such as "h13" for the king of hearts. Scores are compared as one
 * number for each seat, in seat order. The hand tests play three cards a seat through `playAll`,
 * which passes the state after each card on to the next.
 */
import { type PlayingCard } from '@/cards/trick/cards';
import { card, cards } from '@/cards/trick/test-cards';
import {
  contractTotal,
  doublableCards,
  doubledPoints,
  penaltiesRemaining,
  type PenaltyContract,
  playTrix,
  scoreDoubledHand,
  scoreKingOfHearts,
  scoreQueens,
  scoreTakenCard,
  scoreTrixContract,
  startTrixHand,
  TRIX_DEFAULTS,
  trickCost,
  trixHandFinished,
  type TrixHandState,
} from '@/cards/trick/trix';

/**
 * The cast gets "ladder" past the type check, so that the check at run time is what refuses it.
 */
const unknown = 'ladder' as PenaltyContract;

const playAll = (hand: TrixHandState, ids: string) =>
  cards(ids).reduce<TrixHandState>((next, one) => {
    const after = playTrix(next, one);
    // `playTrix` answers a refused card with the same state. Without this check, a wrong id in a
    // test would be skipped silently.
    expect(after).not.toBe(next);
    return after;
  }, hand);

test('the points of the five contracts add up to zero', () => {
  const contracts = ['king', 'queens', 'diamonds', 'tricks', 'ladder'] as const;
  // One king at -75, four queens at -25, thirteen diamonds at -10 and thirteen tricks at -15 make
  // -500. The ladder gives 200 + 150 + 100 + 50 = 500.
  expect(contracts.map((contract) => contractTotal(contract))).toEqual([
    -75, -100, -130, -195, 500,
  ]);
});

test('each penalty costs the points of its contract', () => {
  expect(scoreTrixContract('diamonds', [3, 4, 5, 1])).toEqual([-30, -40, -50, -10]);
  expect(scoreQueens([1, 1, 2, 0])).toEqual([-25, -25, -50, 0]);
  // Two queens lie in this trick, so it costs 2 * -25.
  expect(trickCost('queens', cards('s12 h12 s3 s4'))).toBe(-50);
  expect(trickCost('king', cards('h12 h14 s3 s4'))).toBe(0);
  expect(trickCost('tricks', cards('h12 h14 s3 s4'))).toBe(-15);
});

test.each([
  ['doubled, taken by another seat', 1, { holder: 0, ledBy: null }, {}, [75, -150, 0, 0]],
  [
    'doubled, taken by its holder in a trick that seat 3 led',
    2,
    { holder: 2, ledBy: 3 },
    {},
    [0, 0, -150, 75],
  ],
  [
    'doubled, taken by its holder in a trick that they led themselves',
    2,
    { holder: 2, ledBy: 2 },
    {},
    [0, 0, -75, 0],
  ],
  ['not doubled', 2, null, {}, [0, 0, -75, 0]],
  [
    'doubled, with other points in the rules',
    1,
    { holder: 0, ledBy: null },
    { doubledKing: [-100, 25] as const },
    [25, -100, 0, 0],
  ],
])('the king of hearts %s', (_, takenBy, doubled, rules, points) => {
  expect(scoreKingOfHearts({ takenBy, doubled }, { ...TRIX_DEFAULTS, ...rules })).toEqual(points);
});

test('the points of the queens add up, and a single card scores the same', () => {
  const plain = { takenBy: 0, doubled: null };
  const doubled = { takenBy: 1, doubled: { holder: 3, ledBy: null } };
  const takes = { spades: plain, hearts: doubled, diamonds: plain, clubs: plain };
  // Seat 0 takes three plain queens, 3 * -25 = -75. The doubled one costs seat 1 twice the
  // penalty, -50, and gives its holder, seat 3, 25.
  expect(scoreQueens(takes)).toEqual([-75, -50, 0, 25]);
  // Seat 3 led, but that counts only if the holder takes the card back, so the 75 goes to seat 0.
  expect(scoreTakenCard('king', { takenBy: 1, holder: 0, ledBy: 3 })).toEqual([75, -150, 0, 0]);
  expect(scoreTakenCard('queens', { takenBy: 1, holder: null, ledBy: 3 })).toEqual([0, -25, 0, 0]);
});

/**
 * These parts add up to -70 and not to the king's -75, which `scoreCard` refuses.
 */
const pair = { ...TRIX_DEFAULTS, doubledKing: [-100, 30] as const };
const take = (takenBy: number, holder: number, ledBy: number | null) => ({
  takenBy,
  doubled: { holder, ledBy },
});

// The counts 5 and -1 add up to four queens, so only the check of each single count catches them.
// "__proto__" would find an inherited value in a plain object if the contract were not checked
// first.
test.each([
  ['contract', () => contractTotal('__proto__' as PenaltyContract)],
  ['contract', () => scoreTrixContract(unknown, [1, 0, 0, 0])],
  ['contract', () => startTrixHand(unknown, [cards('s2'), cards('s3')])],
  ['counts', () => scoreTrixContract('diamonds', [3, 4, 5, 0])],
  ['counts', () => scoreQueens([1, 1, 1, 0])],
  ['counts', () => scoreQueens([5, -1, 0, 0])],
  ['seat', () => scoreKingOfHearts({ takenBy: 4, doubled: null })],
  ['doubled', () => scoreKingOfHearts(take(1, 0, 3))],
  ['doubled', () => scoreKingOfHearts(take(1, 1, null))],
  ['doubled', () => scoreKingOfHearts(take(1, 4, null))],
  ['doubled', () => scoreKingOfHearts(take(1, 0, null), pair)],
  ['queens', () => scoreQueens({} as never)],
  ['queens', () => scoreQueens(JSON.parse('{"spades": 1, "hearts": 1, "__proto__": {}}'))],
])('a wrong argument fails with "%s"', (message, act) => {
  expect(act).toThrow(new RangeError(message));
});

describe('a hand', () => {
  const hands: PlayingCard[][] = ['h2 s3 c5', 'h13 s12 c3', 'h4 s4 c4', 'h14 c12 c6'].map(cards);

  test('stops as soon as the king of hearts is taken', () => {
    const start = startTrixHand('king', hands);
    const done = playAll(start, 'h2 h13 h4 h14');
    // Seat 3 wins the trick with the ace, and with it the king that seat 1 played.
    expect(done.points).toEqual([0, 0, 0, -75]);
    expect(trixHandFinished(done)).toBe(true);
    expect(playTrix(done, card('c12'))).toBe(done);
    const double = { card: card('h13'), holder: 1 };
    // The king is doubled twice here. The first entry counts, and the one for seat 2 changes
    // nothing.
    expect(doubledPoints(done, [double, { ...double, holder: 2 }])).toEqual([0, 75, 0, -150]);
    expect(scoreDoubledHand(done, [double])).toEqual([0, 75, 0, -150]);
    expect(() => scoreDoubledHand(start, [])).toThrow(new RangeError('unfinished'));
  });

  test('still counts a trick in progress among the remaining ones', () => {
    const start = startTrixHand('tricks', hands);
    expect(penaltiesRemaining(start)).toBe(3);
    // Three cards are on the table, but the trick is not taken yet, so it still counts.
    expect(penaltiesRemaining(playAll(start, 'h2 h13 h4'))).toBe(3);
    expect(penaltiesRemaining(playAll(start, 'h2 h13 h4 h14'))).toBe(2);
  });

  test('doubles only the queens of finished tricks', () => {
    const hand = playAll(startTrixHand('queens', hands), 'h2 h13 h4 h14 c12 c5 c3 c4');
    const doubles = cards('c12 s12').map((one) => ({ card: one, holder: 1 }));
    const open = playTrix(hand, card('c6'));
    // The queen of clubs fell in the second trick, so its double counts: -50 for seat 3 and 25 for
    // seat 1. The queen of spades is still in a hand and gives no points.
    expect(doubledPoints(open, doubles)).toEqual([0, 25, 0, -50]);
    expect(doubledPoints(open, [])).toEqual([0, 0, 0, -25]);
    expect(() => scoreDoubledHand(open, doubles)).toThrow(new RangeError('unfinished'));
  });

  test('has nothing to double in the other contracts', () => {
    expect(doublableCards('queens', cards('s12 h13 h12'))).toEqual(cards('s12 h12'));
    expect(doublableCards('king', cards('s13 h13 h12'))).toEqual(cards('h13'));
    expect(doublableCards('diamonds', cards('d12 h13'))).toEqual([]);
  });
});
