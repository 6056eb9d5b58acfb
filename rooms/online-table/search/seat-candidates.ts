import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import type { TableSummary } from '@/rooms/active-tables/table-summary';
import { hasNothingLeft, tableIsOver } from '@/rooms/ending/is-over';
import type { TableOpening } from '@/rooms/online-table/parts/opening';
import { isFinal } from '@/rooms/requests/room-error';
import type { AccountSeat } from '@/rooms/seat/account-seat';
import type { RoomSession } from '@/rooms/seat/room-session';

import { adoptable } from './adoptable';
import type { SeatCandidate } from './opening-seat';

/**
 * How many of the recent tables are read at most, all at once. Older ones are read when newer ones
 * have ended.
 */
const MOST_ASKED = 12;

type Opened = {
  /**
   * The code of the table to show; undefined when the screen was opened for a game and has no table
   * yet.
   */
  code?: string;
  game: RoomGame;
  /** The game chosen in the form. */
  chosen: RoomGame;
  gatheringCode?: string;
};

type Sources = {
  /**
   * Returns the seat used last. It has no `code` if the player asked for a new table and the
   * service has not answered yet.
   */
  last: () => Promise<RoomSession | null>;
  /** Returns the tables of the game where this device had a seat lately. */
  recent: () => Promise<{ code: string; done?: boolean }[]>;
  /**
   * The tables in the list of active tables, as they were seen last; also those from before the
   * sign-in.
   */
  remembered: readonly TableSummary[];
  seatAt: (code: string) => Promise<RoomSession | null>;
  /** Returns the seat that this device had at the table before the sign-in. */
  guestSeatAt: (code: string) => Promise<RoomSession | null>;
  /**
   * Returns the account's seat, or null if it has none; undefined if the player is not signed in,
   * or accounts can't hold seats.
   */
  accountSeatAt: (code: string) => Promise<AccountSeat | null | undefined>;
  glance: (seat: RoomSession, code: string) => Promise<RoomView>;
};

const tablesOf = (game: RoomGame, tables: readonly TableSummary[]): string[] =>
  tables.flatMap((table) => (table.game === game && !tableIsOver(table) ? table.code : []));

/**
 * Returns the code of the table where the player is probably expected, judged by the remembered
 * tables before any of them has been read.
 */
export function likelyTable(
  { initialCode, initialGame, gathering, solo }: TableOpening,
  tables: readonly TableSummary[],
): string | undefined {
  if (initialCode) return tables.find(({ code }) => code === initialCode)?.code;
  return gathering || solo ? undefined : tablesOf(initialGame, tables)[0];
}

const asError = (error: unknown): Error => (error instanceof Error ? error : new Error());

/** Reads the tables with which a screen may begin. Those that this device used last come first. */
export async function findCandidates(opened: Opened, sources: Sources): Promise<SeatCandidate[]> {
  const { code, game, chosen, gatheringCode } = opened;
  if (code) return [(await candidateOpened(code, sources)) ?? (await candidateAt(code, sources))];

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
  return [
    ...asked,
    ...(await Promise.all(Array.from(codes, (each) => candidateAt(each, sources)))),
  ];
}

/**
 * Returns the table if this phone has opened it without ever getting the answer, for example
 * because the player left the screen too early. Returns null if the request was for another table.
 */
async function candidateOpened(
  code: string,
  { last, seatAt, glance }: Sources,
): Promise<SeatCandidate | null> {
  if (await seatAt(code)) return null;
  const asked = await last();
  if (!asked || asked.code) return null;
  const table = await glance(asked, code).catch(asError);
  if (isFinal(table)) return null;
  return { seat: table instanceof Error ? null : asked, room: table };
}

async function candidateAt(code: string, sources: Sources): Promise<SeatCandidate> {
  const { seatAt, guestSeatAt, accountSeatAt, glance } = sources;
  // While a seat is being taken over, the service may not know its new secret yet.
  const look = (seat: RoomSession | null) =>
    seat && !seat.recovery ? glance(seat, code).catch(asError) : undefined;

  const seat = await seatAt(code);
  const [accountSeat, room] = await Promise.all([accountSeatAt(code).catch(asError), look(seat)]);
  if (accountSeat instanceof Error) return { seat, room: accountSeat };
  const own = { seat, accountSeat, room };
  // After a sign-in, a new seat that the service refused must not hide the seat that the player had
  // at this table before signing in.
  if (accountSeat !== null || (seat && !hasNothingLeft(room))) return own;
  const guestSeat = await guestSeatAt(code);
  const seen = await look(guestSeat);
  const isBetter = !seat || (guestSeat && !hasNothingLeft(seen));
  return isBetter ? { seat: guestSeat, isGuests: true, accountSeat, room: seen } : own;
}
