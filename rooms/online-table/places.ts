import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';

import type { AccountSeat } from '../account-seat';
import type { RoomSession } from '../room-session';
import { adoptable } from './adoptable';
import type { Place } from './first-seat';

type Opened = {
  /** The table that the screen is about; none where it was opened for a game. */
  code?: string;
  game: RoomGame;
  /** The game chosen in the form. */
  chosen: RoomGame;
  gatheringCode?: string;
};

type Sources = {
  /** The seat at that table or, without one, the seat used last. */
  last: RoomSession | null;
  /** Tables of the game where this device remembers a seat. */
  remembered: readonly string[];
  seatAt: (code: string) => Promise<RoomSession | null>;
  /** One from before the sign-in. */
  guestSeatAt: (code: string) => Promise<RoomSession | null>;
  /** Undefined where accounts hold no seats. */
  accountSeat: (code: string) => Promise<AccountSeat | null | undefined>;
  glance: (seat: RoomSession, code: string) => Promise<RoomView>;
};

const asError = (error: unknown): Error => (error instanceof Error ? error : new Error());

/** Learns how things stand at the tables to which a screen may lead, the one used last first. */
export async function findPlaces(opened: Opened, sources: Sources): Promise<Place[]> {
  const { code, game, chosen, gatheringCode } = opened;
  const { last, remembered, seatAt, guestSeatAt, accountSeat, glance } = sources;

  const placeOf = async (seat: RoomSession | null, at: string): Promise<Place> => {
    const [held, table] = await Promise.all([
      accountSeat(at).catch(asError),
      // The secret of a seat that is being taken over may not count yet.
      seat && !seat.recovery ? glance(seat, at).catch(asError) : undefined,
    ]);
    if (held instanceof Error) return { seat, table: held };
    const legacySeat = !seat && held === null ? await guestSeatAt(at) : null;
    return { seat, accountSeat: held, legacySeat, table };
  };

  if (code) return [await placeOf(last, code)];
  const isAsked = last && !last.code && adoptable(last, { initialGame: chosen, gatheringCode });
  const asked = isAsked ? [{ seat: last }] : [];
  if (gatheringCode) return asked;
  const others = remembered.filter((other) => other !== last?.code);
  const seats = [last, ...(await Promise.all(others.map(seatAt)))];
  const places = seats.map((seat) => seat?.game === game && seat.code && placeOf(seat, seat.code));
  return [...asked, ...(await Promise.all(places)).filter((place) => !!place)];
}
