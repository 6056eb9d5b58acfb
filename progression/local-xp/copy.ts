/*
 * Chooses the words for an award in the player's language: a signed amount with a whole sentence
 * as its label, or the notice about the daily limit for both.
 */
import type { Locale } from '@/contracts/locales';
import { formatNumber, withSign } from '@/packages/ui/numbers';
import { countPoints } from '@/packages/ui/points';
import { fillPlain, isRtl } from '@/packages/ui/text';
import { isolate } from '@/progression/isolate';

import type { XpAward } from './queue';

/**
 * Arabic uses {points}, the number with its noun, because the noun changes with the count: 12 نقطة
 * but 5 نقاط. The other languages need only {n}.
 */
const words: Record<Locale, { said: string; capped: string }> = {
  ar: { said: 'كسبت {points} XP', capped: 'وصلت حدّ اليوم من النقاط' },
  en: { said: 'You earned {n} XP', capped: "Today's XP limit reached" },
  nl: { said: 'Je hebt {n} XP verdiend', capped: 'Daglimiet voor XP bereikt' },
  de: { said: 'Du hast {n} XP verdient', capped: 'Tageslimit für XP erreicht' },
  fr: { said: 'Tu as gagné {n} XP', capped: 'Limite d’XP du jour atteinte' },
};

/** Returns the text that is shown, and the label that a screen reader speaks instead. */
export function xpEarnedWords(lang: Locale, { amount, capped }: XpAward) {
  const { said, capped: limit } = words[lang];
  // `capped` wins over the amount: 40 XP with the limit reached gives only the notice.
  if (capped || amount <= 0) return { text: limit, label: limit };
  const n = formatNumber(lang, amount);
  return {
    text: isolate(`${withSign(amount, n)} XP`, isRtl(lang)),
    label: fillPlain(said, { n, points: countPoints(lang, amount) }),
  };
}
