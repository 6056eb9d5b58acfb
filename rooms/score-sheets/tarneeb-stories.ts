import { TARNEEB_TRICKS } from '@/cards/trick/tarneeb/score';
import type { Locale } from '@/contracts/locales';
import { SEATS } from '@/contracts/table/seat';
import type { TarneebLogEntry } from '@/contracts/table/tarneeb';
import { fillPlain } from '@/packages/ui/text';

import { pairOf } from './lines';
import { resultLinesCopy } from './stories-copy';
import {
  addsUp,
  countFact,
  countKind,
  phraseAt,
  pointsFact,
  type ResultLine,
  type StoryKind,
} from './story';

/**
 * Up to this hand, phrases fit what happened. Up to `GENERAL_HANDS` they are general ones, and
 * later they name the hand's number.
 */
const OWN_HANDS = 4;
const GENERAL_HANDS = 28;

function handPhrase(hand: number, seat: number, kind: StoryKind, lang: Locale): string {
  const { lines, handResult } = resultLinesCopy[lang];
  if (hand <= OWN_HANDS) return phraseAt(lines[kind], hand - 1 + seat);
  if (hand <= GENERAL_HANDS) return phraseAt(lines.generic, hand - 1 - OWN_HANDS + seat);
  return fillPlain(phraseAt(handResult, hand + seat), { n: hand });
}

/** Returns the tricks of each seat; null unless they add up to what the pairs took in this hand. */
function tricksOf({ kind, taken }: TarneebLogEntry, tricks: readonly number[] | undefined) {
  if (kind === 'allPass' || !taken || !addsUp(tricks, TARNEEB_TRICKS)) return null;
  return pairOf(tricks).every((sum, pair) => sum === taken[pair]) ? tricks : null;
}

/** Returns the stories of the last hand. `taken` holds how many tricks each seat took in it. */
export function tarneebHandLines(
  log: readonly TarneebLogEntry[],
  taken: readonly number[] | undefined,
  lang: Locale,
): ResultLine[] {
  const last = log.at(-1);
  if (!last) return [];
  const words = resultLinesCopy[lang];
  const tricks = tricksOf(last, taken);
  return SEATS.map((seat) => {
    const fact =
      last.bidder === seat && last.bid !== null
        ? countFact(lang, 'bid', words.bidTricks, last.bid)
        : tricks
          ? countFact(lang, countKind(tricks, seat), words.tricks, tricks[seat])
          : pointsFact(lang, words.pairPoints, last.delta[seat % 2] ?? 0);
    return { seat, ...fact, text: handPhrase(last.hand, seat, fact.kind, lang) };
  });
}

export function tarneebGameLines(
  log: readonly TarneebLogEntry[],
  scores: readonly number[],
  lang: Locale,
): ResultLine[] {
  if (scores.length !== 2) return [];
  const words = resultLinesCopy[lang];
  const whole = log.length > 0 && log.every(({ hand }, index) => hand === index + 1);
  const bids = SEATS.map((seat) => log.filter(({ bidder }) => bidder === seat).length);
  return SEATS.map((seat) => {
    const kind = countKind(bids, seat);
    return whole
      ? {
          seat,
          ...countFact(lang, kind, words.bids, bids[seat]),
          text: words.gameResult[kind][seat],
        }
      : {
          seat,
          ...pointsFact(lang, words.pairPoints, scores[seat % 2]),
          text: words.gameResult.generic[seat],
        };
  });
}
