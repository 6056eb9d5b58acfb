/*
 * Checks what `validateSheddingSetup` accepts, how it cleans the names, and that every refusal has
 * the same code.
 */
import { validateSheddingSetup } from './names';

test('names are normalized, and the players get their seats in order', () => {
  expect(validateSheddingSetup(['  Abu   Sami ', 'Ｒima'])).toEqual({
    ok: true,
    players: [
      { id: 'local-player-1', name: 'Abu Sami', seat: 0 },
      { id: 'local-player-2', name: 'Rima', seat: 1 },
    ],
  });
  // Each moon takes two UTF-16 units, so this name has a `length` of 48 but still counts as 24
  // symbols.
  expect(validateSheddingSetup(['🌙'.repeat(24), 'Rima']).ok).toBe(true);
});

test.each([
  ['one player', ['Rima']],
  ['five players', ['a', 'b', 'c', 'd', 'e']],
  ['an empty name', ['Rima', ' ']],
  ['a long name', ['Rima', 'x'.repeat(25)]],
  ['the same name in capitals', ['Rima', 'RIMA ']],
])('a game cannot begin with %s', (_, names) => {
  expect(validateSheddingSetup(names)).toEqual({ ok: false, code: 'invalid_names' });
});
