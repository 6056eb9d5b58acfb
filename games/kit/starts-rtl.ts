const LATIN = 'A-Za-z\\u00C0-\\u024F';
const RIGHT_TO_LEFT = '\\u0590-\\u08FF\\uFB1D-\\uFDFF\\uFE70-\\uFEFF';

const LEFT_MARK = '\\u200E';
const RIGHT_MARK = '\\u200F';

const directionSign = new RegExp(`[${LATIN}${LEFT_MARK}${RIGHT_TO_LEFT}${RIGHT_MARK}]`);
const latin = new RegExp(`[${LATIN}${LEFT_MARK}]`);
/**
 * Finds the parts inserted into a sentence, such as names. They decide the direction only if the
 * sentence has no other letters.
 */
const isolated = /[\u2066-\u2068][^\u2069]*\u2069/g;

/** Whether a text is written from right to left, judged by its first letter or direction mark. */
export function startsRtl(text: string): boolean {
  const [first] = directionSign.exec(text.replace(isolated, '')) ?? directionSign.exec(text) ?? [];
  return first !== undefined && !latin.test(first);
}
