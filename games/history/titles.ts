import { intlTag, type Locale } from '@/contracts/locales';
import type { GameResult } from '@/contracts/results';
import { catalogEntry } from '@/games/library/catalog';
import type { IconName } from '@/packages/ui/pictures';
import { counted, type CountedText } from '@/words/plurals';
import { scoreCopy } from '@/words/score/score-copy';

import { historyCopy } from './copy';

/**
 * Returns the title of the game; for a score sheet, also which game it was for and how that was
 * played.
 */
export function resultTitle({ game, table }: GameResult, lang: Locale): string {
  const words = scoreCopy[lang];
  const title = catalogEntry(game)?.titles[lang] ?? historyCopy[lang].game;
  if (game !== 'scoreboard' || !table) return title;
  return [title, words.games[table.game], words[table.mode]].filter(Boolean).join(' · ');
}

export const resultIcon = ({ game }: GameResult): IconName =>
  catalogEntry(game)?.icon ?? 'ui-trophy';

const rounds: Record<Locale, CountedText> = {
  ar: counted('ar', 'جولة وحدة', 'جولتين', '{n} جولات', '{n} جولة'),
  en: counted('en', '{n} round', '{n} rounds'),
  nl: counted('nl', '{n} ronde', '{n} rondes'),
  de: counted('de', '{n} Runde', '{n} Runden'),
  fr: counted('fr', '{n} manche', '{n} manches'),
};

export const roundsCount = (count: number, lang: Locale): string =>
  rounds[lang](Math.max(0, Math.round(count)));

/** Formats the day on which a game ended, in this phone's time zone; `withTime` adds the time. */
export function finishDate(finishedAt: string, lang: Locale, withTime = false): string {
  try {
    const style = withTime ? { dateStyle: 'medium', timeStyle: 'short' } : { dateStyle: 'medium' };
    return new Intl.DateTimeFormat(intlTag(lang), style as Intl.DateTimeFormatOptions).format(
      new Date(finishedAt),
    );
  } catch {
    return finishedAt.slice(0, 10);
  }
}
