import { areDistinct, playerName } from '@/games/session/names';

import { DOMINO_DEFAULT_TARGET, type DominoTarget } from './rules/match';
import type { DominoMode } from './rules/state';
import type { DominoMatchSetup } from './session';

/** A match that is being set up. Players are known by their place in `names`. */
export type DominoDraft = {
  step: 'mode' | 'players' | 'teams';
  mode: DominoMode | null;
  /** The names as typed. */
  names: string[];
  /** The two players of each team, or fewer while the teams are being formed. */
  teams: [number[], number[]];
  /** Whether the two players of the second team have swapped their seats. */
  swapped: boolean;
  target: DominoTarget;
};

const noTeams = () => ({ teams: [[], []] as DominoDraft['teams'], swapped: false });

export const emptyDraft = (): DominoDraft => ({
  step: 'mode',
  mode: null,
  names: ['', ''],
  ...noTeams(),
  target: DOMINO_DEFAULT_TARGET,
});

export function namesReady(names: readonly string[]): boolean {
  const normal = names.map((name) => playerName(name)).filter((name) => name !== null);
  return normal.length === names.length && areDistinct(normal);
}

export function chooseMode(draft: DominoDraft, mode: DominoMode): DominoDraft {
  const missing =
    mode === 'teams' ? Array<string>(Math.max(0, 4 - draft.names.length)).fill('') : [];
  const names = [...draft.names, ...missing].slice(0, 4);
  return { ...draft, ...noTeams(), mode, step: 'players', names };
}

export function goBack(draft: DominoDraft): DominoDraft {
  return { ...draft, step: draft.step === 'teams' ? 'players' : 'mode' };
}

export function renamed(draft: DominoDraft, names: string[]): DominoDraft {
  return { ...draft, ...noTeams(), names };
}

/**
 * Puts a player without a team into the first team with room. A player with a team changes to the
 * other one or, if it is full, leaves their team.
 */
export function tapMember(draft: DominoDraft, index: number): DominoDraft {
  const from = draft.teams.findIndex((team) => team.includes(index));
  const others = draft.teams.map((team) => team.filter((member) => member !== index));
  const to = others.findIndex((team, side) => side !== from && team.length < 2);
  if (from < 0 && to < 0) return draft;
  const [first, second] = others.map((team, side) => (side === to ? [...team, index] : team));
  return { ...draft, teams: [first, second], swapped: false };
}

export function drawTeams(draft: DominoDraft, [a, b, c, d]: readonly number[]): DominoDraft {
  return {
    ...draft,
    teams: [
      [a, b],
      [c, d],
    ],
    swapped: false,
  };
}

export const teamsReady = ({ teams }: DominoDraft): boolean =>
  teams.every((team) => team.length === 2);

/**
 * Returns the players in the order of their turns, partners across from each other; null while a
 * team is incomplete.
 */
export function seating(draft: DominoDraft): number[] | null {
  if (draft.mode === 'solo') return draft.names.map((_, seat) => seat);
  if (!teamsReady(draft)) return null;
  const [[a, c], second] = draft.teams;
  const [b, d] = draft.swapped ? [...second].reverse() : second;
  return [a, b, c, d];
}

export function draftSetup(draft: DominoDraft): DominoMatchSetup | null {
  const order = seating(draft);
  return draft.mode && order && { mode: draft.mode, target: draft.target, order };
}
