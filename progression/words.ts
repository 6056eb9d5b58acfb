import { isLocale, type Locale } from '@/contracts/locales';
import { pluralForm, type PluralForms, takesArabicPlural } from '@/packages/ui/plurals';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type ProgressionCopy } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';
import { titleOf } from './levels';

const copy: Record<Locale, ProgressionCopy> = { ar, en, nl, de, fr };

const copyIn = (lang: string) => (isLocale(lang) ? copy[lang] : en);

/**
 * Returns undefined for families, tiers and badges that the service knows but this version of the
 * app does not.
 */
function entry<Value>(table: Record<string, Value>, key: string): Value | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}

export function progressionWords(lang: Locale): ProgressionCopy['words'] {
  return copy[lang].words;
}

export function familyName(family: string, lang: string): string {
  return entry(copyIn(lang).families, family) ?? '';
}

export function tierName(tier: string, lang: string): string {
  return entry(copyIn(lang).tiers, tier) ?? '';
}

/** Returns the rule for earning a badge. */
export function badgeRule(id: string, lang: string): string {
  return entry(copyIn(lang).badges, id)?.rule ?? '';
}

export function badgeName(id: string, lang: string): string {
  return (isLocale(lang) && entry(copy[lang].badges, id)?.name) || id;
}

export function levelTitle(level: number, lang: Locale): string {
  return copy[lang].words[titleOf(level)];
}

const ltr = (digits: number) => `\u2066${digits}\u2069`;

const weekNouns: Record<Exclude<Locale, 'ar'>, PluralForms> = {
  en: ['week', 'weeks'],
  nl: ['week', 'weken'],
  de: ['Woche', 'Wochen'],
  fr: ['semaine', 'semaines'],
};

/** Writes the length of a streak, as in "3 weeks". */
export function streakWeeks(weeks: number, lang: Locale): string {
  const count = Number.isFinite(weeks) ? Math.max(0, Math.trunc(weeks)) : 0;
  if (lang === 'ar') {
    if (count === 2) return 'أسبوعين';
    const isPlural = count === 0 || takesArabicPlural(count);
    return `${ltr(count)} ${isPlural ? 'أسابيع' : 'أسبوع'}`;
  }
  return `${count} ${pluralForm(lang, count, weekNouns[lang])}`;
}

/** Writes when the weekly board starts again, as in "in 3 days". */
export function resetWhen(days: number, lang: string): string {
  const count = Math.max(1, Math.trunc(days));
  const one = count === 1;
  switch (lang) {
    case 'ar':
      if (one) return 'بعد يوم';
      if (count === 2) return 'بعد يومين';
      return `بعد ${ltr(count)} ${takesArabicPlural(count) ? 'أيام' : 'يوم'}`;
    case 'nl':
      return `over ${count} ${one ? 'dag' : 'dagen'}`;
    case 'de':
      return `in ${count} ${one ? 'Tag' : 'Tagen'}`;
    case 'fr':
      return `dans ${count} ${one ? 'jour' : 'jours'}`;
    default:
      return `in ${count} ${one ? 'day' : 'days'}`;
  }
}
