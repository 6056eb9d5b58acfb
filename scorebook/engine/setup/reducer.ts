/*
 * Applies one tap at a time to the setup and returns a new state, leaving the old one untouched.
 * Choices that rest on others are cleared along with them: a new game or mode resets teams, seats
 * and rules, and a change to players or teams drops the chosen seats, so that resolveSeats works
 * out an order again. The start is kept as a player id and not as a seat, so it stays with the
 * player when seats change.
 */
import { isWhole } from '@/cards/trick/whole-numbers';
import { AVATAR_COUNT } from '@/contracts/avatars';
import type { SheetGame } from '@/contracts/results';
import { isSeatOf } from '@/scorebook/engine/checks';
import { GAME_SHAPES, type SheetMode } from '@/scorebook/engine/games';
import { defaultRules, type SheetRules, validRules } from '@/scorebook/engine/house-rules';
import { PLAYER_IDS } from '@/scorebook/engine/sheet';

import { isOrderOf, resolveSeats } from './seats';
import { emptySetup, setupSteps, type SetupStep, type SheetSetupState } from './setup';
import { teamLimit } from './teams';

export type SetupAction =
  | { type: 'SET_GAME'; game: SheetGame }
  | { type: 'SET_MODE'; mode: SheetMode }
  | { type: 'ADD_PLAYER'; name?: string; face?: number }
  | { type: 'REMOVE_PLAYER'; id: string }
  | { type: 'RENAME_PLAYER'; id: string; name: string }
  | { type: 'SET_FACE'; id: string; face: number }
  /** Null when the phone's owner does not play. */
  | { type: 'SET_ME'; id: string | null }
  | { type: 'ASSIGN_TEAM'; id: string; team: 0 | 1 | null }
  /** Indexes in the list of players; the first half becomes the first team. */
  | { type: 'DRAW_TEAMS'; order: number[] }
  | { type: 'SET_TEAM_NAME'; team: 0 | 1; name: string | null }
  | { type: 'SET_SEATS'; seats: string[] }
  | { type: 'SWAP_SEATS'; a: number; b: number }
  | { type: 'SET_START'; seat: number }
  | { type: 'SET_RULES'; rules: SheetRules }
  | { type: 'GO'; step: SetupStep };

/** The setup after one tap, or the very same setup when the tap does not apply. */
export function setupReducer(setup: SheetSetupState, action: SetupAction): SheetSetupState {
  const { game, mode, players } = setup;
  switch (action.type) {
    case 'SET_GAME': {
      // An own-key check, so that inherited names such as toString do not pass as games.
      if (!Object.hasOwn(GAME_SHAPES, action.game)) return setup;
      const { modes, defaultMode } = GAME_SHAPES[action.game];
      const step = modes.length > 1 ? 'mode' : 'players';
      // withMode keeps the current step, so the next one is set after it. The mode step is skipped
      // when the game has a single mode.
      return { ...withMode(setup, action.game, defaultMode), step };
    }
    case 'SET_MODE':
      if (!game || !GAME_SHAPES[game].modes.includes(action.mode)) return setup;
      return withMode(setup, game, action.mode);
    case 'ADD_PLAYER': {
      // Takes the first unused id, so the id of a removed player can come back for someone new.
      // With every id in use, the tap does nothing.
      const id = PLAYER_IDS.find((one) => players.every((player) => player.id !== one));
      if (!id) return setup;
      const { name = '', face } = action;
      const player = { id, name, face: isFace(face) ? face : firstFreeFace(setup) };
      return { ...setup, players: [...players, player], seats: null };
    }
    case 'REMOVE_PLAYER':
      return removePlayer(setup, action.id);
    case 'RENAME_PLAYER':
      return changePlayer(setup, action.id, { name: action.name });
    case 'SET_FACE':
      return isFace(action.face) ? changePlayer(setup, action.id, { face: action.face }) : setup;
    case 'SET_ME':
      // Rebuilds every player without the mark and sets it on one at most, so two players can't
      // both be the owner. A null id clears it everywhere.
      return {
        ...setup,
        players: players.map(({ id, name, face }) => ({
          id,
          name,
          face,
          ...(id === action.id && { me: true }),
        })),
      };
    case 'ASSIGN_TEAM':
      return assignTeam(setup, action.id, action.team);
    case 'DRAW_TEAMS': {
      // The order must hold each player index exactly once, or somebody would be missing from the
      // teams or be drawn twice.
      if (mode !== 'teams' || !isOrderOf(action.order, [...players.keys()])) return setup;
      const drawn = action.order.map((index) => players[index].id);
      // An odd player goes to the first team: five players split into 3 and 2.
      const half = Math.ceil(drawn.length / 2);
      return { ...setup, teams: [drawn.slice(0, half), drawn.slice(half)], seats: null };
    }
    case 'SET_TEAM_NAME': {
      const [first, second] = setup.teamNames;
      const { team, name } = action;
      return { ...setup, teamNames: team === 0 ? [name, second] : [first, name] };
    }
    case 'SET_SEATS': {
      const ids = players.map(({ id }) => id);
      return isOrderOf(action.seats, ids) ? { ...setup, seats: action.seats } : setup;
    }
    case 'SWAP_SEATS': {
      const { a, b } = action;
      if (!isSeatOf(a, players.length) || !isSeatOf(b, players.length)) return setup;
      // Starts from the order in effect, which may be the automatic one, and stores the outcome as
      // chosen seats. Swapping 0 and 2 in A, B, C, D gives C, B, A, D.
      const order = resolveSeats(setup);
      const seats = order.map((id, seat) => (seat === a ? order[b] : seat === b ? order[a] : id));
      return { ...setup, seats };
    }
    case 'SET_START': {
      // No seat beyond the fourth can start, even with more players, which matches the limit in
      // createSheet.
      const applies =
        game && GAME_SHAPES[game].firstTurn && isSeatOf(action.seat, Math.min(4, players.length));
      return applies ? { ...setup, startId: resolveSeats(setup)[action.seat] } : setup;
    }
    case 'SET_RULES':
      if (!game || !mode || !validRules(game, mode, action.rules)) return setup;
      return { ...setup, rules: action.rules };
    case 'GO':
      // Checks only that the step belongs to this setup, not that earlier steps are complete.
      return setupSteps(setup).includes(action.step) ? { ...setup, step: action.step } : setup;
    default:
      return setup;
  }
}

