/*
 * Compares `keepEqual` by identity where parts are equal, and by content where they differ.
 */
import { keepEqual } from './keep-equal';

const tea = { id: 'tea', bringers: ['Omar'], photo: null };
const figs = { id: 'figs', bringers: ['Lina', 'Omar'], photo: null };

test('what is equal stays the same object, and only the changed parts are new', () => {
  const before = { items: [tea, figs], closed: false };
  // The clone has equal values but new objects, so `toBe` can pass only if `before` itself is
  // returned.
  const next = structuredClone(before);
  expect(keepEqual(before, next)).toBe(before);

  next.items[1]!.bringers.pop();
  const changed = keepEqual(before, next);
  expect(changed).toEqual(next);
  expect(changed.items[0]).toBe(tea);
  expect(changed.items[1]).not.toBe(figs);
});

test.each([
  [null, { a: 1 }],
  [{ a: 1 }, null],
  [{ a: 1 }, {}],
  [{ a: undefined }, { b: undefined }],
  [{ a: 1 }, { a: 1, b: undefined }],
  [{ 0: 'a' }, ['a']],
  [['a'], { 0: 'a' }],
  [['a', 'b'], ['a']],
  [['a'], ['b', 'a']],
  [{ a: 0 }, { a: '' }],
  [{ a: { b: [1] } }, { a: { b: [1, 2] } }],
])('of %j and %j, the second is returned', (before, next) => {
  // Unlike `toEqual`, `toStrictEqual` tells a missing key from one that is undefined, which some
  // of these pairs depend on.
  expect(keepEqual(before, next)).toStrictEqual(next);
});
