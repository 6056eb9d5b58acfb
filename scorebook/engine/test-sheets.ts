/*
 * Builds score sheets for tests through the engine's own setup reducer and actions, so a test
 * starts from a state that the engine itself made. `setupFor` feeds `newSheet`, and `after` and
 * `played` then carry the sheet forward, one step on the result of the one before. The id and the
 * default time are fixed, which keeps results comparable. A refused setup or step throws at once.
 */
import type { SheetGame } from '@/contracts/results';

import type { SheetAction } from './actions/action';
import { applySheet } from './actions/apply';
import { GAME_SHAPES, type SheetMode } from './games';
import type { SheetRules } from './house-rules';
import type { RoundInput } from './round';
import { createSheet } from './setup/create-sheet';
import { setupReducer } from './setup/reducer';
import { emptySetup, type SheetSetupState } from './setup/setup';
import type { ScoreSheet } from './sheet';

const NAMES = ['Amal', 'Basel', 'Carla', 'Dana', 'Elias', 'Farah', 'Ghada', 'Hadi'];
export const ID = '0a1b2c3d-4e5f-4a6b-8c7d-9e0f1a2b3c4d';
export const AT = '2026-05-01T20:00:00.000Z';

export type TableOptions = {
  mode?: SheetMode;
  players?: number;
  /**
   * Has an effect just in games whose shape has `firstTurn`; seat 0 starts when it is left out.
   */
  start?: number;
  rules?: Partial<SheetRules>;
};

/** A finished setup, players seated in the order of `NAMES`. */
export function setupFor(game: SheetGame, options: TableOptions = {}): SheetSetupState {
  const { seats, defaultMode, firstTurn } = GAME_SHAPES[game];
  const { mode = defaultMode, players = Math.min(4, seats.max), start, rules } = options;
  let setup = setupReducer(emptySetup(), { type: 'SET_GAME', game });
  setup = setupReducer(setup, { type: 'SET_MODE', mode });
  for (const name of NAMES.slice(0, players)) {
    setup = setupReducer(setup, { type: 'ADD_PLAYER', name });
  }
  // Puts the even places before the odd ones: four players give 0, 2, 1, 3.
  const order = [...Array(players).keys()].sort((a, b) => (a % 2) - (b % 2) || a - b);
  setup = setupReducer(setup, { type: 'DRAW_TEAMS', order });
  if (firstTurn) setup = setupReducer(setup, { type: 'SET_START', seat: start ?? 0 });
  // The wanted rules go on last and past the reducer, so they win over those set by the game and
  // mode.
  return { ...setup, rules: { ...setup.rules, ...rules } as SheetRules };
}

export function newSheet(game: SheetGame, options: TableOptions = {}): ScoreSheet {
  const created = createSheet(setupFor(game, options), { id: ID, at: AT });
  if (!created.ok) throw new Error(created.error);
  return created.sheet;
}

/**
 * The conditional type applies `Omit` to each action of the union by itself. A plain `Omit` on the
 * union would keep just the fields that the actions share.
 */
type Untimed<Action> = Action extends unknown ? Omit<Action, 'at'> & { at?: string } : never;
export type Step = Untimed<SheetAction>;

/**
 * The step is spread after `AT`, so a step with its own time keeps it.
 */
export const apply = (sheet: ScoreSheet, step: Step) =>
  applySheet(sheet, { at: AT, ...step } as SheetAction);

/** The sheet after steps that must all succeed. */
export function after(sheet: ScoreSheet, ...steps: Step[]): ScoreSheet {
  return steps.reduce((before, step) => {
    const change = apply(before, step);
    if (!change.ok) throw new Error(`${step.type}: ${change.error}`);
    return change.sheet;
  }, sheet);
}

/** Records rounds, numbered from the sheet's next one: "r0", "r1" and so on. */
export const played = (sheet: ScoreSheet, ...inputs: RoundInput[]): ScoreSheet =>
  inputs.reduce(
    (before, input) => after(before, { type: 'round', id: `r${before.rounds.length}`, input }),
    sheet,
  );
