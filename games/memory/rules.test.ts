/*
 * Tests the memory rules as plain functions, without a screen or timers. Seeded random games check
 * the totals that must hold at the end of any game, while short games on a known deal check exact
 * states. The known deals come from a random source that returns a constant, which makes the
 * shuffle predictable.
 */
import { forSeeds } from '@/tools/jest/seeds';

import {
  createMemory,
  DECK_SIZES,
  flip,
  hideMiss,
  MEMORY_DECKS,
  MEMORY_SIZES,
  memoryDone,
  type MemoryState,
  sizesFor,
} from './rules';

/** Deals the pictures 0 to 5 and then 0 to 5 again. */
const inOrder = (duel = false) => createMemory(() => 0.999, { duel });
/**
 * `reduce` also passes the index and the array, which `flip` ignores as long as it takes two
 * parameters.
 */
const tap = (state: MemoryState, ...positions: number[]) => positions.reduce(flip, state);

// The cast is needed because the types forbid these values. Neither is in its list, so the deal
// uses faces and 6 pairs.
test('an unknown deck or size is replaced by the default, and `true` deals a game for two', () => {
  const unfit = { deck: 'cards', pairs: 7 } as unknown as Parameters<typeof createMemory>[1];
  expect(createMemory(() => 0, unfit)).toEqual(createMemory(() => 0));
  expect(createMemory(() => 0, true)).toEqual(createMemory(() => 0, { duel: true }));
});

// Taps are random, so many of them are refused and change nothing; the limit on taps turns an
// endless game into a failure. Two cards are open only after a miss, because a match empties
// `open`, and `hideMiss` must then run or every later tap is refused. Each move is thus either a
// pair or a miss. Alone, `turn` stays 0 and `scores` stays [0, 0], so the pairs are counted here
// instead.
test('every game ends, and the scores are the pairs that each player found', () => {
  forSeeds(2000, (random, seed) => {
    const deck = MEMORY_DECKS[seed % 3];
    const pairs = MEMORY_SIZES[Math.floor(random() * 3)];
    const duel = random() < 0.5;
    let game = createMemory(random, { deck, pairs, duel });
    expect(game.pairs).toBe(Math.min(pairs, DECK_SIZES[deck]));
    const found = [0, 0];
    let misses = 0;
    for (let taps = 0; !memoryDone(game); taps += 1) {
      if (taps > 20_000) throw new Error('The game does not end.');
      const { matched, turn } = game;
      game = flip(game, Math.floor(random() * game.cards.length));
      if (game.matched.length > matched.length) found[turn] += 1;
      if (game.open.length === 2) {
        misses += 1;
        game = hideMiss(game);
      }
    }
    expect(game.scores).toEqual(duel ? found : [0, 0]);
    expect(found[0] + found[1]).toBe(game.pairs);
    expect(game.moves).toBe(game.pairs + misses);
    expect(new Set(game.matched).size).toBe(game.cards.length);
  });
});

// With a source of 0, the shuffle moves the first item to the end: pictures 1 to 6 are chosen, and
// the doubled row then starts at 2. Asking for 10 occasions gives 8, all that the deck has.
test('a deal has two cards of each picture, and no more pairs than the deck has pictures', () => {
  expect(createMemory(() => 0).cards).toEqual([2, 3, 4, 5, 6, 1, 2, 3, 4, 5, 6, 1]);
  expect(inOrder().cards).toEqual([0, 1, 2, 3, 4, 5, 0, 1, 2, 3, 4, 5]);
  const occasions = createMemory(undefined, { deck: 'occasions', pairs: 10 });
  expect(new Set(occasions.cards).size).toBe(8);
  expect(MEMORY_DECKS.map(sizesFor)).toEqual([
    [6, 8, 10],
    [6, 8],
    [6, 8, 10],
  ]);
});

// In the ordered deal, positions 2 and 8 hold picture 2, and 0 and 6 hold picture 0. A miss leaves
// `turn` alone until `hideMiss`, so the cards can be seen before the turn passes. `best` stays 2
// when `streak` starts again.
test('a player who finds a pair goes on; after a miss, it is the turn of the other player', () => {
  const found = tap(inOrder(true), 2, 8, 0, 6);
  expect(found).toMatchObject({ matched: [2, 8, 0, 6], scores: [2, 0], turn: 0, streak: 2 });
  const missed = tap(found, 1, 3);
  expect(missed).toMatchObject({ open: [1, 3], moves: 3, turn: 0 });
  const passed = hideMiss(missed);
  expect(passed).toMatchObject({ open: [], turn: 1, streak: 0, best: 2 });
  expect(tap(passed, 3, 9)).toMatchObject({ scores: [2, 1], turn: 1, streak: 1, best: 2 });
  expect(hideMiss(tap(inOrder(), 1, 3))).toMatchObject({ turn: 0, scores: [0, 0] });
});

// Position 0 is open, 2 is matched, -1 and 12 are off the table and 1.5 is not whole. `toBe` asks
// for the very same object, which the hook's timer relies on.
test('a tap that is not allowed returns the same state', () => {
  const one = tap(inOrder(), 2, 8, 0);
  for (const position of [0, 2, -1, 12, 1.5]) expect(flip(one, position)).toBe(one);
  expect(hideMiss(one)).toBe(one);
  const miss = tap(one, 1);
  expect(flip(miss, 4)).toBe(miss);
});
