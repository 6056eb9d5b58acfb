import { randomBytes } from 'node:crypto';

import { isSameSpelling } from '@/contracts/names';
import { PEOPLE_ONLY, type RoomAction } from '@/contracts/table/action';
import { type CreateRoomInput, pickOptions } from '@/contracts/table/create';
import { isCardGame, roomPlayerLimits, traitsOf } from '@/contracts/table/games';
import type { RoomPlayer } from '@/contracts/table/identity';
import { TABLE_SPEEDS } from '@/contracts/table/speeds';
import { shuffled } from '@/random/shuffled';
import type { Hours } from '@/service/gatherings/tables-port';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import { newBot } from './bots';
import type { Moment } from './game';
import { waitingPeriod } from './lifetime';
import { phoneHash } from './seats';
import { clearAbsence, hostOf, type Key, nextHostAfter, removeId, type Table } from './table';

const MAX_TEAM = 4;
/** How many players who are gone the table remembers, to tell them why they have no seat. */
const MOST_GONE = 12;

/** Who opens a table, and for which evening. */
export type Opening = Partial<Pick<Table, 'gathering' | 'reserved' | 'speed'>> & {
  account?: number | null;
  device?: string | null;
  guest?: string;
  hours?: Hours;
};

/** Creates a table at which only its host sits. */
export function newTable(
  input: CreateRoomInput,
  {
    account = null,
    device,
    guest,
    hours,
    gathering = null,
    reserved = [],
    speed = 'normal',
  }: Opening,
  now: number,
): Table {
  const { playerId, token, name, avatarId, game, locale, colorRules } = input;
  const host: Key = {
    playerId,
    hash: tokenHash(token),
    account: null,
    ...(account !== null && { opener: account }),
    ...(guest && { guest }),
    device: phoneHash(device),
  };
  const empty: Table = {
    code: randomBytes(6).toString('hex').toUpperCase(),
    game,
    locale,
    options: {
      ...pickOptions(input),
      ...(colorRules && { colorTable: { rules: colorRules, partners: false, bots: 'normal' } }),
    },
    gathering,
    reserved,
    openedAt: now,
    ...waitingPeriod(hours ?? null, now),
    revision: 1,
    phase: 'lobby',
    hostId: playerId,
    players: [],
    keys: [host],
    bots: [],
    late: [],
    teams: {},
    answered: [],
    version: 1,
    state: null,
    asked: [],
    computerMoves: {},
    chairs: isCardGame(game) ? [null, null, null, null] : [],
    first: null,
    speed,
    themeId: null,
    standIns: [],
    away: [],
    timedOut: [],
    absent: [],
    idle: [],
    botAt: null,
    deadline: null,
  };
  return withPlayer(empty, { id: playerId, name, avatarId }, 0);
}

export const isStart = ({ type }: RoomAction): boolean => type === 'start' || type === 'bot-fill';

export const takesBots = ({ game }: Table): boolean => traitsOf(game).computer === true;

/**
 * Applies a player's action before the game begins. Returns null if the action is not handled here.
 */
export function applyLobbyAction(
  table: Table,
  self: RoomPlayer,
  action: RoomAction,
  moment: Moment,
): Table | null {
  const host = self.id === hostOf(table);
  if (action.type === 'leave') {
    if (self.id === table.hostId) throw new Refusal('invalid_choice');
    return removePlayer(table, self.id, 'left');
  }
  if (action.type === 'team-select') return joinTeam(table, self.id, action.choice);
  if (action.type === 'seat-move') {
    const moved = action.playerId ?? self.id;
    if (!host && moved !== self.id) throw new Refusal('host_only');
    return moveToChair(table, moved, action.seat, host);
  }

  const change = hostActions[action.type];
  if (!change) return null;
  if (!host) throw new Refusal('host_only');
  return change(table, action, moment);
}

type Change = (table: Table, action: RoomAction, moment: Moment) => Table;

