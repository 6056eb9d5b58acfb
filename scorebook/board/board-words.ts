import type { Locale } from '@/contracts/locales';
import { fill } from '@/scorebook/copy/fill';
import { scoreCopy } from '@/scorebook/copy/score-copy';
import { recordLabel as recordKey } from '@/scorebook/engine/board/record-label';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/** The game, and whether pairs play it. */
export function modeLine({ game, mode }: ScoreSheet, lang: Locale): string {
  const copy = scoreCopy[lang];
  return fill(copy.modePill, { game: copy.games[game], mode: copy[mode] });
}

/** What the button says that opens the entry of a round. */
export function recordLabel(sheet: ScoreSheet, lang: Locale): string {
  const copy = scoreCopy[lang];
  const label = recordKey(sheet);
  return label.key === 'record' ? fill(copy.record, { n: label.n }) : copy[label.key];
}
