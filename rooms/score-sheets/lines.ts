import { displayBid, TARNEEB_TRICKS } from '@/cards/trick/tarneeb/score';
import type { Locale } from '@/contracts/locales';
import type { TarneebLogEntry } from '@/contracts/table/tarneeb';
import { fill } from '@/packages/ui/text';
import { countForm } from '@/words/plurals';
import { tarneebCopy } from '@/words/tarneeb';
import { PIPS, suitWords } from '@/words/trick-words';

import { recordCopy } from './copy';

/** Returns the sums of the two pairs: seats 0 and 2, and seats 1 and 3. */
export const pairOf = (values: readonly number[]): [number, number] => {
  const sum = (pair: number) => (values[pair] ?? 0) + (values[pair + 2] ?? 0) || 0;
  return [sum(0), sum(1)];
};

type Standing = { seat: number; score: number; place: number };

/** Returns the seats by their scores, the best first. Equal scores share a place. */
export const standings = (scores: readonly number[]): Standing[] =>
  scores
    .map((score, seat) => ({
      seat,
      score,
      place: 1 + scores.filter((other) => other > score).length,
    }))
    .sort((a, b) => a.place - b.place || a.seat - b.seat);

const DOT = ' · ';

/** Lets a long line break only between its parts. */
const wrapAtDots = (text: string): string =>
  text
    .split(DOT)
    .map((part) => part.replaceAll(' ', '\u00A0'))
    .join(DOT);

/**
 * Returns a bid as players call it: by the tricks above six, or by its own name for all thirteen.
 */
export const tarneebSaid = (bid: number, lang: Locale): string =>
  bid === TARNEEB_TRICKS ? tarneebCopy[lang].kabout : String(displayBid(bid));

export const tricksWord = (n: number, lang: Locale): string => {
  const words = tarneebCopy[lang];
  return n === 0 ? words.tricksNone : fill(words[`tricks${countForm(n)}`], { n });
};

export function tarneebBidLine(
  { bidder, bid, trump }: Pick<TarneebLogEntry, 'bidder' | 'bid' | 'trump'>,
  names: readonly string[],
  lang: Locale,
): string {
  const words = recordCopy[lang];
  if (bidder === null || bid === null) return words.allPass;
  const said = tarneebSaid(bid, lang);
  const parts = [
    fill(words.bid, { name: names[bidder] ?? '' }),
    bid === TARNEEB_TRICKS ? said : `${said} (${tricksWord(bid, lang)})`,
    trump && `${PIPS[trump]} ${suitWords[lang][trump]}`,
  ];
  return wrapAtDots(parts.filter(Boolean).join(DOT));
}

const OUTCOMES = ['made', 'missed', 'kabout', 'kaboutFailed', 'sweep', 'swept'] as const;

/** Says how a hand ended, from the point of view of the pair `us`. */
export function tarneebTitle(
  { bidder, kind, delta }: Pick<TarneebLogEntry, 'bidder' | 'kind' | 'delta'>,
  us: number,
  lang: Locale,
): string {
  if (bidder === null || kind === 'allPass') return tarneebCopy[lang].allPassed;
  const pair = bidder % 2;
  const outcome =
    OUTCOMES.find((known) => known === kind) ?? ((delta[pair] ?? 0) > 0 ? 'made' : 'missed');
  return recordCopy[lang][`${outcome}${pair === us ? 'Us' : 'Them'}`];
}

export const tarneebTricksLine = (
  { taken }: Pick<TarneebLogEntry, 'taken'>,
  us: number,
  lang: Locale,
): string | null =>
  taken &&
  wrapAtDots(fill(tarneebCopy[lang].takenLine, { us: taken[us] ?? 0, them: taken[1 - us] ?? 0 }));
