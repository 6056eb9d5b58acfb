import type { Locale } from '@/contracts/locales';
import { secureStore } from '@/platform/secure-store';

import { scoreCopy } from './score/score-copy';

/**
 * Returns `text`, which says that something is saved on this device. Where a browser keeps nothing,
 * and while a phone's disk is full, returns that it is not saved.
 */
export const savedText = (lang: Locale, text: string): string =>
  secureStore.forgets ? scoreCopy[lang].unsaved : text;

/**
 * Returns an earlier `notice`, or an empty text if it says that something is not saved which a phone
 * has stored by now.
 */
export const currentNotice = (lang: Locale, notice: string): string =>
  notice === scoreCopy[lang].unsaved && !secureStore.forgets ? '' : notice;
