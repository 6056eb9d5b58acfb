import { urlOf } from './url';

const GOOGLE_MAPS = /^\/maps(?:\/(?!url\b)|$)/;
/**
 * The hosts to which map apps link, and which of their pages are maps. Google's hosts also have
 * pages that forward to any other address.
 */
const MAP_PAGES = new Map([
  ['maps.app.goo.gl', /^\/\w/],
  ['goo.gl', /^\/maps\/\w/],
  ['maps.google.com', /^\/(?:$|maps(?:\/(?!url\b)|$))/],
  ['www.google.com', GOOGLE_MAPS],
  ['google.com', GOOGLE_MAPS],
  ['maps.apple.com', /^\//],
  ['maps.apple', /^\/p\/\w/],
  ['waze.com', /^\/ul\b/],
  ['www.waze.com', /^\/ul\b/],
  ['ul.waze.com', /^\/ul\b/],
]);

/** Ends before the first letter that a link would have to encode, such as an Arabic one. */
const LINK = /https:\/\/[\w.~:/?#[\]@!$&'()*+,;=%-]+/gi;
const MARKS_AFTER = /[^\w/=-]+$/;

/**
 * Splits an address into the link of a map app, which is all that some hosts have, and the text
 * around it. Without such a link, the text is the whole address.
 */
export function splitAddress(address: string): { text: string; mapLink: string | null } {
  for (const { 0: written, index } of address.matchAll(LINK)) {
    const url = urlOf(written.replace(MARKS_AFTER, ''));
    if (!url || !MAP_PAGES.get(url.host)?.test(url.pathname)) continue;
    // Leaves out the punctuation and the brackets that stood around the link.
    const before = address.slice(0, index).replace(/[^\p{L}\p{M}\p{N})]+$/u, '');
    const after = address.slice(index + written.length).replace(/^[^\p{L}\p{N}(]+/u, '');
    return { text: [before, after].filter(Boolean).join(' · '), mapLink: url.href };
  }
  return { text: address, mapLink: null };
}
