/** Each script has its ten digits in a row, from zero on; some follow the nine of another row. */
function valueOf(digit: string): string {
  const code = digit.codePointAt(0)!;
  let before = 0;
  while (/\p{Nd}/u.test(String.fromCodePoint(code - before - 1))) before += 1;
  return String(before % 10);
}

/** What somebody typed, the same from every keyboard: in Latin digits, without what nobody can see. */
export const normalizeTyped = (typed: string): string =>
  typed.replace(/\p{Default_Ignorable_Code_Point}/gu, '').replace(/(?![0-9])\p{Nd}/gu, valueOf);

/** The same where digits are what counts, and blanks around them are not. */
export const normalizeTrimmed = (typed: string): string => normalizeTyped(typed).trim();

/** A code as somebody wrote it down, in groups perhaps. */
export const typedCode = (typed: string): string =>
  normalizeTrimmed(typed)
    .replace(/[\s\-_.·]/g, '')
    .toUpperCase();
