/*
 * Checks what the pad's text becomes after a row of keys, and how it is shown and read as a
 * number.
 */
import { keypad, padDisplay, type PadKey, parseKeypad } from './keypad';

/**
 * Feeds each key the text that the one before it left. Spreading gives single characters, so
 * 'clear' cannot be sent this way.
 */
const press = (text: string, keys: string) =>
  [...keys].reduce((typed, key) => keypad(typed, key as PadKey), text);

// '12345' is too long to be valid: its value is null, and the key 6 starts afresh from an empty
// text.
test.each([
  ['', '', '0', 0],
  ['', '±', '\u2212', 0],
  ['', '±7', '\u22127', -7],
  ['', '00', '0', 0],
  ['', '07', '7', 7],
  ['-0', '7', '\u22127', -7],
  ['-0', '', '\u22120', 0],
  ['-12', '±', '12', 12],
  ['1234', '5', '1234', 1234],
  ['-9999', '9', '\u22129999', -9999],
  ['-5', '⌫', '\u2212', 0],
  ['-5', '⌫⌫⌫', '0', 0],
  ['12345', '', '12345', null],
  ['12345', '6', '6', 6],
  ['12345', '⌫', '0', 0],
  ['12', 'x', '12', 12],
  ['1.5', '±', '\u2212', 0],
])(
  'after "%s" and the keys "%s", the pad shows %s and its value is %p',
  (text, keys, shown, value) => {
    const typed = press(text, keys);
    expect(padDisplay(typed)).toBe(shown);
    expect(parseKeypad(typed)).toBe(value);
  },
);

test('the clear key removes the whole number', () => {
  expect(keypad('-123', 'clear')).toBe('');
});
