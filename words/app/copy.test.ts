import { LOCALES } from '@/contracts/locales';

import { copy } from './copy';

test.each(LOCALES)(
  'the texts in "%s" have no blanks around them, and the right punctuation marks',
  (lang) => {
    for (const text of Object.values(copy[lang])) {
      expect(text).toMatch(/^\S(.*\S)?$/s);
      // Only typographic quotation marks, and in Arabic no Latin commas or question marks.
      expect(text).not.toMatch(lang === 'ar' ? /['"?,;]/ : /['"]/);
    }
    expect(copy[lang].headline.split('\n')).toHaveLength(2);
  },
);
