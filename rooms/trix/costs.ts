import { LADDER_DEFAULTS } from '@/cards/trick/trix/ladder';
import { TRIX_DEFAULTS } from '@/cards/trick/trix/score';
import type { Locale } from '@/contracts/locales';
import type { TrixContract } from '@/contracts/table/trix';
import { signedNumber, withSign } from '@/packages/ui/numbers';
import { fill } from '@/packages/ui/text';

import { trixCopy } from './copy';
import { isolateSigned } from './signed-numbers';

const { kingPenalty, queenPenalty, diamondPenalty, trickPenalty } = TRIX_DEFAULTS;

export const CARD_COSTS = { king: kingPenalty, queen: queenPenalty, diamond: diamondPenalty };
/** The points for finishing the ladder first, second and so on. */
export const LADDER_POINTS = LADDER_DEFAULTS.finishScores;

/** Returns what each contract costs or brings, as a text of a few letters. */
export function costTexts(lang: Locale): Record<TrixContract, string> {
  const { costKing, costQueens, costDiamonds, costTricks, costLadder } = trixCopy[lang];
  return {
    king: fill(costKing, { n: signedNumber(kingPenalty) }),
    queens: fill(costQueens, { n: signedNumber(queenPenalty) }),
    diamonds: fill(costDiamonds, { n: signedNumber(diamondPenalty) }),
    tricks: fill(costTricks, { n: signedNumber(trickPenalty) }),
    ladder: fill(costLadder, { n: withSign(LADDER_POINTS[0]) }),
  };
}

/** Returns what each contract costs or brings, as a sentence. */
export function hintTexts(lang: Locale): Record<TrixContract, string> {
  const { kingHint, queensHint, diamondsHint, tricksHint, ladderHint } = trixCopy[lang];
  return {
    king: isolateSigned(kingHint),
    queens: isolateSigned(queensHint),
    diamonds: isolateSigned(diamondsHint),
    tricks: isolateSigned(tricksHint),
    ladder: ladderHint,
  };
}
