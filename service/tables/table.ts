import type { Locale } from '@/contracts/locales';
import type { ReservedChair } from '@/contracts/table/chairs';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomPlayer } from '@/contracts/table/identity';
import type { TableSpeed } from '@/contracts/table/speeds';
import type { TableThemeId } from '@/contracts/table/themes';

import type { Choice, GameView, TableOptions } from './game';

/** What opens a seat: the hash of its secret and, once claimed, the account that it belongs to. */
export type Key = {
  playerId: string;
  hash: string;
  account: number | null;
  /** The account that opened the table: it finds the seat also where it has not claimed it. */
  opener?: number;
  /** The guest of the gathering who sits there. */
  guest?: string;
  /** Nothing but the name tells that it is that guest. */
  guessed?: true;
  /** The hash of the phone's name: a child may play at another table with the same account. */
  device?: string;
  gone?: 'left' | 'removed';
  /** When the last game began here that they have played to its end; older services did not note it. */
  lastPlayed?: number;
  /** The accounts' other devices: how often the seat was taken over, and from which secrets. */
  recovered?: { request: string; replaced: string }[];
};

/** Somebody who came after the start and asks for a chair that the computer plays. */
export type Late = {
  player: RoomPlayer;
  seat: number;
  status: 'pending' | 'approved' | 'declined';
};

/** An online table, all of it. */
export type Table = {
  code: string;
  game: RoomGame;
  locale: Locale;
  options: TableOptions;
  /** The gathering that it was opened for. */
  gathering: string | null;
  /** When the evening begins for which it was opened. */
  eveningAt: number | null;
  /** Older services noted neither this nor when the last game began. */
  openedAt?: number;
  begunAt?: number;
  /** Phones keep the seat until then, and `endOf` tells how much longer the table lasts. */
  expiresAt: number;
  revision: number;
  phase: 'lobby' | 'playing' | 'closed';
  /** Its host has closed it: what had been played until then counts. */
  ended?: true;
  hostId: string;
  players: RoomPlayer[];
  keys: Key[];
  late: Late[];
  /** Players whose moves the computer makes from the start. */
  bots: string[];
  /** Who sits where at a card table; empty for games without chairs. */
  chairs: (string | null)[];
  /** Who begins, when the host has chosen somebody. */
  first: string | null;
  reserved: ReservedChair[];
  teams: Record<string, 0 | 1>;
  speed: TableSpeed;
  themeId: TableThemeId | null;
  /** Those for whom the computer plays until they come back, or do something. */
  standIns: string[];
  /** Those among them who had left when the last game ended: all others have played it to the end. */
  leftEarly?: string[];
  away: string[];
  timedOut: string[];
  /** Those who were away before the last break. Their phones may only lie there: no game goes on for them. */
  idle?: string[];
  /** Those whose phones have not been heard of for a while; the others need not wait for them. */
  absent: string[];
  /** When the computer moves, and by when a person has to. */
  botAt: { player: string; at: number } | null;
  /** When somebody came back to a game that nobody had played for a while. */
  awakeAt?: number;
  deadline: Deadline | null;
  /** The form in which the game keeps its state. */
  version: number;
  state: unknown;
  /** What the game has asked here, or is going to ask. */
  asked: readonly number[];
  /** The last move of each computer player, and what it saw. */
  computerMoves: Record<string, { choice: Choice; seen: GameView; revision: number }>;
  /** The last answered requests, so that a repeated one does not count twice. */
  answered: { id: string; digest: string }[];
};

export type Deadline = { players: string[]; at: number; total: number; together: boolean };

export const positionOf = ({ players }: Pick<Table, 'players'>, playerId: string): number =>
  players.findIndex(({ id }) => id === playerId);

/** What opens a player's seat now; the computer's have nothing. */
export const keyAt = ({ keys }: Pick<Table, 'keys'>, playerId: string): Key | undefined =>
  keys.find((key) => key.playerId === playerId && !key.gone);

export const isPlayer = ({ bots }: Table, id: string): boolean => !bots.includes(id);

export const hasLeft = ({ standIns }: Table, id: string): boolean => standIns.includes(id);

/** Those for whom the computer plays because nothing is heard of them. */
const isAway = ({ away, absent }: Table, id: string): boolean =>
  away.includes(id) || absent.includes(id);

/** Those whose chairs the computer plays at the moment, whatever the reason. */
export const isPlayedFor = (table: Table, id: string): boolean =>
  !isPlayer(table, id) || hasLeft(table, id) || isAway(table, id);

/** The people at the table, whoever opened it first. */
function peopleOf(table: Table): string[] {
  const ids = table.players.map(({ id }) => id);
  const place = ids.indexOf(table.hostId);
  return [...ids.slice(place), ...ids.slice(0, place)].filter((id) => isPlayer(table, id));
}

const isThere = (table: Table, id: string): boolean =>
  !hasLeft(table, id) && !table.absent.includes(id);

/** Who decides for the table: whoever opened it or, while they are gone, the next who is there. */
export const hostOf = (table: Table): string =>
  peopleOf(table).find((id) => isThere(table, id)) ?? table.hostId;

/** Whose table it is once this player's chair is free, or somebody else's. */
export function nextHostAfter(table: Table, leaver: string): string {
  if (leaver !== table.hostId) return table.hostId;
  const others = peopleOf(table).filter((id) => id !== table.hostId);
  return others.find((id) => isThere(table, id)) ?? others[0] ?? table.hostId;
}

/** Whether players who sit opposite each other play together. */
export const isPaired = ({ game, options }: Pick<Table, 'game' | 'options'>): boolean =>
  game === 'tarneeb' || !!options.partners || !!options.colorTable?.partners;

export const removeId = (ids: readonly string[], id: string): string[] =>
  ids.filter((other) => other !== id);

/**
 * Notes who has played the present game to its end, which is now, or when its table is closed. Those who were
 * gone by then, or come back only later, have not.
 */
export function noteWhoPlayed(table: Table): Table {
  const { keys, begunAt } = table;
  // A table may be closed long after its game has ended.
  if (keys.some(({ lastPlayed }) => lastPlayed === begunAt)) return table;
  const isThere = ({ playerId, gone }: Key) =>
    !gone && positionOf(table, playerId) >= 0 && !isPlayedFor(table, playerId);
  return {
    ...table,
    keys: keys.map((key) => (isThere(key) ? { ...key, lastPlayed: begunAt } : key)),
  };
}

/** Nothing keeps this player away any more, nor whoever gets the seat after them. */
export const clearAbsence = (table: Table, id: string): Table => ({
  ...table,
  standIns: removeId(table.standIns, id),
  away: removeId(table.away, id),
  absent: removeId(table.absent, id),
  timedOut: removeId(table.timedOut, id),
  idle: removeId(table.idle ?? [], id),
});
