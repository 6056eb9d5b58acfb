import type { RoomAction } from '@/contracts/table/action';
import { isCardGame, roomPlayerLimits, traitsOf } from '@/contracts/table/games';
import type { RoomPlayer } from '@/contracts/table/identity';
import { TABLE_INTRO_MS, TABLE_SPEED_MS } from '@/contracts/table/speeds';
import { Refusal } from '@/service/refusal';

import { AFTER_PERSON_MS, thinkingTime } from './bots';
import type { AnyGame, Moment } from './game';
import { cancelRequests, seatLatecomers } from './late';
import { markBegun } from './lifetime';
import { hasCompany, isShown, TIME_TO_RETURN_MS } from './presence';
import {
  clearAbsence,
  hostOf,
  isPlayedFor,
  noteWhoPlayed,
  positionOf,
  removeId,
  type Table,
} from './table';

/**
 * Before the first move of a card game, phones show the players and deal the cards. So `person` is
 * added to the time for this move, and the computer waits for at least `computer`.
 */
const INTRO_MS = { person: TABLE_INTRO_MS, computer: 5000 };

/**
 * Starts the game with the players who sit at the table; at a card table, in the order of their
 * chairs.
 */
export function startGame(
  table: Table,
  game: AnyGame,
  moment: Moment,
  asked: readonly number[],
): Table {
  const players = seatedPlayers(table);
  const { min } = roomPlayerLimits(table.game);
  const needed = table.options.dominoRules || table.options.colorTable?.partners ? 4 : min;
  const teams = players.map(({ id }) => table.teams[id] ?? 0);
  if (traitsOf(table.game).teams) {
    const ones = teams.filter((team) => team === 1).length;
    if (players.length < needed || ones * 2 !== players.length) {
      throw new Refusal('balanced_teams_required');
    }
  }
  if (players.length < needed) throw new Refusal('invalid_choice');
  const { code, locale, speed, options } = table;
  const chosen = players.findIndex(({ id }) => id === table.first);
  const first = chosen < 0 ? null : chosen;
  const setup = { code, locale, speed, options, players, teams, first, asked };
  const state = game.start(setup, moment);
  const playing: Table = {
    ...table,
    players,
    phase: 'playing',
    reserved: [],
    asked: game.askedQuestions?.(state) ?? [],
    version: versionOf(game),
    state: stateWithAttendance({ ...table, players, state }, game, moment),
  };
  return setClocks(
    markBegun(playing, moment.now),
    game,
    moment,
    isCardGame(table.game) ? INTRO_MS : undefined,
  );
}

/** Returns the table's questions without those that a running game has not reached yet. */
export function questionsSoFar({ phase, state, asked }: Table, game: AnyGame): readonly number[] {
  const shown = phase === 'playing' ? game.shownQuestion?.(state) : undefined;
  return shown === undefined ? asked : asked.slice(0, asked.indexOf(shown) + 1);
}

function seatedPlayers({ game, players, chairs }: Table): RoomPlayer[] {
  if (!isCardGame(game)) return players;
  return chairs.flatMap((id) => players.find((player) => player.id === id) ?? []);
}

/**
 * Applies a player's own action. If the computer has been playing for them, they play themselves
 * again.
 */
export function applyMove(
  table: Table,
  game: AnyGame,
  self: RoomPlayer,
  action: RoomAction,
  moment: Moment,
): Table {
  const { id } = self;
  if (action.type === 'leave') {
    // If the player stayed in `absent`, the next update of that list would take them for a player
    // who has come back, and undo the leave.
    const here = clearAbsence(table, id);
    return informGame({ ...here, standIns: [...here.standIns, id] }, game, moment);
  }
  const here = bringBack(table, id, game, moment);
  if (action.type === 'seat-return') return here;
  // After a failed connection, phones send an action again that was meant for an earlier turn.
  const { revision: seen = Infinity } = action;
  if (seen <= (table.playedFor?.[id] ?? -1)) throw new Refusal('not_your_turn');
  const player = positionOf(table, id);
  const state = game.act(here.state, { player, host: id === hostOf(table), action }, moment);
  return applyState(here, state, game, moment, id);
}

