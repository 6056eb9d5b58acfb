import type { Locale } from '@/contracts/locales';

import type { StoreCategory } from './categories';
import type { SetPart } from './set-parts';
import { ar } from './store-words/ar';
import { de } from './store-words/de';
import { en } from './store-words/en';
import { fr } from './store-words/fr';
import { nl } from './store-words/nl';

type Key =
  | 'categoriesLabel'
  | 'isNew'
  | 'seeSet'
  | 'owned'
  | 'soon'
  | 'withSet'
  | 'backsNote'
  | 'yourFrame'
  | 'framesNote'
  | 'emotesTitle'
  | 'emotesNote'
  | 'rule'
  | 'level'
  | 'compare'
  | 'compareValue'
  | 'tryTrick'
  | 'switcher'
  | 'playFull'
  | 'yourTable'
  | 'gallery'
  | 'pageOf'
  | 'featured'
  | 'allSets'
  | 'dragHint';

export type StoreWords = Record<Key, string> & {
  categories: Record<StoreCategory, string>;
  /** In the order of the profile's frame colours. */
  frameNames: readonly string[];
  /** What is the same in every set; the other parts have a story of their own. */
  partsShared: Record<Extract<SetPart, 'back' | 'face' | 'plate'>, string>;
};

export const storeWords: Record<Locale, StoreWords> = { ar, en, nl, de, fr };
