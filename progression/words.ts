import { isLocale, type Locale } from '@/contracts/locales';
import { leftToRight } from '@/packages/ui/numbers';
import { counted, type CountedText, pluralForm } from '@/words/plurals';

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

const severalInArabic = { attended: 'نوفرات', hosted: 'استضافات', games: 'ألعاب' };

/** Returns the word below one of the player's three numbers. Only in Arabic it changes with it. */
export function countLabel(lang: Locale, key: keyof typeof severalInArabic, count: number): string {
  const word = copy[lang].words[key];
  return lang === 'ar' ? pluralForm(lang, count, [word, severalInArabic[key]]) : word;
}

const weeksCount: Record<Locale, CountedText> = {
  ar: counted('ar', '{n} أسبوع', 'أسبوعين', '{n} أسابيع', '{n} أسبوع'),
  en: counted('en', '{n} week', '{n} weeks'),
  nl: counted('nl', '{n} week', '{n} weken'),
  de: counted('de', '{n} Woche', '{n} Wochen'),
  fr: counted('fr', '{n} semaine', '{n} semaines'),
};

/** Writes the length of a streak, as in "3 weeks". */
export function streakWeeks(weeks: number, lang: Locale): string {
  const count = Number.isFinite(weeks) ? Math.max(0, Math.trunc(weeks)) : 0;
  if (lang !== 'ar') return weeksCount[lang](count);
  return count === 0 ? `${leftToRight(0)} أسابيع` : weeksCount.ar(count, leftToRight(count));
}

const inDays: Record<Locale, CountedText> = {
  ar: counted('ar', 'بعد يوم', 'بعد يومين', 'بعد {n} أيام', 'بعد {n} يوم'),
  en: counted('en', 'in {n} day', 'in {n} days'),
  nl: counted('nl', 'over {n} dag', 'over {n} dagen'),
  de: counted('de', 'in {n} Tag', 'in {n} Tagen'),
  fr: counted('fr', 'dans {n} jour', 'dans {n} jours'),
};

/** Writes when the weekly board starts again, as in "in 3 days". */
export function resetWhen(days: number, lang: string): string {
  const count = Math.max(1, Math.trunc(days));
  const known = isLocale(lang) ? lang : 'en';
  return inDays[known](count, known === 'ar' ? leftToRight(count) : undefined);
}
