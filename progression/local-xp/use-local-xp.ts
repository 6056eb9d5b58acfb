import { useEffect, useState } from 'react';

import type { LocalXpGame } from '@/contracts/progression';
import { useObservable } from '@/platform/observable';

import { FinishedGame, type GameOwn } from './finished-game';
import { localXp } from './local-xp';
import type { XpAward } from './queue';

/**
 * Reports the game of a screen once it has finished, and returns the XP that it has earned.
 * `finished` is null while a saved game is still being loaded.
 */
export function useLocalXp(
  game: LocalXpGame,
  finished: boolean | null,
  { startedAt, gameId }: GameOwn = {},
): XpAward | null {
  const [follower] = useState(() => new FinishedGame({ reporter: localXp, now: Date.now }));
  useEffect(
    () => follower.follow(game, finished, { startedAt, gameId }),
    [follower, game, finished, startedAt, gameId],
  );
  return useObservable(follower).award;
}
