import type { Locale } from '@/contracts/locales';
import type { ReservedChair } from '@/contracts/table/chairs';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomPlayer } from '@/contracts/table/identity';
import type { TableSpeed } from '@/contracts/table/speeds';
import type { TableThemeId } from '@/contracts/table/themes';

import type { ComputerAction, GameView, TableOptions } from './game';

/** What opens a seat: the hash of its secret and, once claimed, the account that it belongs to. */
export type Key = {
  playerId: string;
  hash: string;
  account: number | null;
  /** The account that opened the table. It can recover this seat without having claimed it. */
  opener?: number;
  /** The guest of the gathering who sits there. */
  guest?: string;
  /** Set if only the name suggests that the player is this guest. */
  guessed?: true;
  /**
   * The hash of the phone's id. It tells two people apart who use one account, such as a parent and
   * a child.
   */
  device?: string;
  gone?: 'left' | 'removed';
  /**
   * When the last game began that this player has played to its end at this table. Older services
   * did not note it.
   */
  lastPlayed?: number;
  /**
   * Each time that an account took the seat back, usually on another phone: the request, and the
   * hash of the secret that was replaced.
   */
  recovered?: { request: string; replaced: string }[];
};

/** A player who came after the start and asks for a chair. */
export type SeatRequest = {
  player: RoomPlayer;
  seat: number;
  status: 'pending' | 'approved' | 'declined';
};

/** The whole record of an online table. */
export type Table = {
  code: string;
  game: RoomGame;
  locale: Locale;
  options: TableOptions;
  /** The code of the gathering that the table was opened for. */
  gathering: string | null;
  /** When the evening begins that the table was opened for. */
  eveningAt: number | null;
  /** When the table was opened; 0 if an older service opened it. */
  openedAt: number;
  /** When the last game began, unless an older service began it. */
  begunAt?: number;
  /** Until when phones keep the seat. An unfinished game may last longer: see `graceOf`. */
  expiresAt: number;
  revision: number;
  /** When the table last changed; missing if it has not, or if an older service changed it. */
  changedAt?: number;
  phase: 'lobby' | 'playing' | 'closed';
  /**
   * Set when the host has closed the table. If its game was over by then, the result still counts.
   */
  ended?: true;
  hostId: string;
  players: RoomPlayer[];
  keys: Key[];
  late: SeatRequest[];
  /*
   * These lists hold the computer players, and the people who have gone or do not react. A player
   * can be on several of them. The game's clocks stand still unless a person who keeps them going
   * has the table on their phone. If no person can be the host, it is the player in `hostId`.
   *
   * list       who is on it                              computer    can be   keeps the
   *                                                      plays       host     clocks going
   * ---------  ----------------------------------------  ----------  -------  ------------
   * bots       computer players                          yes         no       no
   * standIns   has tapped "Leave"                        yes         no       no
   * absent     the phone is silent                       yes         no       no
   * timedOut   ran out of time once                      that move   yes      yes
   * away       ran out of time twice in a row            yes         yes      no
   * idle       was `away` before a break, and has        no          yes      no
   *            not played since
   * leftEarly  was on `standIns` when the last card was played, and so has not won; missing while a
   *            game runs
   */
  bots: string[];
  standIns: string[];
  absent: string[];
  timedOut: string[];
  away: string[];
  idle: string[];
  leftEarly?: string[];
  /** The player on each chair of a card table, or null; empty for games without chairs. */
  chairs: (string | null)[];
  /**
   * The player who deals first or, in trix, calls the first contracts; null if the host has chosen
   * none.
   */
  first: string | null;
  reserved: ReservedChair[];
  teams: Record<string, 0 | 1>;
  speed: TableSpeed;
  themeId: TableThemeId | null;
  /** When the computer moves next, and for which player. People have a `deadline`. */
  botAt: { player: string; at: number } | null;
  /** When a player last came back to a game that had stood still. */
  awakeAt?: number;
  deadline: Deadline | null;
  /** The version of the game's rules that `state` belongs to. */
  version: number;
  state: unknown;
  /**
   * The questions that the game has asked at this table, or is going to ask. If another process
   * runs the table before its game begins, it gets those of other tables here: it does not know
   * these tables, but has to avoid their questions.
   */
  asked: readonly number[];
  /**
   * The last move of each computer player and what it saw, for players who report the move as bad.
   */
  computerMoves: Record<string, { choice: ComputerAction; seen: GameView; revision: number }>;
  /** For people: the table's revision just before the computer last played in their place. */
  playedFor?: Record<string, number>;
  /**
   * The last answered requests, so that a repeated one does not count twice. Older services did not
   * note whose they are.
   */
  answered: { id: string; digest: string; player?: string }[];
};

