import type { CardPlayer } from '@/cards/kernel';

/**
 * Returns the seat that starts the next game: the first one after the previous starter whose player
 * has not left.
 */
export function nextStarter(players: readonly CardPlayer[], previousStarter: number): number {
  const count = players.length;
  const seats = players.map((_, turn) => (previousStarter + turn + 1) % count);
  const stays = (seat: number) =>
    players.some((player) => player.seat === seat && player.status !== 'left');
  return seats.find(stays) ?? previousStarter;
}