/** Lets a player who has done something play themselves again, and keep the chair. */
export function bringBack(table: Table, id: string, game: AnyGame, moment: Moment): Table {
  const here = markPresent(table, id);
  return isPlayedFor(table, id) ? informGame(here, game, moment) : here;
}

const markPresent = (table: Table, id: string): Table =>
  clearAbsence(cancelRequests(table, positionOf(table, id)), id);

export const versionOf = ({ version = 1 }: AnyGame): number => version;

/** Sets who is absent. The computer no longer plays for those who have come back. */
export function setAbsent(table: Table, absent: string[], game: AnyGame, moment: Moment): Table {
  const back = table.absent.filter((id) => !absent.includes(id));
  return informGame({ ...back.reduce(markPresent, table), absent }, game, moment);
}

/** Shows the result of a game whose rounds are all over, without waiting for the host's tap. */
export const showResult = (table: Table, game: AnyGame, moment: Moment): Table =>
  table.phase === 'playing' && game.showResult
    ? applyState(table, game.showResult(table.state, moment), game, moment, null)
    : table;

/** Tells the game who is there. */
const informGame = (table: Table, game: AnyGame, moment: Moment): Table =>
  table.phase === 'playing'
    ? applyState(table, stateWithAttendance(table, game, moment), game, moment, null)
    : table;

function stateWithAttendance(table: Table, game: AnyGame, moment: Moment): unknown {
  const gone = [...table.absent, ...table.standIns].map((id) => positionOf(table, id));
  const absent = gone.filter((position) => position >= 0);
  const attendance = { absent, host: positionOf(table, hostOf(table)) };
  return game.setAttendance?.(table.state, attendance, moment) ?? table.state;
}

/**
 * Takes over the next state of the game, with what follows from it for the table. `mover` is the
 * player who has acted, or for whom the computer has acted; null if only time has passed or a player
 * has come or gone.
 */
function applyState(
  table: Table,
  state: unknown,
  game: AnyGame,
  moment: Moment,
  mover: string | null,
): Table {
  const played = putState(table, state, game, moment);
  const isNewDeal = game.dealNumber?.(state) !== game.dealNumber?.(table.state);
  const seated = isNewDeal ? seatLatecomers(played, !!game.isLastDeal?.(state)) : played;
  const followsPerson = mover && !isPlayedFor(table, mover) && !game.turn?.(state)?.forced;
  const wait = followsPerson ? { person: 0, computer: AFTER_PERSON_MS } : undefined;
  return keepDeadline(table, setClocks(seated, game, moment, wait), mover);
}

/** Changes the state of the game, and notes who has played if the game ends with that. */
function putState(table: Table, state: unknown, game: AnyGame, { now }: Moment): Table {
  if (game.outcome?.(state)) return { ...noteWhoPlayed(table), state };
  const played = { ...table, state, leftEarly: undefined };
  // At a table of colour cards, a new game can begin after the end of one.
  return game.outcome?.(table.state) ? markBegun(played, now) : played;
}

/**
 * Leaves the deadline as it was before another player's action, such as a catch in colour cards: it
 * gives those on turn no more time to think.
 */
function keepDeadline({ deadline: before }: Table, table: Table, mover: string | null): Table {
  const { deadline } = table;
  const isSameTurn =
    before &&
    deadline?.together === before.together &&
    deadline.players.every((id) => before.players.includes(id) && id !== mover);
  return isSameTurn ? { ...table, deadline: { ...before, players: deadline.players } } : table;
}

const returnDeadline = ({ awakeAt = 0 }: Table): number => awakeAt + TIME_TO_RETURN_MS;

/**
 * Sets when the computer moves, and the deadline for people. They have one only in card games, and
 * only while more than one person is there.
 */