/**
 * Sets the game and its mode. Teams, seats and rules depend on them, and go back to their defaults.
 */
function withMode(setup: SheetSetupState, game: SheetGame, mode: SheetMode): SheetSetupState {
  const { step, players, origin } = setup;
  // Starts from an empty setup and carries over just the step, players and origin, so team names
  // and the start are lost too. Choosing the same mode again also resets them.
  return { ...emptySetup(origin), step, game, mode, players, rules: defaultRules(game) };
}

const isFace = (face: unknown): face is number => isWhole(face, 0, AVATAR_COUNT - 1);

function firstFreeFace({ players }: SheetSetupState): number {
  const worn = players.map(({ face }) => face);
  const free = Array.from({ length: AVATAR_COUNT }, (_, face) => face);
  // Once all faces are worn, face 0 is shared.
  return free.find((face) => !worn.includes(face)) ?? 0;
}

function changePlayer(
  setup: SheetSetupState,
  id: string,
  change: { name: string } | { face: number },
): SheetSetupState {
  const players = setup.players.map((player) =>
    player.id === id ? { ...player, ...change } : player,
  );
  return { ...setup, players };
}

function removePlayer(setup: SheetSetupState, id: string): SheetSetupState {
  const players = setup.players.filter((player) => player.id !== id);
  if (players.length === setup.players.length) return setup;
  const startId = setup.startId === id ? null : setup.startId;
  // The id must leave the teams and the start as well, because ADD_PLAYER may give it to someone
  // else, who would inherit both.
  return { ...setup, players, teams: without(setup.teams, id), seats: null, startId };
}

function without([first, second]: SheetSetupState['teams'], id: string): [string[], string[]] {
  // Filtering makes new lists, which is why assignTeam can push into one without changing the
  // previous state.
  return [first.filter((one) => one !== id), second.filter((one) => one !== id)];
}

function assignTeam(setup: SheetSetupState, id: string, team: 0 | 1 | null): SheetSetupState {
  const { game, mode, players } = setup;
  if (!game || mode !== 'teams' || !players.some((player) => player.id === id)) return setup;
  const teams = without(setup.teams, id);
  if (team !== null) {
    // The player has already been taken out, so choosing their own full team again still works. If
    // another team is full, the old setup is returned and the player stays where they were. A null
    // team skips this and leaves them without one.
    if (teams[team].length >= teamLimit(game)) return setup;
    teams[team].push(id);
  }
  return { ...setup, teams, seats: null };
}
