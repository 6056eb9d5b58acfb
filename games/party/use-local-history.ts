import { useEffect, useEffectEvent } from 'react';

import type { LocalXpGame } from '@/contracts/progression';
import type { GameResult } from '@/contracts/results';
import { keepLocalGame } from '@/games/history/keep-local-game';
import type { XpAward } from '@/progression/local-xp/queue';
import { useLocalXp } from '@/progression/local-xp/use-local-xp';

/**
 * For a game that lives only on its screen: keeps it in the history when it finishes, reports it for
 * XP and gives what it earned. `players` and `scores` are asked at the end, in seat order.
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
