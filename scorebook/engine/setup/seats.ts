import type { SheetSetupState } from './setup';

type Seating = Pick<SheetSetupState, 'players' | 'mode' | 'teams' | 'seats'>;

/** Whether a list holds every one of `all` exactly once. */
export const isOrderOf = <T>(list: readonly T[], all: readonly T[]): boolean =>
  list.length === all.length && all.every((one) => list.includes(one));

/**
 * The player ids by seat. In a team game, the members of the two teams alternate, unless the
 * players have chosen other seats.
 */
export function resolveSeats({ players, mode, teams, seats }: Seating): string[] {
  const ids = players.map(({ id }) => id);
  if (seats && isOrderOf(seats, ids)) return seats;
  if (mode !== 'teams') return ids;
  const [first, second] = teams;
  const inTurn = ids.flatMap((_, index) => [
    ...first.slice(index, index + 1),
    ...second.slice(index, index + 1),
  ]);
  return [...inTurn, ...ids.filter((id) => !inTurn.includes(id))];
}

/** The seat of the player who starts, or the first seat until one is chosen. No screen uses it. */
export const startSeat = (setup: SheetSetupState): number =>
  Math.max(0, setup.startId === null ? 0 : resolveSeats(setup).indexOf(setup.startId));
