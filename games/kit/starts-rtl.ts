const LATIN = 'A-Za-z\\u00C0-\\u024F';
const RIGHT_TO_LEFT = '\\u0590-\\u08FF\\uFB1D-\\uFDFF\\uFE70-\\uFEFF';

const LEFT_MARK = '\\u200E';
const RIGHT_MARK = '\\u200F';

const telling = new RegExp(`[${LATIN}${LEFT_MARK}${RIGHT_TO_LEFT}${RIGHT_MARK}]`);
const latin = new RegExp(`[${LATIN}${LEFT_MARK}]`);
/** What was put into a sentence says nothing of its direction, unless there is nothing else. */
const isolated = /[\u2066-\u2068][^\u2069]*\u2069/g;

/** Tells by its first telling letter whether a text is written from right to left. */
export function startsRtl(text: string): boolean {
  const [first] = telling.exec(text.replace(isolated, '')) ?? telling.exec(text) ?? [];
  return first !== undefined && !latin.test(first);
}
