/*
 * Searches the string literals in the app's own sources for expressions that players may not use,
 * and names the file with each one found.
 */
import { readFileSync } from 'node:fs';

import { sourceFiles } from '@/tools/source-files';

import { bannedPhrases } from './banned-phrases';
import { findBanned } from './custom-questions';

/** Files that may contain these expressions, such as lists of place names. */
const exempt = /^tools|\.test\.tsx?$|banned-phrases|zones\.ts|cities|places/;

test('the app itself contains none of the expressions that players may not use', () => {
  const sources = sourceFiles().filter((file) => !exempt.test(file));
  // Without this, an empty list of files would let the test pass without searching anything.
  expect(sources.length).toBeGreaterThan(1000);
  const found = sources.flatMap((file) => {
    // Matches text between two equal quotes on one line; an escaped quote does not end it.
    const texts = readFileSync(file, 'utf8').match(/(['"`])(?:(?!\1)[^\\\n]|\\.)*\1/g) ?? [];
    const said = texts.join('\n');
    const latin = [
      ...bannedPhrases.en,
      ...bannedPhrases.nl,
      ...bannedPhrases.de,
      ...bannedPhrases.fr,
    ];
    return [...findBanned(said, bannedPhrases.ar, 'ar'), ...findBanned(said, latin, 'en')].map(
      (phrase) => `${file}: ${phrase}`,
    );
  });
  expect(found).toEqual([]);
});