const hostActions: Partial<Record<RoomAction['type'], Change>> = {
  remove: (table, { playerId }) => {
    if (!playerId || playerId === hostOf(table)) throw new Refusal('invalid_choice');
    if (!table.players.some(({ id }) => id === playerId)) throw new Refusal('invalid_choice');
    return removePlayer(table, playerId, 'removed');
  },
  'bot-add': (table, { seat }, moment) => withBot(table, moment, seat),
  'seat-release': (table, { seat }) => ({
    ...table,
    reserved: table.reserved.filter((chair) => chair.seat !== seat),
  }),
  'seat-first': (table, { playerId }) => {
    if (playerId && !table.chairs.includes(playerId)) throw new Refusal('invalid_choice');
    return { ...table, first: playerId ?? null };
  },
  'seat-shuffle': (table, _, { random }) => {
    const reserved = new Set(table.reserved.map(({ seat }) => seat));
    const free = [0, 1, 2, 3].filter((seat) => !reserved.has(seat));
    const seated = shuffled(
      free.map((seat) => table.chairs[seat] ?? null),
      random,
    );
    const chairs = [...table.chairs];
    free.forEach((seat, place) => (chairs[seat] = seated[place]!));
    return { ...table, chairs };
  },
  'table-speed': (table, { choice }) => {
    const speed = TABLE_SPEEDS[choice ?? -1];
    if (!speed) throw new Refusal('invalid_choice');
    return { ...table, speed };
  },
  'color-table': (table, { colorTable }) => {
    if (table.game !== 'color-cards' || !colorTable) throw new Refusal('invalid_choice');
    return { ...table, options: { ...table.options, colorTable } };
  },
};

/** Whether every seat is taken. A chair that is reserved for a guest counts as taken. */
export const isFull = ({ game, players, reserved }: Table): boolean =>
  players.length + reserved.length >= roomPlayerLimits(game).max;

function withPlayer(table: Table, player: RoomPlayer, seat?: number): Table {
  if (isFull(table)) throw new Refusal('room_full');
  const taken = table.players.some(({ name }) => isSameSpelling(name, player.name));
  if (taken) throw new Refusal('name_taken');
  const players = [...table.players, player];
  const teams = traitsOf(table.game).teams
    ? { ...table.teams, [player.id]: smallerTeam(table) }
    : table.teams;
  // The host may have gone to another table before any other player came: then the newcomer is the
  // host.
  const hostId = table.players.length > 0 ? table.hostId : player.id;
  return { ...table, hostId, players, teams, chairs: chairsWith(table, player.id, seat) };
}

function chairsWith(table: Table, playerId: string, wanted?: number): (string | null)[] {
  if (table.chairs.length === 0) return table.chairs;
  const isFree = (seat: number) =>
    table.chairs[seat] === null && !table.reserved.some((chair) => chair.seat === seat);
  // After the `wanted` chair, the one opposite the host's usual chair comes first, so that two
  // people who come together are partners.
  const seat = [wanted, 2, 1, 3, 0].find((place) => place !== undefined && isFree(place));
  if (seat === undefined) throw new Refusal('room_full');
  return table.chairs.map((occupant, place) => (place === seat ? playerId : occupant));
}

/** Seats a person. At a full table they replace a computer player, if there is one. */
export function seatPerson(table: Table, player: RoomPlayer, seat?: number): Table {
  const bot = isFull(table) && table.bots.at(-1);
  return withPlayer(bot ? removePlayer(table, bot, 'removed') : table, player, seat);
}

const smallerTeam = ({ teams }: Table): 0 | 1 => {
  const ones = Object.values(teams).filter((team) => team === 1).length;
  return ones < Object.values(teams).length - ones ? 1 : 0;
};

/**
 * Seats a computer player, also on a chair that is reserved for a guest. Changes nothing if another
 * player was faster.
 */
function withBot(table: Table, moment: Moment, seat?: number): Table {
  if (!takesBots(table)) throw new Refusal('invalid_choice');
  const reserved = table.reserved.filter((chair) => chair.seat !== seat);
  const isTaken = seat !== undefined && !!table.chairs[seat];
  if (isTaken || isFull({ ...table, reserved })) return table;
  return withComputer({ ...table, reserved }, newBot(table, moment), seat);
}

function withComputer(table: Table, bot: RoomPlayer, seat?: number): Table {
  const seated = withPlayer(table, bot, seat);
  return { ...seated, bots: [...seated.bots, bot.id] };
}

/**
 * Seats computer players before the game starts: on all free chairs if the host has asked for that,
 * otherwise only on those reserved for guests who have not come. These guests stay in `reserved`
 * until the start, so that no computer player gets the name of one.
 */
export function fillChairs(
  table: Table,
  { type, choice }: Pick<RoomAction, 'type' | 'choice'>,
  moment: Moment,
): Table {
  if (type === 'bot-fill') return fillWithBots(table, moment);
  if (choice === PEOPLE_ONLY || !takesBots(table)) return table;
  return table.reserved.reduce((filled, { seat }) => addBot(filled, moment, seat), table);
}

function fillWithBots(table: Table, moment: Moment): Table {
  if (!takesBots(table)) throw new Refusal('invalid_choice');
  const { max } = roomPlayerLimits(table.game);
  let full = table;
  while (full.players.length < max) full = addBot(full, moment);
  return full;
}

