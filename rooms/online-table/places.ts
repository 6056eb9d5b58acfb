import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import type { TableSummary } from '@/rooms/active-tables/table-summary';
import type { AccountSeat } from '@/rooms/seat/account-seat';
import type { RoomSession } from '@/rooms/seat/room-session';

import { adoptable } from './adoptable';
import { hasNothingLeft, tableIsOver } from './endings';
import type { Place } from './first-seat';
import type { TableOpening } from './opening';

/** All are asked about at once. Older ones have their turn when these are over. */
const MOST_ASKED = 12;

type Opened = {
  /** The table that the screen is about; none where it was opened for a game. */
  code?: string;
  game: RoomGame;
  /** The game chosen in the form. */
  chosen: RoomGame;
  gatheringCode?: string;
};

type Sources = {
  /** A request for a new table that has no answer yet, or the seat used last. */
  last: () => Promise<RoomSession | null>;
  /** The tables of the game where this device sat lately. */
  recent: () => Promise<{ code: string; done?: boolean }[]>;
  /** As they were seen last, those from before the sign-in among them. */
  remembered: readonly TableSummary[];
  seatAt: (code: string) => Promise<RoomSession | null>;
  /** One from before the sign-in. */
  guestSeatAt: (code: string) => Promise<RoomSession | null>;
  /** Undefined where accounts hold no seats. */
  accountSeatAt: (code: string) => Promise<AccountSeat | null | undefined>;
  glance: (seat: RoomSession, code: string) => Promise<RoomView>;
};

const tablesOf = (game: RoomGame, tables: readonly TableSummary[]): string[] =>
  tables.flatMap((table) => (table.game === game && !tableIsOver(table) ? table.code : []));

/** Where the player is probably awaited, before anybody could be asked. */
export function likelyTable(
  { initialCode, initialGame, gathering, solo }: TableOpening,
  tables: readonly TableSummary[],
): string | undefined {
  if (initialCode) return tables.find(({ code }) => code === initialCode)?.code;
  return gathering || solo ? undefined : tablesOf(initialGame, tables)[0];
}

const asError = (error: unknown): Error => (error instanceof Error ? error : new Error());

/** Learns how things stand at the tables to which a screen may lead, the one used last first. */
export async function findPlaces(opened: Opened, sources: Sources): Promise<Place[]> {
  const { code, game, chosen, gatheringCode } = opened;
  if (code) return [await placeAt(code, sources)];

  const last = await sources.last();
  const isAsked = last && !last.code && adoptable(last, { initialGame: chosen, gatheringCode });
  const asked = isAsked ? [{ seat: last }] : [];
  if (gatheringCode) return asked;
  const { remembered } = sources;
  const recent = await sources.recent();
  const over = [...recent.filter(({ done }) => done), ...remembered.filter(tableIsOver)];
  const isOpen = (table: string) => !over.some((other) => other.code === table);
  const lately = recent.map((table) => table.code).filter(isOpen);
  const others = tablesOf(game, remembered).filter(isOpen);
  const codes = new Set([...lately.slice(0, MOST_ASKED), ...others]);
  return [...asked, ...(await Promise.all(Array.from(codes, (each) => placeAt(each, sources))))];
}

async function placeAt(code: string, sources: Sources): Promise<Place> {
  const { seatAt, guestSeatAt, accountSeatAt, glance } = sources;
  // The secret of a seat that is being taken over may not count yet.
  const look = (seat: RoomSession | null) =>
    seat && !seat.recovery ? glance(seat, code).catch(asError) : undefined;

  const seat = await seatAt(code);
  const [accountSeat, table] = await Promise.all([accountSeatAt(code).catch(asError), look(seat)]);
  if (accountSeat instanceof Error) return { seat, table: accountSeat };
  const own = { seat, accountSeat, table };
  // A new seat that was refused must not hide the one that the player has there as a guest.
  if (accountSeat !== null || (seat && !hasNothingLeft(table))) return own;
  const guestSeat = await guestSeatAt(code);
  const seen = await look(guestSeat);
  const isBetter = !seat || (guestSeat && !hasNothingLeft(seen));
  return isBetter ? { seat: guestSeat, isGuests: true, accountSeat, table: seen } : own;
}
