import type { Locale } from '@/contracts/locales';
import { recordLabel } from '@/scorebook/engine/board/record-label';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

/** Names the game, and says whether it is played in teams. */
export function modeLine({ game, mode }: ScoreSheet, lang: Locale): string {
  const copy = scoreCopy[lang];
  return fill(copy.modePill, { game: copy.games[game], mode: copy[mode] });
}

/** The label of the button that opens the entry of a round. */
export function entryLabel(sheet: ScoreSheet, lang: Locale): string {
  const copy = scoreCopy[lang];
  const label = recordLabel(sheet);
  return label.key === 'record' ? fill(copy.record, { n: label.n }) : copy[label.key];
}
