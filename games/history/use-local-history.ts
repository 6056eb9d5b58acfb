import { useEffect, useEffectEvent } from 'react';

import type { LocalXpGame } from '@/contracts/progression';
import type { GameResult } from '@/contracts/results';
import type { XpAward } from '@/progression/local-xp/queue';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';

import { keepLocalGame } from './keep-local-game';

/**
 * For a game that is not saved while it runs: adds it to the history when it finishes, and returns
 * the XP it earned. `players` and `scores` are called only then, and return their lists in seat
 * order.
 */
export function useLocalHistory(
  game: LocalXpGame & GameResult['game'],
  finished: boolean,
  players: () => { name: string; face: number }[],
  scores: () => readonly number[],
): XpAward | null {
  const keep = useEffectEvent(() => void keepLocalGame(game, players(), scores()));
  useEffect(() => {
    if (finished) keep();
  }, [finished]);
  return useLocalXp(game, finished);
}
