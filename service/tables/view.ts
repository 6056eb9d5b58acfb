import { isCardGame, roomPlayerLimits, traitsOf } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';

import type { AnyGame, TableOptions } from './game';
import { takesBots } from './lobby';
import { hostOf, isPerson, isPlayedFor, positionOf, type Table } from './table';

/** Returns the table as one of its players may see it, or a latecomer who waits for a chair. */
export function viewOf(table: Table, game: AnyGame, selfId: string, now: number): RoomView {
  const { code, players, revision, locale, themeId, bots, speed, options } = table;
  return {
    code,
    game: table.game,
    locale,
    revision,
    players,
    hostId: hostOf(table),
    selfId,
    round: 0,
    rounds: 5,
    received: 0,
    submitted: false,
    scores: players.map(() => 0),
    expiresAt: new Date(table.expiresAt).toISOString(),
    ...(table.phase === 'lobby' &&
      table.eveningAt !== null && { eveningAt: new Date(table.eveningAt).toISOString() }),
    ...(themeId && { tableThemeId: themeId }),
    ...(bots.length > 0 && { bots: bots.map((id) => ({ id, level: 'normal' as const })) }),
    ...optionsOf(options),
    ...(isCardGame(table.game) && { tableSpeed: speed }),
    ...(traitsOf(table.game).teams && {
      teams: players.map(({ id }) => table.teams[id] ?? 0),
    }),
    ...gameOf(table, game, selfId, now),
    ...(table.phase === 'lobby' && lobbyOf(table, selfId)),
    ...(table.phase === 'playing' && turnsOf(table, game, selfId, now)),
  };
}

/** Returns what everybody at the table is told about its options. */
function optionsOf({ partners, level, dominoRules, colorTable }: TableOptions): Partial<RoomView> {
  const told: Record<keyof TableOptions, Partial<RoomView> | false | undefined> = {
    partners: (partners || colorTable?.partners) && { partners: true },
    level: level && { questionLevel: level },
    dominoRules: dominoRules && { dominoRules },
    colorTable: colorTable && { colorTable },
  };
  return Object.assign({}, ...Object.values(told));
}

function gameOf(
  table: Table,
  game: AnyGame,
  selfId: string,
  now: number,
): Pick<RoomView, 'phase'> & Partial<RoomView> {
  if (table.phase !== 'playing') return { phase: table.phase };
  const player = positionOf(table, selfId);
  if (player >= 0) {
    const { host, ...view } = game.view(table.state, player, now);
    return host === undefined ? view : { ...view, hostId: table.players[host]!.id };
  }
  // Of the game itself, a latecomer who waits for a chair sees only the phase and the scores.
  const { phase, scores } = game.view(table.state, 0, now);
  return { phase, ...(scores && { scores }) };
}

function lobbyOf(table: Table, selfId: string): Partial<RoomView> {
  const host = selfId === hostOf(table);
  const hasFreeSeat = table.players.length < roomPlayerLimits(table.game).max;
  const hasChairs = isCardGame(table.game);
  return {
    lobby: {
      leave: true,
      bots: host && takesBots(table) && hasFreeSeat,
      speed: hasChairs,
      fill: takesBots(table) && hasFreeSeat,
      reserve: host && table.gathering !== null && hasChairs,
    },
    ...(hasChairs && {
      seating: { seats: table.chairs, first: table.first, reserved: table.reserved },
    }),
  };
}

/**
 * A clock that belongs to no player, so that no seat shows it. It stands for a turn without a time
 * limit: if a view has no clock at all, phones assume that no player is on turn, as after the last
 * cards of a hand.
 */
const UNTIMED = { playerId: '00000000-0000-0000-0000-000000000000', deadline: 0, total: 1 };

function turnsOf(
  table: Table,
  game: AnyGame,
  selfId: string,
  serverNow: number,
): Partial<RoomView> {
  const { botAt, deadline, timedOut } = table;
  const isUntimed = !botAt && !deadline && isCardGame(table.game) && game.turn?.(table.state);
  // Games for more than four players go on without those who are away. Phones refuse longer lists.
  const tellsWhoIsAway = roomPlayerLimits(table.game).max <= 4 && !game.outcome?.(table.state);
  const away = tellsWhoIsAway
    ? table.players
        .map(({ id }) => id)
        .filter((id) => isPerson(table, id) && isPlayedFor(table, id))
    : [];
  return {
    ...(botAt && { botTurn: { playerId: botAt.player, at: botAt.at, serverNow } }),
    ...(deadline && {
      turnClock: {
        playerId: deadline.together ? null : deadline.players[0]!,
        deadline: deadline.at,
        total: deadline.total,
        serverNow,
      },
    }),
    ...(isUntimed && { turnClock: { ...UNTIMED, serverNow } }),
    ...(away.length > 0 && { away }),
    ...(timedOut.length > 0 && { timedOut }),
    ...(isCardGame(table.game) && { tableSeats: seatsOf(table, selfId) }),
  };
}

function seatsOf(table: Table, selfId: string): RoomView['tableSeats'] {
  const { standIns, leftEarly, late } = table;
  const host = selfId === hostOf(table);
  const own = late.find(({ player }) => player.id === selfId);
  return {
    standIns,
    leftEarly,
    requests: late.flatMap(({ player: { id, name, avatarId }, seat, status }) =>
      status === 'declined' ? [] : [{ seat, name, avatarId, status, ...(host && { id }) }],
    ),
    ...(own && { request: { seat: own.seat, status: own.status } }),
  };
}

/**
 * Returns the view of a table that stands still because no person is playing. Players who are
 * `idle` are shown as away, so that their phones offer a way back.
 */
export function pausedView({ botTurn, turnClock, ...view }: RoomView, { idle }: Table): RoomView {
  if (view.phase === 'finished') return view;
  const clock = turnClock ?? botTurn;
  const away = [...new Set([...(view.away ?? []), ...idle])];
  return {
    ...view,
    waiting: true,
    ...(away.length > 0 && { away }),
    ...(clock && { turnClock: { ...UNTIMED, serverNow: clock.serverNow } }),
  };
}

const TIMED = ['botTurn', 'turnClock', 'party', 'teamGame', 'speed'] as const;

/** Updates the service's time in a view, from which phones count the time that is left. */
export function withServerTime(view: RoomView, serverNow: number): RoomView {
  const parts = TIMED.filter((part) => view[part]).map((part) => [
    part,
    { ...view[part], serverNow },
  ]);
  return { ...view, ...Object.fromEntries(parts) };
}
