import { normalizeTrimmed } from '@/contracts/typed-digits';

export type GuessReading =
  { ok: true; value: number } | { ok: false; reason: 'empty' | 'whole' | 'format' | 'range' };

/** Whether a number is in the range in which the host may ask and the players may guess. */
export const validNumber = (value: number) => Math.abs(value) <= 1_000_000;

const DASHES = /[\u2212\u2010-\u2013\uFE63\uFF0D]/g;
/** The characters that people in different countries write between the thousands. */
const GROUPING = ",.'\u2019 \u00A0\u202F\u2009\u066C";
const ARABIC_DECIMAL = '\u066B';

const plain = /^-?\d+$/;
const grouped = new RegExp(`^-?[1-9]\\d{0,2}([${GROUPING}])\\d{3}(?:\\1\\d{3})*$`);
const otherNumber = new RegExp(
  `^-?[${GROUPING}${ARABIC_DECIMAL}]*\\d[\\d${GROUPING}${ARABIC_DECIMAL}]*$`,
);

/**
 * Reads a whole number, in the digits of any script and with or without separators between the
 * thousands.
 */
export function readGuess(typed: string): GuessReading {
  const text = normalizeTrimmed(typed).replace(DASHES, '-');
  if (text === '') return { ok: false, reason: 'empty' };
  if (!plain.test(text) && !grouped.test(text)) {
    return { ok: false, reason: otherNumber.test(text) ? 'whole' : 'format' };
  }
  // Adding 0 turns -0 into 0.
  const value = Number(text.replace(/[^-\d]/g, '')) + 0;
  return validNumber(value) ? { ok: true, value } : { ok: false, reason: 'range' };
}
