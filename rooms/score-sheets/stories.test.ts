/*
 * Checks the stories against small made-up logs, from the wording pools up to whole games.
 * Expected phrases are mostly given as positions in the English pools, so the tests pin down the
 * rotation by seat and round and not the wording. Several cases damage a log on purpose and expect
 * the stories to fall back to points or general phrases.
 */
import { LOCALES } from '@/contracts/locales';
import { TRIX_CONTRACTS, type TrixContract, type TrixLogEntry } from '@/contracts/table/trix';

import { resultLinesCopy } from './stories-copy';
import { tarneebGameLines, tarneebHandLines } from './tarneeb-stories';
import { tarneebHand } from './test-hand';
import { trixContractLines, trixGameLines } from './trix-stories';

const { lines: pools, gameResult } = resultLinesCopy.en;
const texts = (lines: readonly { text: string }[]) => lines.map(({ text }) => text);
const facts = (lines: readonly { fact: string }[]) => lines.map(({ fact }) => fact);

/**
 * How many items `taken` hands to one seat. The numbers must match the totals that the stories
 * check against, or the facts would turn into points. The zero for the ladder is not read, since
 * that contract gets an `order`.
 */
const ITEMS: Record<TrixContract, number> = {
  king: 1,
  queens: 4,
  diamonds: 13,
  tricks: 13,
  ladder: 0,
};

/** A contract in which one seat took everything, or went out first. */
const taken = (contract: TrixContract, by: number, king = 0): TrixLogEntry => ({
  king,
  contract,
  points: [-10, 5, 5, 0],
  ...(contract === 'ladder'
    ? { order: [0, 1, 2, 3].map((place) => (by + place) % 4) }
    : { counts: [0, 1, 2, 3].map((seat) => (seat === by ? ITEMS[contract] : 0)) }),
});

test.each(LOCALES)('in "%s", no phrase for the stories appears twice', (lang) => {
  // Nine pools of four and the 24 general phrases make 9 × 4 + 24 = 60, so a set of 60 proves that
  // no phrase is shared, even between pools.
  const all = Object.values(resultLinesCopy[lang].lines).flat();
  expect(resultLinesCopy[lang].lines.generic).toHaveLength(24);
  expect(new Set(all).size).toBe(60);
  for (const text of resultLinesCopy[lang].handResult) expect(text).toContain('{n}');
});

test('the stories of a contract tell what each player took', () => {
  const lines = trixContractLines([taken('king', 0)], 'en');
  expect(texts(lines)).toEqual([pools.most[0], pools.none[1], pools.none[2], pools.none[3]]);
  expect(facts(lines).slice(0, 2)).toEqual(['King of Hearts: \u200E1', 'King of Hearts: \u200E0']);
  // Seat 2 goes out first, which makes the order 2, 3, 0, 1 and puts seat 1 in fourth place.
  expect(facts(trixContractLines([taken('ladder', 2)], 'en'))[1]).toBe('Place: \u200E4');
});

test('no player gets a phrase twice while there is an unused one', () => {
  const contracts = ['king', 'queens', 'diamonds', 'tricks', 'king'] as const;
  // Seat 0 takes everything five times, and the others nothing. Four contracts use up a pool of
  // four for each seat, so the fifth, at index 4, moves on to the general phrases 4 to 7.
  const log = contracts.map((contract) => taken(contract, 0));
  expect(texts(trixContractLines(log, 'en'))).toEqual(pools.generic.slice(4, 8));
});

test('if contracts are missing from the log, the stories use general phrases', () => {
  const { counts, ...entry } = taken('king', 0);
  expect(counts).toBeDefined();
  // Seven contracts are finished but one is in the log, so six are missing and the general phrases
  // start at index 6.
  const lines = trixContractLines([entry], 'en', 7);
  expect(texts(lines)).toEqual(pools.generic.slice(6, 10));
  expect(facts(lines)[0]).toBe('Points: \u200E\u221210');
});

// The queens add up to five, and the order names seat 0 twice but leaves out seat 3.
test.each<[string, TrixLogEntry]>([
  ['more queens than there are', { ...taken('queens', 0), counts: [4, 1, 0, 0] }],
  ['a player who is out twice', { ...taken('ladder', 0), order: [0, 0, 1, 2] }],
])('the stories tell only the points if the log has %s', (_, entry) => {
  expect(facts(trixContractLines([entry], 'en'))[0]).toBe('Points: \u200E\u221210');
});

