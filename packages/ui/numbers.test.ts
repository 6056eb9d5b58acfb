import { LOCALES } from '@/contracts/locales';

import {
  cellNumber,
  formatAward,
  formatNumber,
  formatProgress,
  formatSigned,
  formatSignedNumber,
  signedNumber,
  signedPoints,
} from './numbers';

test('numbers have Latin digits, at most three decimals and the separators of the language', () => {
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
])('in Arabic text, too, a minus sign stays on the left of its digits: %d', (value, text) => {
  for (const lang of LOCALES) expect(formatSignedNumber(lang, value)).toBe(text);
});

test.each([
  { value: 12, total: '12', change: '+12' },
  { value: 1500, total: '1500', change: '+1500' },
  { value: 2.5, total: '3', change: '+3' },
  { value: 0, total: '0', change: '0' },
  { value: -0.4, total: '0', change: '0' },
  { value: -2.5, total: '\u2066\u22122\u2069', change: '\u22122' },
  { value: -75, total: '\u2066\u221275\u2069', change: '\u221275' },
])(
  '$value points are written "$total" as a total and "$change" as a change',
  ({ value, total, change }) => {
    expect(signedNumber(value)).toBe(total);
    expect(formatSigned(value)).toBe(`\u2066${change}\u2069`);
    expect(cellNumber(value)).toBe(`\u200E${change}`);
  },
);

test('Arabic counts questions with a word: around a slash, 1 of 5 could be read as 5 of 1', () => {
  const first = LOCALES.map((lang) => [lang, formatProgress(lang, 1, 5).replaceAll('\u00A0', ' ')]);
  expect(Object.fromEntries(first)).toEqual({
    ar: '1 من 5',
    en: '1 / 5',
    nl: '1 / 5',
    de: '1 / 5',
    fr: '1 / 5',
  });
});

test('NaN is written as 0', () => {
  expect([formatSigned(NaN), cellNumber(NaN)]).toEqual(['\u20660\u2069', '\u200E0']);
});

test('the points beside a player, and those won in a round, are written with a plus sign', () => {
  expect([5, -20].map(signedPoints)).toEqual(['+5', '\u2066\u221220\u2069']);
  expect([5, 0].map(formatAward)).toEqual(['+5', '+0']);
});
