/*
 * Checks the text helpers as pure functions, comparing exact strings with their invisible marks,
 * and the scale that a text's longest word allows.
 */
import { fill, fillPlain, keepRanges, wordScale } from './text';

/**
 * `isolate` puts this pair around each value.
 */
const F = '\u2068';
const P = '\u2069';

test.each<[string, Record<string, string | number>, string]>([
  ['Leave this round?', { name: 'Rima' }, 'Leave this round?'],
  ['{writer} plays for {team}', { writer: 'Rima' }, `${F}Rima${P} plays for {team}`],
  ['{n} of {n}', { n: 0 }, `${F}0${P} of ${F}0${P}`],
  ['{name} wins', { name: '$& $1 {n}' }, `${F}$& $1 {n}${P} wins`],
  // A value may contain the key of a later one, which is then filled in, too.
  ['{a}', { a: '{b}', b: 'x' }, `${F}${F}x${P}${P}`],
  ['Royaume d’{name}', { name: 'Omar' }, `Royaume d’${F}Omar${P}`],
  ['Royaume d’{name}', { name: 'Rim d’Alep' }, `Royaume de ${F}Rim d’Alep${P}`],
  ['De beurt is aan de {name}', { name: 'Anna' }, `De beurt is aan de ${F}Anna${P}`],
  ['{Name} {a.b}', { name: 'no', 'a.b': 'yes' }, `{Name} ${F}yes${P}`],
])('"%s" filled with %j becomes "%s"', (template, values, text) => {
  // `fill` splits and joins instead of calling `replace`, so `$&` in a value stays literal.
  expect(fill(template, values)).toBe(text);
});

test('without marks, a value that looks like a key stays as it is, and a key without a value goes', () => {
  // The single pass over the template never looks at values already put in, so the `{b}` from `a`
  // survives.
  expect(fillPlain('{a} of {b}{c}', { a: '{b}', b: 12 })).toBe('{b} of 12');
});

test('a range reads from left to right inside Arabic too', () => {
  expect(keepRanges('2–8 لاعبين')).toBe('\u20662–8\u2069 لاعبين');
});

// The longest word decides: “Tisch” has 5 letters, and 10 / 5 = 2. “Online-Treffen” counts as one
// word of 14, and 10 / 14 is raised to 1.
test.each([
  ['Der Tisch', 2],
  ['Erstes Online-Treffen', 1],
  // An empty text must not give Infinity, which is no text size.
  ['', 10],
])('with ten letters on a line, “%s” may become %p times as large', (text, scale) => {
  expect(wordScale(text, 10)).toBe(scale);
});
