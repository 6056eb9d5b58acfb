/**
 * The chair that the host tapped first, to swap it with another. It counts only until the table
 * changes.
 */
export type ChairPick = { seat: number; revision: number };

type SeatMove = { playerId: string; seat: number };

export const standingPick = (pick: ChairPick | null, revision: number): ChairPick | null =>
  pick?.revision === revision ? pick : null;

type Tapped = {
  pick: ChairPick | null;
  revision: number;
  seats: readonly (string | null)[];
  host: boolean;
  self: string;
};

/** Returns which chair is picked after a tap, and the player that the tap moves, if any. */
export function lobbyTap(
  { pick: last, revision, seats, host, self }: Tapped,
  seat: number,
): { pick: ChairPick | null; move: SeatMove | null } {
  const occupant = seats[seat];
  if (!host) {
    const free = occupant === null && seats.includes(self);
    return { pick: null, move: free ? { playerId: self, seat } : null };
  }
  const pick = standingPick(last, revision);
  if (!pick) return { pick: { seat, revision }, move: null };
  if (pick.seat === seat) return { pick: null, move: null };

  const picked = seats[pick.seat];
  if (picked !== null) return { pick: null, move: { playerId: picked, seat } };
  return { pick: null, move: occupant === null ? null : { playerId: occupant, seat: pick.seat } };
}
