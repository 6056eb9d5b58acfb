/** What somebody typed or pasted where digits count: in Latin ones, without what nobody can see. */
export const withLatinDigits = (typed: string): string =>
  typed
    .replace(/\p{Default_Ignorable_Code_Point}/gu, '')
    .replace(/[\u0660-\u0669\u06F0-\u06F9]/g, (digit) => String(digit.charCodeAt(0) & 15))
    .trim();

/** A code as somebody wrote it down, in groups perhaps. */
export const typedCode = (typed: string): string =>
  withLatinDigits(typed)
    .replace(/[\s\-_.·]/g, '')
    .toUpperCase();
