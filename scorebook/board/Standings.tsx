import type { Locale } from '@/contracts/locales';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { PlayerTiles } from './PlayerTiles';
import { TeamTiles } from './TeamTiles';

/** The current totals, large enough to be read from across the table. */
export function Standings({ lang, sheet }: { lang: Locale; sheet: ScoreSheet }) {
  return sheet.teams ? (
    <TeamTiles lang={lang} sheet={sheet} teams={sheet.teams} />
  ) : (
    <PlayerTiles lang={lang} sheet={sheet} />
  );
}
