/*
 * Checks that the picture lists agree with `DECK_SIZES`, the numbers from which games are dealt.
 */
import { avatars, icons } from '@/packages/ui/pictures';

import { memoryDeckImages } from './decks';
import { DECK_SIZES, MEMORY_DECKS } from './rules';

// A missing picture falls back to the first one and so shows up as a duplicate. The last check
// asks one past the end, which catches a list longer than its stated size.
test.each(MEMORY_DECKS)('the deck "%s" has all its pictures, and none twice', (deck) => {
  const shown = Array.from({ length: DECK_SIZES[deck] }, (_, n) => memoryDeckImages(deck, n));
  const known = new Set([...avatars, ...Object.values(icons)]);
  expect(new Set(shown).size).toBe(DECK_SIZES[deck]);
  expect(shown.every((picture) => known.has(picture))).toBe(true);
  expect(memoryDeckImages(deck, DECK_SIZES[deck])).toBe(shown[0]);
});
