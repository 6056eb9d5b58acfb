/*
 * Checks how decks and proverbs are dealt. A random source that always returns 0 makes the shuffle
 * predictable: it moves the first item to the end.
 */
import { dealDeck, dealProverbs, deckAt, type Proverb, shownOf } from './dealing';

const proverb = (answer: string, ...choices: string[]): Proverb => ({
  prompt: '____',
  answer,
  choices,
});

test('a deck is dealt with the cards not seen lately first', () => {
  expect(dealDeck(10, [0, 1, 2, 3, 4, 5, 6, 7], 4, () => 0)).toEqual([9, 8, 1, 2]);
  expect(dealDeck(3, [], 5).sort()).toEqual([0, 1, 2]);
  expect(dealDeck(0, [], 5)).toEqual([]);
});

test('a deck begins again after its last card, and lists the cards shown so far', () => {
  const deck = [4, 7, 1];
  // Position 4 wraps to index 1. A negative remainder counts from the end, so -1 and -4 both give
  // the last card.
  expect([0, 2, 4, -1, -4].map((position) => deckAt(deck, position))).toEqual([4, 1, 7, 1, 1]);
  expect(deckAt([], 2)).toBeUndefined();
  expect([0, 1, 5, -3].map((position) => shownOf(deck, position))).toEqual([[4], [4, 7], deck, []]);
});

test('a proverb is dealt with shuffled endings, and only if exactly one of four is right', () => {
  const list = [
    proverb('a', 'a', 'b', 'c'),
    proverb('c', 'a', 'b', 'c', 'd'),
    proverb('a', 'a', 'a', 'b', 'c'),
    proverb('e', 'a', 'b', 'c', 'd'),
    proverb('a', 'a', 'b', 'c', 'd'),
  ];
  // Only places 1 and 4 qualify, and the shuffle swaps them. Proverb 1 has its answer at index 2,
  // which `[1, 2, 3, 0]` shows at place 1.
  expect(dealProverbs(list, [], 5, () => 0)).toEqual({
    order: [4, 1],
    choices: [
      [1, 2, 3, 0],
      [1, 2, 3, 0],
    ],
    keys: [3, 1],
  });
  expect(dealProverbs([], [], 5)).toEqual({ order: [], choices: [], keys: [] });
});
