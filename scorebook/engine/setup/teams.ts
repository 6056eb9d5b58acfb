import type { SheetGame } from '@/contracts/results';
import type { RandomSource } from '@/random/random-source';
import { shuffled } from '@/random/shuffled';
import { fourSeats } from '@/scorebook/engine/games';

import { isOrderOf } from './seats';
import type { SheetSetupState } from './setup';

export const teamLimit = (game: SheetGame): number => (fourSeats(game) ? 2 : 4);

/** Whether every player is in a team, and both teams have a size that the game allows. */
export function teamsFit(game: SheetGame, { players, teams }: SheetSetupState): boolean {
  const ids = players.map(({ id }) => id);
  const least = fourSeats(game) ? 2 : 1;
  const sizesFit = teams.every(({ length }) => length >= least && length <= teamLimit(game));
  return sizesFit && isOrderOf(teams.flat(), ids);
}

/** The numbers below `count` in a random order. */
export const shuffledOrder = (count: number, random?: RandomSource): number[] =>
  shuffled([...Array(Math.max(0, count)).keys()], random);
