import type { Locale } from '@/contracts/locales';
import type { CardColor } from '@/contracts/table/color-cards';

import { ar } from './lines/ar';
import { de } from './lines/de';
import { en, type Line, type TalkLines } from './lines/en';
import { fr } from './lines/fr';
import { nl } from './lines/nl';

/**
 * A line has the same index in every language, and the same slots: places such as "{name}" that are
 * filled in when it is said.
 */
export const TALK_LINES: Record<Locale, TalkLines> = { ar, en, nl, de, fr };

export const COLOR_NAMES: Record<Locale, Record<CardColor, string>> = {
  ar: { red: 'أحمر', yellow: 'أصفر', blue: 'أزرق', green: 'أخضر' },
  en: { red: 'red', yellow: 'yellow', blue: 'blue', green: 'green' },
  nl: { red: 'rood', yellow: 'geel', blue: 'blauw', green: 'groen' },
  de: { red: 'Rot', yellow: 'Gelb', blue: 'Blau', green: 'Grün' },
  fr: { red: 'rouge', yellow: 'jaune', blue: 'bleu', green: 'vert' },
};

export const SLOT = /(\+?)\{(name|n|bid|short|pts|color)\}/g;

export function lineSlots(line: Line): string[] {
  const text = typeof line === 'string' ? line : line.join(' ');
  return [...new Set([...text.matchAll(SLOT)].map(([, , slot]) => slot!))];
}