export type Deadline = { players: string[]; at: number; total: number; together: boolean };

export const positionOf = ({ players }: Pick<Table, 'players'>, playerId: string): number =>
  players.findIndex(({ id }) => id === playerId);

/** Returns the key that opens a player's seat now; computer players have none. */
export const keyAt = ({ keys }: Pick<Table, 'keys'>, playerId: string): Key | undefined =>
  keys.find((key) => key.playerId === playerId && !key.gone);

export const isPerson = ({ bots }: Table, id: string): boolean => !bots.includes(id);

export const hasLeft = ({ standIns }: Table, id: string): boolean => standIns.includes(id);

/** Whether this is a latecomer whose request for a chair the host has declined. */
export const wasDeclined = ({ late }: Table, id: string): boolean =>
  late.some(({ player, status }) => player.id === id && status === 'declined');

/** Returns the keys of the players, and of latecomers whose request has not been declined. */
export const keysInUse = (table: Table): Key[] =>
  table.keys.filter(({ playerId, gone }) => !gone && !wasDeclined(table, playerId));

/** Whether the player's phone is silent, or their time ran out twice in a row. */
const isAway = ({ away, absent }: Table, id: string): boolean =>
  away.includes(id) || absent.includes(id);

/**
 * Whether the player is a computer player, has left, or is absent or `away`. In games that the
 * computer can play, it then plays for them.
 */
export const isPlayedFor = (table: Table, id: string): boolean =>
  !isPerson(table, id) || hasLeft(table, id) || isAway(table, id);

/** Returns the people at the table in the order of `players`, beginning with `hostId`. */
function peopleOf(table: Table): string[] {
  const ids = table.players.map(({ id }) => id);
  const place = ids.indexOf(table.hostId);
  return [...ids.slice(place), ...ids.slice(0, place)].filter((id) => isPerson(table, id));
}

const isThere = (table: Table, id: string): boolean =>
  !hasLeft(table, id) && !table.absent.includes(id);

/**
 * Returns who acts as the host: the player in `hostId` or, while they have left or are absent, the
 * next person who is there.
 */
export const hostOf = (table: Table): string =>
  peopleOf(table).find((id) => isThere(table, id)) ?? table.hostId;

/** Returns the new `hostId` for when this player gives up the chair. */
export function nextHostAfter(table: Table, leaver: string): string {
  if (leaver !== table.hostId) return table.hostId;
  const others = peopleOf(table).filter((id) => id !== table.hostId);
  return others.find((id) => isThere(table, id)) ?? others[0] ?? table.hostId;
}

/** Whether players who sit opposite each other at a card table play together. */
export const isPaired = ({ game, options }: Pick<Table, 'game' | 'options'>): boolean =>
  game === 'tarneeb' || !!options.partners || !!options.colorTable?.partners;

export const removeId = (ids: readonly string[], id: string): string[] =>
  ids.filter((other) => other !== id);

/**
 * Notes which players have played the present game to its end, when it ends or the table is closed.
 * Players who are not playing at that moment don't count, even if they come back later.
 */
export function noteWhoPlayed(table: Table): Table {
  const { keys, begunAt } = table;
  // There is nothing to note if no game has begun, or if this was done when the game ended: a table
  // may be closed long after that.
  if (keys.some(({ lastPlayed }) => lastPlayed === begunAt)) return table;
  const isThere = ({ playerId, gone }: Key) =>
    !gone && positionOf(table, playerId) >= 0 && !isPlayedFor(table, playerId);
  return {
    ...table,
    keys: keys.map((key) => (isThere(key) ? { ...key, lastPlayed: begunAt } : key)),
  };
}

export const closeTable = (table: Table): Table => ({
  ...noteWhoPlayed(table),
  phase: 'closed',
  botAt: null,
  deadline: null,
});

/**
 * Takes the player off the lists of people who have gone or do not react. A latecomer who takes
 * over the chair gets the same id, and must not be on these lists either.
 */
export const clearAbsence = (table: Table, id: string): Table => ({
  ...table,
  standIns: removeId(table.standIns, id),
  away: removeId(table.away, id),
  absent: removeId(table.absent, id),
  timedOut: removeId(table.timedOut, id),
  idle: removeId(table.idle, id),
});
