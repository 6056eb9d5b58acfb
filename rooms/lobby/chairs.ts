import type { ReservedChair } from '@/contracts/table/chairs';
import { SEATS } from '@/contracts/table/seat';
import type { RoomView } from '@/contracts/table/view';
import { type SeatRole, seatRole } from '@/rooms/intro/seats';
import { isHost } from '@/rooms/room-view/is-host';
import { placeOf, type TableSide } from '@/table/geometry';

import { type ChairPick, standingPick } from './chair-swap';

/** The seat that is drawn at the bottom for as long as the lobby of this table is open. */
export type LobbyAnchor = { code: string; seat: number };

export type LobbyChair = {
  seat: number;
  /**
   * The side of the table where the chair is drawn. `from` is the side as seen from the player's
   * own chair.
   */
  place: TableSide;
  from: TableSide;
  id: string | null;
  /** "held" is a free chair that is reserved for a guest who has not come yet. */
  kind: 'me' | 'person' | 'bot' | 'held' | 'empty';
  name: string;
  avatarId: number | null;
  role: SeatRole;
  /** The role to write at the chair; null for none. */
  tag: SeatRole | null;
  host: boolean;
  /** Whether this player has the first kingdom of trix, or deals first in another game. */
  first: boolean;
  picked: boolean;
  tap: 'menu' | 'pick' | 'move' | 'unpick' | null;
  removable: boolean;
};

export const pairedTable = ({ game, partners }: Pick<RoomView, 'game' | 'partners'>): boolean =>
  game === 'tarneeb' || partners === true;

/** Returns the id of the player on each of the four chairs; null for a free chair. */
export const chairIds = ({ seating, players }: RoomView): (string | null)[] =>
  SEATS.map((seat) => (seating ? seating.seats[seat] : players[seat]?.id) ?? null);

/** Returns the guest for whom a free chair is reserved, if there is one. */
export function reservedChair(room: RoomView, seat: number): ReservedChair | undefined {
  if (chairIds(room)[seat] !== null) return undefined;
  return room.seating?.reserved?.find((chair) => chair.seat === seat);
}

export const heldNames = (room: RoomView): string[] =>
  SEATS.flatMap((seat) => reservedChair(room, seat)?.name ?? []);

/**
 * Returns the seat that has the first kingdom or deals first. −1 means none yet: in trix, the 7 of
 * hearts then decides.
 */
export function firstSeat(room: RoomView): number {
  const ids = chairIds(room);
  const first = room.seating?.first ?? (room.game === 'trix' ? null : ids[0]);
  return first === null ? -1 : ids.indexOf(first);
}

export function lobbyAnchor(current: LobbyAnchor | null, room: RoomView): LobbyAnchor | null {
  if (current?.code === room.code) return current;
  const seat = chairIds(room).indexOf(room.selfId);
  return seat < 0 ? null : { code: room.code, seat };
}

type ChairState = { pick: ChairPick | null; canRemove: boolean; anchor: LobbyAnchor | null };

/** The four chairs as this viewer sees them, in the order of the seats. */
export function lobbyChairs(room: RoomView, state: ChairState): LobbyChair[] {
  const ids = chairIds(room);
  const sits = ids.includes(room.selfId);
  const ownSeat = sits ? ids.indexOf(room.selfId) : 0;
  const anchorSeat = state.anchor?.code === room.code ? state.anchor.seat : ownSeat;
  const pick = standingPick(state.pick, room.revision);
  const first = firstSeat(room);
  const paired = pairedTable(room);
  const host = isHost(room);

  return ids.map((id, seat) => {
    const reserved = reservedChair(room, seat);
    const person = reserved ?? room.players.find((player) => player.id === id);
    const kind = reserved ? 'held' : kindOf(room, id);
    const place = placeOf(seat, anchorSeat);
    const role = seatRole(seat, ownSeat, paired);
    const picked = pick?.seat === seat;
    const tap = (): LobbyChair['tap'] => {
      if (!room.seating) return null;
      if (reserved) return host && !pick ? 'menu' : null;
      if (!host) return id === null && sits ? 'menu' : null;
      if (pick) return picked ? 'unpick' : 'move';
      return id === null ? 'menu' : 'pick';
    };
    return {
      seat,
      place,
      from: placeOf(seat, ownSeat),
      id,
      kind,
      name: person?.name ?? '',
      avatarId: person?.avatarId ?? null,
      role,
      tag: role === 'me' ? ownTag(kind, place) : paired ? role : null,
      host: id !== null && id === room.hostId,
      first: id !== null && seat === first,
      picked,
      tap: tap(),
      removable: host && room.seating !== undefined && state.canRemove && kind === 'bot',
    };
  });
}

function kindOf({ selfId, bots }: RoomView, id: string | null) {
  if (id === null) return 'empty';
  if (id === selfId) return 'me';
  return bots?.some((bot) => bot.id === id) ? 'bot' : 'person';
}

/** Players expect their own chair at the bottom, so it is marked only where it stands elsewhere. */
const ownTag = (kind: LobbyChair['kind'], place: TableSide) =>
  kind === 'me' && place !== 'bottom' ? 'me' : null;
