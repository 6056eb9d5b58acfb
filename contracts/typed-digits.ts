/**
 * Returns the value of a digit in any script. Unicode lists the digits of each script from zero to
 * nine, and some scripts directly after one another: hence the remainder.
 */
function valueOf(digit: string): string {
  const code = digit.codePointAt(0)!;
  let before = 0;
  while (/\p{Nd}/u.test(String.fromCodePoint(code - before - 1))) before += 1;
  return String(before % 10);
}

/**
 * Makes typed text the same from every keyboard: with Latin digits and without invisible
 * characters.
 */
export const normalizeTyped = (typed: string): string =>
  typed.replace(/\p{Default_Ignorable_Code_Point}/gu, '').replace(/(?![0-9])\p{Nd}/gu, valueOf);

/** Like `normalizeTyped`, but also removes blanks around the text. */
export const normalizeTrimmed = (typed: string): string => normalizeTyped(typed).trim();

/** Returns a typed code without the blanks and signs with which people group its characters. */
export const typedCode = (typed: string): string =>
  normalizeTrimmed(typed)
    .replace(/[\s\-_.·]/g, '')
    .toUpperCase();
