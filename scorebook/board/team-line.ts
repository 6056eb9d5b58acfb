import type { Locale } from '@/contracts/locales';
import { signedNumber } from '@/packages/ui/numbers';
import { teamLowest } from '@/scorebook/engine/board/team-lowest';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import { plainName } from '@/scorebook/engine/lines/roster';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

/**
 * The team total that the game is played to; null if there is none. Forty-one is won by a player's
 * own total.
 */
function teamTarget(rules: SheetRules): number | null {
  const hasTarget = rules.game === 'tarneeb' || rules.game === 'baloot' || rules.game === 'other';
  return hasTarget ? rules.target : null;
}

type TeamStanding = { team: 0 | 1; totals: [number, number]; isLevel: boolean; leads: boolean };

/**
 * Says how a team stands, such as its distance to the target or its lead; empty if there is nothing
 * to say.
 */
export function teamLine(
  sheet: ScoreSheet,
  { team, totals, isLevel, leads }: TeamStanding,
  lang: Locale,
): string {
  const copy = scoreCopy[lang];
  const total = totals[team];
  const target = teamTarget(sheet.rules);
  if (target !== null) {
    return total >= target
      ? fill(copy.over, { target })
      : fill(copy.toGo, { n: target - total, target });
  }
  const lowest = teamLowest(sheet)?.[team];
  if (lowest) {
    const name = plainName(sheet, lowest.seat);
    return fill(copy.lowestScore, { name, score: signedNumber(lowest.score) });
  }
  if (sheet.game !== 'trix') return '';
  if (isLevel) return copy.level;
  return leads ? fill(copy.ahead, { n: Math.abs(totals[0] - totals[1]) }) : '';
}
