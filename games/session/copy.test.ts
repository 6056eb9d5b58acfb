import { LOCALES } from '@/contracts/locales';
import { dominoSessionCopy } from '@/games/domino/copy';
import { ludoSessionCopy } from '@/games/ludo/copy';
import { savedWords } from '@/games/shedding/saved-copy';
import { tawlaCopy } from '@/games/tawla/copy';

import { sessionWords } from './copy';

/** How the five languages call something saved or kept. */
const SAVED = /\bsav(e|ed|ing)\b|حفظ|محفوظ|bewa[ar]|speicher|enregistr|\bgard/i;

/**
 * Texts about a store that fails, which are never shown where nothing is stored, and `limit`, which
 * only asks the players to save the result.
 */
const OTHERS =
  /^(readFailed|writeFailed|historyFailed|unavailable|corrupt|saveError|loadError|limit)$/;

test.each(LOCALES)('no text calls a game saved that the players chose not to save (%s)', (lang) => {
  const { device, discardNote } = tawlaCopy[lang];
  const state = { unsaved: true, kept: true };
  const { saved: notice } = sessionWords(lang, state);
  const games = [
    sessionWords(lang, state),
    sessionWords(lang, state, ludoSessionCopy[lang]),
    sessionWords(lang, state, dominoSessionCopy[lang]),
    sessionWords(lang, state, { device, discardNote }),
    savedWords(lang, true),
  ];
  const claims = games.flatMap((words) =>
    Object.entries(words).filter(
      ([key, text]) => text !== notice && SAVED.test(text) && !OTHERS.test(key),
    ),
  );
  expect(claims).toEqual([]);
});
