import { useCallback, useState } from 'react';

import type { TableSide } from '@/table/geometry';

import { CARD_COLLECT_MS, CARD_ENTER_MS, type TrickCard, watchTrick } from './trick-motion';

/**
 * A trick that has just been won; `delay` is how long its cards need until they have almost reached
 * the winner.
 */
export type TrickWin = { key: string; place: TableSide; delay: number };

/** A won trick, and when its cards fly to the winner. */
export type TakenTrick = { cards: readonly TrickCard[]; startsAt: number };

/** How long the cards fly until they have almost reached the winner. */
const ARRIVAL_MS = Math.round(CARD_COLLECT_MS * 0.7);

const takeAfter = (cards: readonly TrickCard[], delay: number): TakenTrick => ({
  cards,
  startsAt: Date.now() + delay,
});
const isOnFelt = ({ startsAt }: TakenTrick) => Date.now() < startsAt + CARD_COLLECT_MS;
const isWaiting = ({ startsAt }: TakenTrick) => Date.now() < startsAt;

/** Returns what moves on the felt now, and the last won trick until its effect has ended. */
export function useTrick(
  scope: string,
  cards: readonly TrickCard[],
  { quiet, stays }: { quiet: boolean; stays: number },
) {
  const [trick, setTrick] = useState(() => watchTrick(null, scope, cards));
  const [taken, setTaken] = useState<TakenTrick | null>(null);
  const [win, setWin] = useState<TrickWin | null>(null);

  const now = watchTrick(trick, scope, cards);
  if (now !== trick) {
    setTrick(now);
    const winner = cards.find(({ won }) => won);
    const delay = stays + (now.enteringId === null ? 0 : CARD_ENTER_MS);
    // The winner may lead the next trick before the cards of this one have left the felt.
    const leaving = now.enteringId !== null && cards.length === 1 && taken && isOnFelt(taken);
    if (now.collect) setTaken(takeAfter(cards, delay));
    else if (!leaving) setTaken(null);
    else if (isWaiting(taken)) {
      setTaken(takeAfter(taken.cards, 0));
      setWin((last) => last && { ...last, delay: ARRIVAL_MS });
    }

    if (now.collect && winner && !quiet) {
      setWin({
        key: `${scope}:${now.moment.ids.join()}`,
        place: winner.place,
        delay: delay + ARRIVAL_MS,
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
  return { enteringId: now.enteringId, taken, win, endWin };
}
