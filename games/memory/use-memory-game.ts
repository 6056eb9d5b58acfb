/*
 * Keeps the current game and its clock in React state and applies the rules to it. A miss starts a
 * timer that hides the two cards, and a second timer moves `now` while the game is being played.
 */
import { useEffect, useState } from 'react';

import { flip, hideMiss, memoryDone, type MemoryState } from './rules';

const MISS_MS = 900;

/**
 * Runs a game on its screen: turns two cards that do not match face down after a moment, and counts
 * the seconds.
 */
export function useMemoryGame() {
  const [game, setGame] = useState<MemoryState | null>(null);
  const [startedAt, setStartedAt] = useState(0);
  const [now, setNow] = useState(0);
  const done = game !== null && memoryDone(game);
  const playing = game !== null && !done;

  // The effect depends on this array, not on the game: a refused tap keeps the same array, so it
  // does not restart the 900 ms. A new deal brings a new array, which cancels the old timer.
  const open = game?.open;
  useEffect(() => {
    if (open?.length !== 2) return;
    const timer = setTimeout(() => setGame((latest) => latest && hideMiss(latest)), MISS_MS);
    return () => clearTimeout(timer);
  }, [open]);

  // `startedAt` is a dependency so that a new deal during play restarts the ticks.
  useEffect(() => {
    if (!playing) return;
    const timer = setInterval(() => setNow(Date.now()), 1000);
    return () => clearInterval(timer);
  }, [playing, startedAt]);

  // `now` stands still once the game is done, so `seconds` keeps its last value. The lower limit
  // of 0 covers a device clock that is set back.
  return {
    game,
    done,
    seconds: Math.max(0, Math.floor((now - startedAt) / 1000)),
    // Sets both times to the same moment, so the clock shows 0 at once.
    deal: (next: MemoryState) => {
      const time = Date.now();
      setGame(next);
      setStartedAt(time);
      setNow(time);
    },
    flip: (position: number) => setGame((latest) => latest && flip(latest, position)),
  };
}
