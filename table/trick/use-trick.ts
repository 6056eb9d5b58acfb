import { useCallback, useState } from 'react';

import type { TableSide } from '@/table/geometry';

import { CARD_COLLECT_MS, CARD_ENTER_MS, type TrickCard, watchTrick } from './trick-motion';

/**
 * A trick that has just been won; `delay` is how long its cards need until they have almost reached
 * the winner.
 */
export type TrickWin = { key: string; place: TableSide; delay: number };

/** Returns what moves on the felt now, and the last won trick until its effect has ended. */
export function useTrick(
  scope: string,
  cards: readonly TrickCard[],
  { quiet, stays }: { quiet: boolean; stays: number },
) {
  const [trick, setTrick] = useState(() => watchTrick(null, scope, cards));
  const [win, setWin] = useState<TrickWin | null>(null);

  const now = watchTrick(trick, scope, cards);
  const collectDelay = stays + (now.enteringId === null ? 0 : CARD_ENTER_MS);
  if (now !== trick) {
    setTrick(now);
    const winner = cards.find(({ won }) => won);
    if (now.collect && winner && !quiet) {
      setWin({
        key: `${scope}:${now.moment.ids.join()}`,
        place: winner.place,
        delay: collectDelay + Math.round(CARD_COLLECT_MS * 0.7),
      });
    } else if (cards.length === 0) {
      // The felt may have been cleared for a result that stands where the winner sat: the effect
      // must not play over it.
      setWin(null);
    }
  }
  const endWin = useCallback(
    (key: string) => setWin((last) => (last?.key === key ? null : last)),
    [],
  );
  return { ...now, collectDelay, win, endWin };
}
