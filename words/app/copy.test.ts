import { LOCALES } from '@/contracts/locales';

import { copy } from './copy';

test.each(LOCALES)('the words in "%s" are whole', (lang) => {
  for (const text of Object.values(copy[lang])) {
    expect(text).toMatch(/^\S(.*\S)?$/s);
    // Typographic marks only, and none for Latin readers in Arabic.
    expect(text).not.toMatch(lang === 'ar' ? /['"?,;]/ : /['"]/);
  }
  expect(copy[lang].headline.split('\n')).toHaveLength(2);
});
