import type { Locale } from '@/contracts/locales';
import { plainName } from '@/scorebook/engine/lines/roster';
import { nextUp } from '@/scorebook/engine/progress/turn';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

/**
 * Says which round is entered. For a new round, also names its king or dealer, if the game has one.
 */
export function roundTitle(
  sheet: ScoreSheet,
  editing: number | null,
  lang: Locale,
): { title: string; line: string } {
  const copy = scoreCopy[lang];
  if (editing !== null) return { title: fill(copy.editing, { n: editing }), line: '' };

  const turn = nextUp(sheet);
  if (turn.kind === 'trix') {
    return {
      title: fill(copy.kingdomOf, { name: plainName(sheet, turn.king) }),
      line: fill(copy.contractOf, { n: turn.contractNo }),
    };
  }
  const title = fill(copy.roundN, { n: turn.roundNo });
  return { title, line: turn.kind === 'deal' ? dealerLine(sheet, turn, lang) : '' };
}

/** Who deals and, except in baloot, who bids first. */
export function dealerLine(
  sheet: ScoreSheet,
  { dealer, firstBidder }: { dealer: number; firstBidder: number },
  lang: Locale,
): string {
  const copy = scoreCopy[lang];
  return fill(sheet.game === 'baloot' ? copy.dealerOnly : copy.dealerLine, {
    dealer: plainName(sheet, dealer),
    first: plainName(sheet, firstBidder),
  });
}
