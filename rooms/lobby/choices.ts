import type { TableSpeed } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';
import { colorLobbyReady } from '@/rooms/colors/settings';
import { isHost } from '@/rooms/room-view/is-host';

import { chairIds, firstSeat, reservedChair } from './chairs';

export type ChairChoice = 'invite' | 'bot' | 'release' | 'sit';

type Allowed = { botsAllowed: boolean; canShare: boolean };

/** Returns what the player can do with a free chair. */
export function chairChoices(
  room: RoomView,
  seat: number,
  { botsAllowed, canShare }: Allowed,
): ChairChoice[] {
  const ids = chairIds(room);
  if (!room.seating || ids[seat] !== null) return [];
  const host = isHost(room);
  const bot = host && botsAllowed && room.lobby?.bots === true;
  if (reservedChair(room, seat)) {
    if (!host || !room.lobby?.reserve) return [];
    return bot ? ['bot', 'release'] : ['release'];
  }
  const choices: [ChairChoice, boolean][] = [
    ['invite', canShare],
    ['bot', bot],
    ['sit', ids.includes(room.selfId)],
  ];
  return choices.flatMap(([choice, offered]) => (offered ? choice : []));
}

/**
 * Returns how many free chairs the host can fill with computer players in one go; null where that
 * is not offered.
 */
function fillPlan({ lobby, seating }: RoomView): { empty: number } | null {
  const empty = seating?.seats.filter((id) => id === null).length ?? 0;
  return lobby?.fill && empty > 0 ? { empty } : null;
}

export type LobbyPrimary =
  | { kind: 'fill'; empty: number }
  /**
   * `missing` is how many more players the game needs. `fill` is how many free chairs computer
   * players could still take.
   */
  | { kind: 'start'; missing: number; fill?: number }
  /**
   * `fills` says whether computer players will probably take the free chairs, because one already
   * sits at the table.
   */
  | { kind: 'wait'; host: string; empty: number; fills: boolean };

/**
 * Returns what the large button under the chairs does, or that this player has to wait for the
 * host.
 */
export function lobbyPrimary(
  room: RoomView,
  { botsAllowed }: { botsAllowed: boolean },
): LobbyPrimary {
  const ids = chairIds(room);
  const plan = botsAllowed ? fillPlan(room) : null;
  if (!isHost(room)) {
    return {
      kind: 'wait',
      host: nameOf(room, room.hostId),
      empty: ids.filter((id) => id === null).length,
      fills: plan !== null && (room.bots ?? []).some(({ id }) => ids.includes(id)),
    };
  }
  if (room.game === 'color-cards') {
    const { ready, missing } = colorLobbyReady(ids, room.partners === true);
    if (ready) return { kind: 'start', missing: 0, ...(plan && { fill: plan.empty }) };
    return plan ? { kind: 'fill', ...plan } : { kind: 'start', missing };
  }
  if (plan) return { kind: 'fill', ...plan };
  return { kind: 'start', missing: Math.max(0, 4 - room.players.length) };
}

/**
 * Whether the host's next step is to invite friends, not to start the game: it needs more players,
 * or the host is still alone and there is a free chair.
 */
export function invitesFirst(room: RoomView, primary: LobbyPrimary): boolean {
  if (primary.kind === 'wait') return false;
  if (primary.kind === 'start' && primary.missing > 0) return true;
  const isPerson = (id: string) => !room.bots?.some((bot) => bot.id === id);
  const people = room.players.filter(({ id }) => isPerson(id)).length;
  return people < 2 && chairIds(room).includes(null);
}

export const primaryEnabled = (primary: LobbyPrimary, busy: boolean): boolean =>
  !busy && (primary.kind === 'fill' || (primary.kind === 'start' && primary.missing === 0));

export type LobbySettings = {
  editable: boolean;
  /** Null where the table offers no choice of speed. */
  speed: TableSpeed | null;
  /**
   * "seven" stands for the player who is dealt the 7 of hearts. Null while a game other than trix
   * has no first player.
   */
  first: { kind: 'player'; id: string; name: string } | { kind: 'seven' } | null;
  firstChoices: { id: string; seat: number; name: string }[];
  sevenChoice: boolean;
  canShuffle: boolean;
};

export function lobbySettings(room: RoomView): LobbySettings {
  const editable = isHost(room) && room.seating !== undefined;
  const sevenChoice = room.game === 'trix';
  const firstChoices = chairIds(room).flatMap((id, seat) =>
    id === null ? [] : { id, seat, name: nameOf(room, id) },
  );
  const leader = firstChoices.find(({ seat }) => seat === firstSeat(room));
  return {
    editable,
    speed: room.lobby?.speed ? (room.tableSpeed ?? 'normal') : null,
    first: leader
      ? { kind: 'player', id: leader.id, name: leader.name }
      : sevenChoice
        ? { kind: 'seven' }
        : null,
    firstChoices,
    sevenChoice,
    canShuffle: editable && firstChoices.length >= 2,
  };
}

const nameOf = ({ players }: RoomView, id: string): string =>
  players.find((player) => player.id === id)?.name ?? '';
