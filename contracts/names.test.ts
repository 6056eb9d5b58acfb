/*
 * Follows a guest's name from the field where it is typed to the table where it is played under:
 * unseen characters go, long names are cut, and equal ones get a number. Names are compared by a
 * key, so they can keep their own spelling.
 */
import { asPlayers, cutName, isSameSpelling, removeUnseen, withoutNumber } from './names';

test.each([
  ['lina', true],
  ['Li\u200Bna', true],
  ['\u2068Lina\u2069 ', true],
  ['Lina\uFE0F', true],
  ['Ｌｉｎａ', true],
  ['Linah', false],
  ['لينا', false],
])('at a table, "Lina" and %j count as the same name: %s', (other, same) => {
  expect(isSameSpelling('Lina', other)).toBe(same);
});

test.each([
  ['أم  خالد', true],
  ['أم\u00A0\u200F خالد', true],
  ['أمخالد', false],
])('at a table, "أم خالد" and %j count as the same name: %s', (other, same) => {
  expect(isSameSpelling('أم خالد', other)).toBe(same);
});

test.each([
  ['\u202aRima\tHaddad\u202c', 'Rima Haddad'],
  ['Ri\u00adma\u200b', 'Rima'],
  ['علی\u200cرضا', 'علی\u200cرضا'],
  ['Rima 👩\u200d🍳 ❤\uFE0F', 'Rima 👩\u200d🍳 ❤\uFE0F'],
  ['Rima ', 'Rima '],
  ['\u200d \uFE0F', ''],
  ['\u3164', ''],
])('a field of one line takes %j as %j', (typed, text) => {
  // A joiner survives the first cleaning, so text made only of such marks is caught by its empty
  // key.
  expect(removeUnseen(typed)).toBe(text);
});

test.each([
  [
    ['محمد', 'لينا', ' محمد', 'محمد'],
    ['محمد', 'لينا', 'محمد 2', 'محمد 3'],
  ],
  [
    ['Omar', 'Omar 2', 'omar', 'Omar 2'],
    ['Omar', 'Omar 2', 'omar 3', 'Omar 2 2'],
  ],
  [
    ['Abdulrahman Mohammad Abdulaziz', 'Abdulrahman Mohammad Abdullah', `${'x'.repeat(23)}🎉`],
    ['Abdulrahman Mohammad', 'Abdulrahman Mohammad 2', 'x'.repeat(23)],
  ],
])('guests %j play as %j', (replies, names) => {
  const players = asPlayers(replies.map((name) => ({ name })));
  expect(players.map(({ name }) => name)).toEqual(names);
  // Only the last number comes off: "Omar 2 2" goes back to "Omar 2", which that guest had typed.
  expect(withoutNumber(players.at(-1)!.name)).toBe(cutName(replies.at(-1)!));
});

// Lengths count UTF-16 units, so a party popper takes two and only one fits into three. "Jo
// Schmidt-Hollenstein" is cut by letters, since ending after "Jo" would leave less than half of
// ten.
test.each([
  ['🎉🎉', 3, '🎉'],
  ['Lina 🇯🇴🇱🇧', 10, 'Lina 🇯🇴'],
  ['Omar👨‍👩‍👧', 10, 'Omar'],
  ['Omar👍🏽', 6, 'Omar'],
  ['ليلى\u0651\u064E', 5, 'ليل'],
  ['e\u0301'.repeat(3), 5, 'e\u0301'.repeat(2)],
  [`a${'\u0301'.repeat(9)}`, 4, `a${'\u0301'.repeat(3)}`],
  ['محمد وهدى الخطيب والأولاد', 24, 'محمد وهدى الخطيب'],
  ['محمد وهدى الخطيب والأولاد', 16, 'محمد وهدى الخطيب'],
  ['Omar & Huda Khatib & kids', 24, 'Omar & Huda Khatib'],
  ['Omar & Huda Khatib & kids', 20, 'Omar & Huda Khatib'],
  ['Jo Schmidt-Hollenstein', 10, 'Jo Schmidt'],
])('%j cut to a length of %i is %j', (name, places, short) => {
  expect(cutName(name, places)).toBe(short);
});
