/*
 * Checks readGuess with two tables: typed texts that yield a number, and texts that are refused
 * with a reason.
 */
import { readGuess } from './read-guess';

test.each<[string, number]>([
  ['007', 7],
  [' 42\u00A0', 42],
  ['\u2067\u200F42\u2069', 42],
  ['١٢٣', 123],
  ['۱۲۳', 123],
  ['٣٬٣٠٠', 3300],
  ['−5', -5],
  ['–5', -5],
  ['-0', 0],
  ['1.000', 1000],
  ['12.345', 12_345],
  ['3 300', 3300],
  ['3\u202F300', 3300],
  ['3’300', 3300],
  ['1,000,000', 1_000_000],
  ['−1.000.000', -1_000_000],
])('"%s" is the number %d', (typed, value) => {
  expect(readGuess(typed)).toEqual({ ok: true, value });
});

// "0.500" is refused as "whole", not read as 500, because a grouped number cannot begin with 0.
test.each<[string, string[]]>([
  ['empty', ['', '  ', '\u200E']],
  ['whole', ['1.5', '1,50', '1٫5', '0.500', '1,000.5', '1,00,000', '-.5']],
  ['format', ['+5', '5-', '--5', 'abc', '1e3', '— 5', '.', '-']],
  ['range', ['1000001', '-1000001', '12 345 678', '9'.repeat(400)]],
])('texts that are refused for the reason "%s"', (reason, texts) => {
  // Comparing pairs makes a failure show which text caused it.
  for (const typed of texts)
    expect([typed, readGuess(typed)]).toEqual([typed, { ok: false, reason }]);
});
