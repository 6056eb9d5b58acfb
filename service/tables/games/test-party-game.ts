/*
 * Opens a party game for tests and returns functions that act on it as phones and the service
 * would. They share one state, one clock that only `wait` moves, and the round that was last seen.
 * Each view is checked against the contract for apps before a test gets it.
 */
import type { RoomAction, RoomActionType } from '@/contracts/table/action';
import type { RoomGame } from '@/contracts/table/games';
import { roomView, type RoomView } from '@/contracts/table/view';
import { Refusal } from '@/service/refusal';
import type { Moment } from '@/service/tables/game';
import { games } from '@/service/tables/games';

/**
 * A game fills in only some fields of a room view, so all of them are optional here.
 */
const viewSchema = roomView.partial();

export const idOf = (seat: number) => `0000000${seat}-0000-4000-8000-000000000000`;

type Given = { asked?: readonly number[]; chance?: number };

/** Opens a game among people, whose host sits first. */
export function openGame(name: RoomGame, count: number, { asked = [], chance = 0.4 }: Given = {}) {
  const game = games[name];
  // Every random number is the same `chance`, which makes each run repeatable.
  const moment: Moment = { now: 1000, random: () => chance };
  const players = Array.from({ length: count }, (_, seat) => ({
    id: idOf(seat),
    name: `P${seat}`,
    avatarId: 1,
  }));
  // The first half of the seats is team 0. With 5 players, seats 0, 1 and 2 are below 2.5, and
  // seats 3 and 4 form team 1.
  const teams = players.map((_, seat) => (seat < count / 2 ? 0 : 1) as 0 | 1);
  const table = {
    code: '0123456789AB',
    locale: 'en',
    speed: 'normal',
    first: null,
    asked,
  } as const;
  let state = game.start({ ...table, players, teams, options: {} }, moment);
  let round = 0;
  const view = (seat = 0): RoomView => {
    const { error, data } = viewSchema.safeParse(game.view(state, seat, moment.now));
    expect(error).toBeUndefined();
    round = data!.round ?? 0;
    return data as RoomView;
  };
  return {
    view,
    // Runs at most one due step, even if the time that passes would be enough for several.
    wait: (milliseconds: number) => {
      moment.now += milliseconds;
      const due = game.dueAt?.(state) ?? null;
      if (due !== null && due <= moment.now) state = game.runDue!(state, moment);
    },
    /** Returns the code of the refusal, or null if the action was accepted. */
    act: (player: number, type: RoomActionType, more: Partial<RoomAction> = {}) => {
      // Refreshes `round`, so that the action carries the current one and is not refused as stale.
      // A test can still send another round through `more`.
      view();
      const action = { requestId: idOf(9), type, round, ...more };
      try {
        state = game.act(state, { player, host: player === 0, action }, moment);
        return null;
      } catch (error) {
        // Only refusals are results that a test may expect. Any other error is a failure and has
        // to surface.
        if (!(error instanceof Refusal)) throw error;
        return error.code;
      }
    },
    /** Lets the players go on after a break in which all phones were put away. */
    goOn: () => {
      state = game.restartClock!(state, moment);
    },
    /** Makes only these players absent. */
    miss: (...absent: number[]) => {
      state = game.setAttendance!(state, { absent, host: 0 }, moment);
    },
    outcome: () => game.outcome!(state),
    asked: () => game.askedQuestions!(state),
  };
}
