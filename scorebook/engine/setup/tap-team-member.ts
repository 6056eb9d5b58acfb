import { setupReducer } from './reducer';
import type { SheetSetupState } from './setup';

/**
 * Handles a tap on a player, who joins a team or changes to the other one. If that team is full,
 * one of its members changes places with the player.
 */
export function tapTeamMember(setup: SheetSetupState, id: string): SheetSetupState {
  const { teams } = setup;
  const assign = (from: SheetSetupState, player: string, team: 0 | 1 | null) =>
    setupReducer(from, { type: 'ASSIGN_TEAM', id: player, team });

  const own = teams.findIndex((team) => team.includes(id));
  if (own < 0) {
    const joined = assign(setup, id, 0);
    return joined === setup ? assign(setup, id, 1) : joined;
  }
  const [from, to] = own === 0 ? ([0, 1] as const) : ([1, 0] as const);
  const moved = assign(setup, id, to);
  if (moved !== setup) return moved;

  const partner = teams[to][teams[from].indexOf(id)] ?? teams[to][teams[to].length - 1];
  return assign(assign(assign(setup, partner, null), id, to), partner, from);
}
