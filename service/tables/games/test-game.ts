/*
 * Lets tests play a game for four from its start to its outcome, with every move taken from a
 * function they pass in. `playOut` asks the game who is on turn, plays that choice, and moves on
 * by itself when nobody is.
 */
import type {
  AnyGame,
  ComputerAction,
  Moment,
  OnlineGame,
  TableOptions,
} from '@/service/tables/game';

export const players = [1, 2, 3, 4].map((number) => ({
  id: `0000000${number}-0000-4000-8000-000000000000`,
  name: `P${number}`,
  avatarId: number,
}));

const setup = {
  code: '0123456789AB',
  locale: 'en',
  players,
  teams: [],
  first: null,
  speed: 'normal',
  asked: [],
} as const;

export type Choose = NonNullable<AnyGame['choose']>;

/** Plays a game to its end and gives back its last state. `choose` decides for all four players. */
export function playOut<State>(
  game: OnlineGame<State>,
  options: TableOptions,
  random: () => number,
  choose: (state: State, player: number, moment: Moment) => ComputerAction,
): State {
  // Time stands still at 0. Due steps are run as soon as nobody is on turn, without looking at
  // when they are due.
  const moment: Moment = { now: 0, random };
  const act = (state: State, player: number, choice: ComputerAction) => {
    const action = { requestId: players[player]!.id, round: 0, ...choice };
    return game.act(state, { player, host: player === 0, action }, moment);
  };
  let state = game.start({ ...setup, options }, moment);
  for (let step = 0; step < 20_000; step += 1) {
    if (game.outcome!(state)) return state;
    // If several players may answer together, only the first is asked; the next round of the loop
    // finds those who are left.
    const player = game.turn!(state)?.players[0];
    if (player !== undefined) state = act(state, player, choose(state, player, moment));
    else state = game.runDue?.(state, moment) ?? act(state, 0, { type: 'next' });
  }
  throw new Error('endless');
}
