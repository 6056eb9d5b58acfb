import { intlTag, type Locale } from '@/contracts/locales';
import type { GameResult } from '@/contracts/results';
import { catalogEntry } from '@/games/library/catalog';
import type { IconName } from '@/packages/ui/pictures';
import { takesArabicPlural } from '@/packages/ui/plurals';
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

const rounds: Record<Exclude<Locale, 'ar'>, [one: string, many: string]> = {
  en: ['round', 'rounds'],
  nl: ['ronde', 'rondes'],
  de: ['Runde', 'Runden'],
  fr: ['manche', 'manches'],
};

export function roundsCount(count: number, lang: Locale): string {
  const whole = Math.max(0, Math.round(count));
  if (lang !== 'ar') return `${whole} ${rounds[lang][whole === 1 ? 0 : 1]}`;
  if (whole === 1) return 'جولة وحدة';
  if (whole === 2) return 'جولتين';
  return `${whole} ${takesArabicPlural(whole) ? 'جولات' : 'جولة'}`;
}

export function playersCount(count: number, lang: Locale): string {
  const { player, players } = historyCopy[lang];
  return `${count} ${count === 1 ? player : players}`;
}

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
