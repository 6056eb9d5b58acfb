/*
 * Pins down the deck's order and point values, the repeatable shuffle, the strict reading of cards
 * and rules, and the arithmetic of seats and sides. Many expectations are fixed values, so a
 * change that alters deals or scores shows up here. Bad input is expected to fail with one and the
 * same error, except for a bad seed, which has its own.
 */
import { CardCoreError } from '@/cards/kernel';

import {
  colorCardById,
  colorCardPoints,
  createColorCardDeck,
  decodeColorCard,
  shuffleColorCardDeck,
} from './deck';
import {
  COLOR_CLASSIC_RULES,
  COLOR_DEFAULT_RULES,
  COLOR_RULE_KEYS,
  decodeColorRules,
} from './rules';
import { assertColorTable, colorNextSeat, colorSideCount, colorSideOf } from './table';
import { seedHex } from './test-rounds';

const malformed = new CardCoreError('invalid_input');

test('the deck keeps its order, because every deal depends on it', () => {
  const deck = createColorCardDeck();
  expect(new Set(deck.map((card) => card.id)).size).toBe(108);
  // Each colour fills 25 places, so yellow starts at 25, green at 75 and the wild cards at 100.
  expect([0, 1, 2, 24, 25, 75, 100, 107].map((place) => deck[place].id)).toEqual([
    'colors:red:number:0:1',
    'colors:red:number:1:1',
    'colors:red:number:1:2',
    'colors:red:draw-two:2',
    'colors:yellow:number:0:1',
    'colors:green:number:0:1',
    'colors:wild:1',
    'colors:wild-draw-four:4',
  ]);
  // A colour counts 2 x 45 for its numbers and 6 x 20 for its actions, 210 in all. Four colours
  // give 840, and eight wild cards at 50 add 400.
  expect(deck.reduce((total, card) => total + colorCardPoints(card), 0)).toBe(1240);
  // There is one zero in each colour, so a second copy has no card.
  expect(() => colorCardById('colors:red:number:0:2')).toThrow(malformed);
});

test('the same seed and nonce always give the same order', () => {
  const shuffled = shuffleColorCardDeck({ seedHex: seedHex(7), nonce: 'a' });
  expect(shuffleColorCardDeck({ seedHex: seedHex(7), nonce: 'a' })).toEqual(shuffled);
  expect(shuffleColorCardDeck({ seedHex: seedHex(7), nonce: 'b' }).deck).not.toEqual(shuffled.deck);
  expect(() => shuffleColorCardDeck({ seedHex: 'AB', nonce: 'a' })).toThrow(
    new CardCoreError('invalid_seed'),
  );
});

test('a record is read as a card only if it equals a card of the deck in every field', () => {
  const skip = colorCardById('colors:blue:skip:1');
  const nine = colorCardById('colors:green:number:9:1');
  // `toBe` demands the deck's own object, not merely an equal one.
  expect(decodeColorCard({ ...skip })).toBe(skip);
  // `JSON.parse` creates a real field named `__proto__`; in an object literal the same name would
  // set the prototype instead.
  for (const value of [
    { ...skip, extra: 1 },
    { ...skip, rank: 1 },
    { ...skip, color: 'red' },
    { ...nine, rank: '9' },
    { id: skip.id },
    { ...skip, id: '__proto__' },
    JSON.parse('{"__proto__": {"id": "colors:wild:1"}}'),
    [skip],
    skip.id,
    null,
  ]) {
    expect(() => decodeColorCard(value)).toThrow(malformed);
  }
});

test('rules are refused if they are incomplete, out of range or contradict each other', () => {
  const rules = COLOR_DEFAULT_RULES;
  const mixed = Object.fromEntries(Object.entries(COLOR_CLASSIC_RULES).reverse());
  // The input lists its keys in reverse, yet the decoded rules must come out in the fixed order.
  expect(Object.keys(decodeColorRules(mixed))).toEqual(COLOR_RULE_KEYS);
  for (const target of [null, 50, 2000]) {
    expect(decodeColorRules({ ...rules, target }).target).toBe(target);
  }
  const { target, ...incomplete } = rules;
  // 49 and 2001 lie just outside the accepted range of 50 to 2000.
  for (const value of [
    { ...rules, target: 49 },
    { ...rules, target: 2001 },
    { ...rules, target: 50.5 },
    { ...rules, scoring: 'both' },
    { ...rules, jumpIn: 1 },
    { ...rules, challenge: true },
    { ...rules, extra: target },
    incomplete,
  ]) {
    expect(() => decodeColorRules(value)).toThrow(malformed);
  }
});

test('turns go round the table in both directions, and opposite seats form a pair', () => {
  expect(colorNextSeat(0, -1, 4)).toBe(3);
  // Two steps on from seat 3 pass seat 0 and end at seat 1.
  expect(colorNextSeat(3, 1, 4, 2)).toBe(1);
  expect(colorNextSeat(1, -1, 2, 2)).toBe(1);
  expect([colorSideOf(3, 'pairs'), colorSideCount('pairs', 4)]).toEqual([1, 2]);
  expect(colorSideCount('individual', 3)).toBe(3);
  expect(() => assertColorTable('pairs', 3)).toThrow(malformed);
  expect(() => assertColorTable('individual', 5)).toThrow(malformed);
});