test('the stories of a trix game tell feats if the log is complete, and otherwise the scores', () => {
  // The seat that takes each contract, the same under all four kings. Seat 2 leads in both
  // diamonds and tricks, and is told the diamonds because they are looked at first. Seat 3 is told
  // what it avoided, although it also went out first every time.
  const taker = { king: 1, queens: 0, diamonds: 2, tricks: 2, ladder: 3 };
  const log = [0, 1, 2, 3].flatMap((king) =>
    TRIX_CONTRACTS.map((contract) => taken(contract, taker[contract], king)),
  );
  const lines = trixGameLines(log, [10, 20, 30, -60], 'en');
  expect(lines.map(({ kind, fact }) => [kind, fact])).toEqual([
    ['most', 'Queens: \u200E16'],
    ['most', 'King of Hearts: \u200E4'],
    ['most', 'Diamonds: \u200E52'],
    ['none', 'King of Hearts: \u200E0'],
  ]);
  expect(facts(trixGameLines(log.slice(1), [10, 20, 30, -60], 'en'))[3]).toBe(
    'Points: \u200E\u221260',
  );
  expect(trixGameLines(log, [10, 20], 'en')).toEqual([]);
});

test('the stories of a tarneeb hand tell the bid and the tricks', () => {
  // The pairs took 3 + 2 = 5 and 4 + 4 = 8 tricks, as the hand says. Seat 3 ties with seat 1, so
  // it has "some" and not "most".
  const lines = tarneebHandLines([tarneebHand()], [3, 4, 2, 4], 'en');
  expect(texts(lines)).toEqual([pools.some[0], pools.bid[1], pools.some[2], pools.some[3]]);
  expect(facts(lines)[1]).toBe('Bid in tricks: \u200E8');

  const blind = [pools.zero[0], pools.bid[1], pools.zero[2], pools.positive[3]];
  expect(texts(tarneebHandLines([tarneebHand()], undefined, 'en'))).toEqual(blind);
  // These also add up to 13, but the pairs would have 6 and 7, so the tricks are dropped.
  expect(texts(tarneebHandLines([tarneebHand()], [4, 4, 2, 3], 'en'))).toEqual(blind);
  expect(tarneebHandLines([], undefined, 'en')).toEqual([]);
});

test('the stories of a passed hand tell only the points', () => {
  const passed = tarneebHand({ kind: 'allPass', bidder: null, bid: null, delta: [0, 0] });
  const lines = tarneebHandLines([passed], [3, 4, 2, 4], 'en');
  expect(lines.every(({ fact }) => fact === 'Pair points: \u200E0')).toBe(true);
});

// Hand 5 starts the general phrases, hand 28 starts at the last one and wraps round, and hand 29
// starts at 29 % 4 = 1 in the numbered ones.
test.each([
  [5, pools.generic.slice(0, 4)],
  [28, [pools.generic[23], ...pools.generic.slice(0, 3)]],
  [29, ['Hand 29 on the sheet', 'What hand 29 brought', 'Hand 29 in one line', 'Hand 29 tally']],
])('the stories of hand %d use general phrases or name its number', (number, phrases) => {
  expect(texts(tarneebHandLines([tarneebHand({ hand: number })], undefined, 'en'))).toEqual(
    phrases,
  );
});

test('the stories of a tarneeb game tell who won the bids, if the log has all hands', () => {
  // The bids won are 1, 2, 0 and 0 by seat. Without the first hand the log no longer starts at 1,
  // and the pair scores are told instead.
  const log = [tarneebHand(), tarneebHand({ hand: 2, bidder: 0 }), tarneebHand({ hand: 3 })];
  expect(texts(tarneebGameLines(log, [4, 31], 'en'))).toEqual([
    gameResult.some[0],
    gameResult.most[1],
    gameResult.none[2],
    gameResult.none[3],
  ]);
  const late = tarneebGameLines(log.slice(1), [-4, 31], 'en');
  expect(texts(late)).toEqual([...gameResult.generic]);
  expect(late.map(({ kind }) => kind)).toEqual(['negative', 'positive', 'negative', 'positive']);
});
