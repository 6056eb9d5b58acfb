import type { Locale } from '@/contracts/locales';
import { shownNames } from '@/packages/ui/names';
import { plainName, shownTeam } from '@/scorebook/engine/lines/roster';
import type { SheetOutcome } from '@/scorebook/engine/progress/outcome';
import { isScored } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

export function winnerLine(sheet: ScoreSheet, { winner }: SheetOutcome, lang: Locale): string {
  const copy = scoreCopy[lang];
  if (winner && 'team' in winner) {
    const { name, seats } = sheet.teams![winner.team];
    const team = shownTeam(sheet, winner.team, lang);
    // A team of one that has no name of its own is called like its player.
    return seats.length === 1 && !name
      ? fill(copy.winnerName, { name: team })
      : fill(copy.winnerTeam, { team });
  }
  if (winner?.seats.length !== 1) return copy.tie;
  return fill(copy.winnerName, { name: plainName(sheet, winner.seats[0]) });
}

/** The names of the players who share the first place; null without a tie, and in team games. */
export function tiedNames(
  sheet: ScoreSheet,
  { tie, winner }: SheetOutcome,
  lang: Locale,
): string | null {
  if (!tie || !winner || 'team' in winner) return null;
  return shownNames(
    winner.seats.map((seat) => plainName(sheet, seat)),
    lang,
  );
}

/** Why the game is over. */
export function endLine(sheet: ScoreSheet, { reason }: SheetOutcome, lang: Locale): string | null {
  const copy = scoreCopy[lang];
  if (reason === 'allContracts') return copy.allContracts;
  if (reason === 'early') {
    return fill(copy.endedEarly, { n: sheet.rounds.filter(isScored).length });
  }
  const target = 'target' in sheet.rules && sheet.rules.target;
  return target ? fill(copy.reachedTarget, { target }) : null;
}
