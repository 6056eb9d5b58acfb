/*
 * Decides for each step of the setup whether the players can go on, and which problem to show if
 * not. checkStep judges one step from the current state without changing it. Its helpers
 * playersFit and nameProblems also serve createSheet, so both places apply the same limits and
 * name rules.
 */
import { isSameSpelling } from '@/contracts/names';
import { GAME_SHAPES } from '@/scorebook/engine/games';
import { cleanName } from '@/scorebook/engine/names';

import type { SetupStep, SheetSetupState } from './setup';
import { teamsFit } from './teams';

export type StepCheck = {
  ok: boolean;
  issue: 'players' | 'names' | 'teams' | 'start' | null;
  /** What is wrong with a name, by player id. */
  names: Record<string, 'missing' | 'taken'>;
};

/** Whether the players can go on from a step, and what is missing. */
export function checkStep(setup: SheetSetupState, step: SetupStep): StepCheck {
  const { game, mode, players, startId, rules } = setup;
  // The issue is dropped when the step is fine, so callers below can pass it unconditionally. A
  // failure without an issue keeps null.
  const result = (ok: boolean, issue: StepCheck['issue'] = null): StepCheck => ({
    ok,
    issue: ok ? null : issue,
    names: {},
  });
  if (!game) return result(false);

  const shape = GAME_SHAPES[game];
  switch (step) {
    case 'game':
      return result(true);
    case 'mode':
      return result(mode !== null && shape.modes.includes(mode));
    case 'players': {
      const names = nameProblems(setup);
      // A wrong number of players is reported before bad names, but the names are still passed
      // along.
      if (!playersFit(setup)) return { ok: false, issue: 'players', names };
      return { ...result(Object.keys(names).length === 0, 'names'), names };
    }
    case 'teams':
      return result(mode !== 'teams' || teamsFit(game, setup), 'teams');
    case 'seats':
      // The start must be one of the current players, unless the game has no first turn to choose.
      return result(!shape.firstTurn || players.some(({ id }) => id === startId), 'start');
    case 'rules':
      return result(rules !== null);
  }
}

export function playersFit({ game, players }: SheetSetupState): boolean {
  if (!game) return false;
  const { min, max } = GAME_SHAPES[game].seats;
  return players.length >= min && players.length <= max;
}

export function nameProblems({ players }: SheetSetupState): StepCheck['names'] {
  const clean = players.map(({ id, name }) => ({ id, name: cleanName(name) }));
  const problems: StepCheck['names'] = {};
  for (const { id, name } of clean) {
    // Each name is compared with all others, not just earlier ones, so two players called Sam are
    // both marked. Missing names are skipped.
    const isTaken = (own: string) =>
      clean.some((other) => other.id !== id && other.name && isSameSpelling(other.name, own));
    if (name === null) problems[id] = 'missing';
    else if (isTaken(name)) problems[id] = 'taken';
  }
  return problems;
}