function addBot(table: Table, moment: Moment, seat?: number): Table {
  const { reserved } = table;
  const bot = newBot(table, moment);
  return { ...withComputer({ ...table, reserved: [] }, bot, seat), reserved };
}

export function removePlayer(table: Table, playerId: string, gone: 'left' | 'removed'): Table {
  const { [playerId]: _, ...teams } = table.teams;
  const keys = table.keys.map((key) => (key.playerId === playerId ? { ...key, gone } : key));
  const forgotten = keys.filter((key) => key.gone).slice(0, -MOST_GONE);
  return {
    ...clearAbsence(table, playerId),
    hostId: nextHostAfter(table, playerId),
    teams,
    players: table.players.filter(({ id }) => id !== playerId),
    bots: removeId(table.bots, playerId),
    chairs: table.chairs.map((occupant) => (occupant === playerId ? null : occupant)),
    first: table.first === playerId ? null : table.first,
    keys: keys.filter((key) => !forgotten.includes(key)),
  };
}

/** Replaces the host with a computer player as the game starts, if the computer can play it. */
export function replaceHostByComputer(table: Table, moment: Moment): Table {
  if (!takesBots(table)) return table;
  const { chairs, hostId } = table;
  // Created while the host still sits there, so that it gets another name and avatar and is not
  // taken for the host.
  const bot = newBot(table, moment);
  const others = { ...removePlayer(table, hostId, 'left'), reserved: [] };
  return withComputer(others, bot, chairs.indexOf(hostId));
}

/**
 * Frees the chair that is reserved for this guest. With `getsUp`, the guest also loses their seat,
 * unless they are the host.
 */
export function releaseChair(table: Table, guest: string, getsUp: boolean): Table {
  const isTheirs = (key: Key) => key.guest === guest && !key.gone && !key.guessed;
  const seats = table.keys.filter(
    (key) => getsUp && isTheirs(key) && key.playerId !== table.hostId,
  );
  const reserved = table.reserved.filter(({ guestId }) => guestId !== guest);
  if (seats.length === 0 && reserved.length === table.reserved.length) return table;
  return seats.reduce((current, { playerId }) => removePlayer(current, playerId, 'left'), {
    ...table,
    reserved,
  });
}

/**
 * Gives the seat and the reserved chair of one guest to another, because both are one person. If
 * both sit at this table, they stay two players.
 */
export function handOverSeat(table: Table, guest: string, by: string): Table {
  const sits = (id: string) => table.keys.some((key) => key.guest === id && !key.gone);
  const isAwaited = (id: string) => table.reserved.some(({ guestId }) => guestId === id);
  // One person needs only one chair.
  if (sits(by) || (isAwaited(by) && !sits(guest))) return releaseChair(table, guest, false);
  if (!sits(guest) && !isAwaited(guest)) return table;
  const { keys, reserved } = sits(guest) ? releaseChair(table, by, false) : table;
  return {
    ...table,
    keys: keys.map((key) => (key.guest === guest ? { ...key, guest: by } : key)),
    reserved: reserved.map((chair) =>
      chair.guestId === guest ? { ...chair, guestId: by } : chair,
    ),
  };
}

function joinTeam(table: Table, playerId: string, choice: number | undefined): Table {
  if (!traitsOf(table.game).teams || (choice !== 0 && choice !== 1)) {
    throw new Refusal('invalid_choice');
  }
  const members = Object.entries(table.teams).filter(
    ([id, team]) => team === choice && id !== playerId,
  );
  if (members.length >= MAX_TEAM) throw new Refusal('team_full');
  return { ...table, teams: { ...table.teams, [playerId]: choice } };
}

/**
 * Moves a player to another chair. Only the host may choose a taken one, which swaps the two
 * players, or a reserved one, whose guest then gets the player's old chair.
 */
function moveToChair(table: Table, playerId: string, to: number | undefined, host: boolean): Table {
  const from = table.chairs.indexOf(playerId);
  if (from < 0 || to === undefined) throw new Refusal('invalid_choice');
  const occupant = table.chairs[to] ?? null;
  const isReserved = table.reserved.some(({ seat }) => seat === to);
  if ((occupant !== null || isReserved) && !host) throw new Refusal('invalid_choice');
  const chairs = [...table.chairs];
  chairs[to] = playerId;
  chairs[from] = occupant;
  const reserved = table.reserved.map((chair) =>
    chair.seat === to ? { ...chair, seat: from } : chair,
  );
  return { ...table, chairs, reserved };
}
