/*
 * Checks which values count as JSON and how they are written as canonical text. One table holds
 * values that must survive being written and read back, the other holds values that must be
 * refused both by the check and by the writer. The remaining tests cover the order of fields, very
 * deep nesting and what counts as a plain record.
 */
import { canonicalStringify, isJsonValue, isPlainRecord, type JsonValue } from './json';

/**
 * Stands under two fields of one record below. That is allowed, because neither place lies inside
 * the other.
 */
const shared = [1, 2];
const circular: Record<string, unknown> = { list: [] };
circular.list = [circular];
const gap = [1, 2, 3];
// Leaves the length at 3 with nothing at index 1, where a read gives undefined.
delete gap[1];

const json: [string, JsonValue][] = [
  ['an empty list and record', { list: [], record: {} }],
  ['the same list under two fields', { first: shared, second: shared }],
  ['a record without a prototype', Object.assign(Object.create(null), { field: 1 })],
  ['texts with surrogates, quotes and controls', ['😀', '\ud83d', '\ude00😀', '"\\\n\0', 'نوفرة']],
  ['fields called like members of every object', JSON.parse('{"__proto__":{"a":1},"toString":2}')],
  ['numbers at the ends of their range', [1e21, 5e-324, 1.5, -1, Number.MAX_VALUE]],
];

const other: [string, unknown][] = [
  ['a number that is not finite', { score: Infinity }],
  ['a list with a gap', gap],
  ['a record that holds itself', circular],
  ['a missing value', { field: undefined }],
  ['a function', [() => 1]],
  ['an object of another kind', { at: new Date(0) }],
  ['a big integer', 1n],
];

test.each(json)('JSON that is read back from its text unchanged: %s', (_, value) => {
  expect(isJsonValue(value)).toBe(true);
  expect(JSON.parse(canonicalStringify(value))).toEqual(value);
});

test.each(other)('not JSON, and without a text: %s', (_, value) => {
  expect(isJsonValue(value)).toBe(false);
  expect(() => canonicalStringify(value)).toThrow(
    expect.objectContaining({ code: 'invalid_input' }),
  );
});

test('equal values have the same text, whatever order their fields were set in', () => {
  // Names sort as texts, so "10" comes before "9", although a JavaScript object lists 9 first. The
  // -0 is written as 0.
  const text = '{"1":true,"10":null,"9":[{"a":"x","b":0}],"é":2}';
  expect(canonicalStringify({ é: 2, 9: [{ b: -0, a: 'x' }], 10: null, 1: true })).toBe(text);
  expect(canonicalStringify(JSON.parse(text))).toBe(text);
  // `JSON.parse` makes `__proto__` an ordinary field of the record, so it must not get lost in the
  // text.
  expect(canonicalStringify(JSON.parse('{"__proto__":1}'))).toBe('{"__proto__":1}');
  expect(canonicalStringify('a\udc00')).toBe('"a\\udc00"');
});

test('nesting deeper than the call stack is read and written', () => {
  const text = '['.repeat(200_000) + ']'.repeat(200_000);
  expect(canonicalStringify(JSON.parse(text))).toBe(text);
});

test('only what JSON calls an object is a plain record', () => {
  class Card {}
  expect([{}, Object.create(null), JSON.parse('{"a":1}')].every(isPlainRecord)).toBe(true);
  // The prototype of `new Card()` still has `Object.prototype` above it. That of a plain record is
  // null or has nothing above it.
  const others = [null, undefined, [], 'a', 1, () => 1, new Card(), new Map(), new Date()];
  expect(others.some(isPlainRecord)).toBe(false);
});
