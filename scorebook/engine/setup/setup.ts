import type { SheetGame } from '@/contracts/results';
import { GAME_SHAPES, type SheetMode } from '@/scorebook/engine/games';
import type { SheetRules } from '@/scorebook/engine/house-rules';
import type { ScoreSheet, SheetPlayer } from '@/scorebook/engine/sheet';

export type SetupStep = 'game' | 'mode' | 'players' | 'teams' | 'seats' | 'rules';

/** The players' choices for a new game so far. */
export type SheetSetupState = {
  step: SetupStep;
  game: SheetGame | null;
  mode: SheetMode | null;
  /** The names are stored as typed, and cleaned up when the sheet is created. */
  players: SheetPlayer[];
  /** The player ids of each team; both lists are empty until players are assigned. */
  teams: [string[], string[]];
  teamNames: [string | null, string | null];
  /** The player ids by seat; null while the seats follow from the list of players and the teams. */
  seats: string[] | null;
  startId: string | null;
  rules: SheetRules | null;
  origin: ScoreSheet['origin'];
};

export const emptySetup = (origin: ScoreSheet['origin'] = 'games'): SheetSetupState => ({
  step: 'game',
  game: null,
  mode: null,
  players: [],
  teams: [[], []],
  teamNames: [null, null],
  seats: null,
  startId: null,
  rules: null,
  origin,
});

type Choice = Pick<SheetSetupState, 'game' | 'mode'>;

export function setupSteps({ game, mode }: Choice): SetupStep[] {
  if (!game) return ['game'];
  const { modes, firstTurn } = GAME_SHAPES[game];
  const steps: [SetupStep, boolean][] = [
    ['game', true],
    ['mode', modes.length > 1],
    ['players', true],
    ['teams', mode === 'teams'],
    ['seats', firstTurn !== null],
    ['rules', true],
  ];
  return steps.flatMap(([step, needed]) => (needed ? [step] : []));
}

function neighbour(setup: SheetSetupState, steps: 1 | -1): SetupStep | null {
  const all = setupSteps(setup);
  const index = all.indexOf(setup.step);
  return (index < 0 ? undefined : all[index + steps]) ?? null;
}

export const nextSetupStep = (setup: SheetSetupState) => neighbour(setup, 1);
export const previousSetupStep = (setup: SheetSetupState) => neighbour(setup, -1);

/**
 * The steps to show as dots. While the game or its mode is being chosen, these are the steps of the
 * longest setup that is still possible. The rules have no dot.
 */
export function setupDots({ step, game, mode }: SheetSetupState): SetupStep[] {
  if (!game || step === 'game') return ['game', 'mode', 'players', 'teams', 'seats'];
  const mayHaveTeams = step === 'mode' && GAME_SHAPES[game].modes.includes('teams');
  const steps = setupSteps({ game, mode: mayHaveTeams ? 'teams' : mode });
  return steps.filter((one) => one !== 'rules');
}
