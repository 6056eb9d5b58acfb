export const KEYPAD_MAX_DIGITS = 4;
export const KEYPAD_PATTERN = /^-?\d{1,4}$/;

export type PadKey =
  '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | '0' | '±' | '⌫' | 'clear';

export const PAD_ROWS: readonly (readonly PadKey[])[] = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  ['±', '0', '⌫'],
];

/**
 * Returns the pad's text after a key was pressed: a whole number, a minus sign alone, or an empty
 * text.
 */
export function keypad(text: string, key: PadKey): string {
  const current = text === '-' || KEYPAD_PATTERN.test(text) ? text : '';
  const sign = current.startsWith('-') ? '-' : '';
  const digits = current.slice(sign.length);
  switch (key) {
    case 'clear':
      return '';
    case '±':
      return sign ? digits : `-${digits}`;
    case '⌫':
      return current.slice(0, -1);
    default:
      if (!/^\d$/.test(key)) return current;
      if (digits === '0') return sign + key;
      return digits.length < KEYPAD_MAX_DIGITS ? current + key : current;
  }
}

/**
 * The number that the pad's text stands for, or null when it is none. An empty text and a minus
 * sign alone count as zero.
 */
export function parseKeypad(text: string): number | null {
  if (text === '' || text === '-') return 0;
  return KEYPAD_PATTERN.test(text) ? Number(text) || 0 : null;
}

export const padDisplay = (text: string): string => text.replace('-', '\u2212') || '0';