function setClocks(
  table: Table,
  game: AnyGame,
  moment: Moment,
  extra = { person: 0, computer: 0 },
): Table {
  const turn = game.turn?.(table.state) ?? null;
  const waiting = turn?.players.map((player) => table.players[player]!.id) ?? [];
  const computer = turn && waiting.find((id) => isPlayedFor(table, id));
  const persons = waiting.filter((id) => !isPlayedFor(table, id));
  const isTimed =
    turn !== null && persons.length > 0 && isCardGame(table.game) && hasCompany(table);
  // After a break, one player may have picked up the phone before the others, who need time to do
  // the same.
  const untilBack = returnDeadline(table) - moment.now;
  const total = Math.max(TABLE_SPEED_MS[table.speed][turn?.kind ?? 'card'], untilBack);
  return {
    ...table,
    botAt: computer
      ? {
          player: computer,
          at:
            moment.now + Math.max(extra.computer, thinkingTime(moment, turn)) + (turn.delayMs ?? 0),
        }
      : null,
    deadline: isTimed
      ? {
          players: persons,
          total,
          together: turn.together ?? false,
          at: moment.now + extra.person + total,
        }
      : null,
  };
}

/** Returns when the game is next due to change without a player's action, or null if it is not. */
export function nextEventAt(table: Table, game: AnyGame): number | null {
  if (table.phase !== 'playing') return null;
  const times = [table.botAt?.at, table.deadline?.at, game.dueAt?.(table.state)];
  const known = times.filter((time) => time !== undefined && time !== null);
  return known.length > 0 ? Math.min(...known) : null;
}

/**
 * Whether a turn counts as under way: its end, or the game's next event, is not long overdue, and
 * comes after the time that players have to return from a break.
 */
export function isInTurn(table: Table, game: AnyGame, now: number): boolean {
  const due = nextEventAt(table, game) ?? game.timeIsUpAt?.(table.state) ?? Infinity;
  return due > returnDeadline(table) && isShown(due, now);
}

/**
 * Continues a game that has stood still: its clocks begin anew, and earlier timeouts no longer
 * count. If only the service was interrupted (`wasAway` is false), games without computer players
 * keep their clocks.
 */
export function resumeGame(table: Table, game: AnyGame, moment: Moment, wasAway: boolean): Table {
  const isAnew = game.turn || wasAway;
  const state = (isAnew && game.restartClock?.(table.state, moment)) || table.state;
  if (!game.turn && state === table.state) return table;
  const awakeAt = wasAway ? moment.now : table.awakeAt;
  const { idle } = table;
  // Players who were away before an earlier break, and have let their time run out again since,
  // stay away: the table does not wait for them again.
  const away = table.away.filter((id) => idle.includes(id));
  const next = { ...table, awakeAt, away, idle: [...new Set([...idle, ...table.away])] };
  return setClocks({ ...next, state, timedOut: [] }, game, moment);
}

/** Carries out one event that is due. Returns the very same table if none is. */
export function runDueEvent(table: Table, game: AnyGame, moment: Moment): Table {
  const { botAt, deadline } = table;
  const own = game.dueAt?.(table.state) ?? null;
  if (own !== null && own <= moment.now) {
    return applyState(table, game.runDue!(table.state, moment), game, moment, null);
  }
  if (botAt && botAt.at <= moment.now)
    return playFor(table, game, botAt.player, game.choose!, moment);
  if (deadline && deadline.at <= moment.now) {
    const [late] = deadline.players;
    return playFor(
      noteTimeout(table, late!),
      game,
      late!,
      game.chooseOnTimeout ?? game.choose!,
      moment,
    );
  }
  return table;
}

/**
 * Notes that a player's time has run out. After the second time in a row the player is away, and
 * the computer plays on at its own pace.
 */
const noteTimeout = (table: Table, id: string): Table =>
  table.timedOut.includes(id)
    ? { ...table, away: [...table.away, id], timedOut: removeId(table.timedOut, id) }
    : { ...table, timedOut: [...table.timedOut, id] };

function playFor(
  table: Table,
  game: AnyGame,
  id: string,
  choose: NonNullable<AnyGame['choose']>,
  moment: Moment,
): Table {
  const player = positionOf(table, id);
  const choice = choose(table.state, player, moment);
  const action = { requestId: id, round: 0, ...choice };
  const state = game.act(table.state, { player, host: false, action }, moment);
  const next = applyState(table, state, game, moment, id);
  const { revision } = table;
  if (!table.bots.includes(id)) {
    return { ...next, playedFor: { ...table.playedFor, [id]: revision } };
  }
  const seen = game.view(table.state, player, moment.now);
  const move = { choice, seen, revision };
  return { ...next, computerMoves: { ...table.computerMoves, [id]: move } };
}
