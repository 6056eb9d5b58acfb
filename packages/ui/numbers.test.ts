import { LOCALES } from '@/contracts/locales';

import { formatNumber, formatSignedNumber } from './numbers';

test('numbers have Latin digits, at most three decimals and the marks of the language', () => {
  expect(LOCALES.map((lang) => formatNumber(lang, 1234.5))).toEqual([
    '1,234.5',
    '1,234.5',
    '1.234,5',
    '1.234,5',
    '1\u202f234,5',
  ]);
  expect([0.1 + 0.2, 2 / 3, 7].map((value) => formatNumber('en', value))).toEqual([
    '0.3',
    '0.667',
    '7',
  ]);
});

test.each([
  [-5, '\u2066\u22125\u2069'],
  [-0.0001, '\u2066\u22120\u2069'],
  [0, '0'],
  [-0, '0'],
  [5, '5'],
])('%d beside Arabic text', (value, text) => {
  for (const lang of LOCALES) expect(formatSignedNumber(lang, value)).toBe(text);
});
