const LATIN = 'A-Za-z\\u00C0-\\u024F';
const RIGHT_TO_LEFT = '\\u0590-\\u08FF\\uFB1D-\\uFDFF\\uFE70-\\uFEFF';

const telling = new RegExp(`[${LATIN}${RIGHT_TO_LEFT}]`);
const latin = new RegExp(`[${LATIN}]`);

/** Tells by its first telling letter whether somebody's text is written from right to left. */
export function startsRtl(text: string): boolean {
  const [first] = telling.exec(text) ?? [];
  return first !== undefined && !latin.test(first);
}
