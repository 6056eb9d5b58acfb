import { startPosition, type TawlaPair, type TawlaPosition, type TawlaVariant } from './board';

export type TawlaRules = {
  /** A trapped checker keeps its seat from bearing off, wherever it stands. */
  noBearOffWhilePinned: boolean;
  /** Trapping the last checker on the opponent's starting point wins the game at once. */
  startPinWins: boolean;
  startPinPoints: number;
};

/**
 * A move of one checker by one die. `from` and `to` are in the numbering of the seat that moves.
 */
export type TawlaStep = {
  from: number;
  to: number;
  die: number;
  /** It sends a lone opposing checker to the bar. */
  hit: boolean;
  /** It traps a lone opposing checker. */
  pin: boolean;
};

export type TawlaLogEntry = {
  seat: number;
  dice: readonly number[];
  steps: readonly TawlaStep[];
};

export type TawlaResult =
  | { winner: number; kind: 'single' | 'mars' | 'start-pin'; points: number }
  | { winner: number; kind: 'draw'; points: number; reason: 'deadlock' };

/** A match of one or more games: plain data, each action returns a new record. */
export type TawlaState = TawlaPosition & {
  v: 1;
  variant: TawlaVariant;
  rules: TawlaRules;
  /** The seat that is to roll or to move; after a won game, its winner. */
  turn: number;
  phase: 'opening' | 'roll' | 'move' | 'over';
  /** The dice as rolled. Like the other fields of a turn, empty outside the phase "move". */
  dice: readonly number[];
  /** The dice still to play: four of them after a double. */
  remaining: readonly number[];
  /**
   * The opening roll, a die for each seat. Null before it, and in a game that the last winner
   * begins.
   */
  opening: TawlaPair | null;
  /** The position to which `undo` returns. */
  turnStart: (TawlaPosition & { remaining: readonly number[] }) | null;
  turnSteps: readonly TawlaStep[];
  /** Whether the roll allows no step. */
  passed: boolean;
  score: TawlaPair;
  matchTo: number;
  gameNo: number;
  result: TawlaResult | null;
  /** The seat that won the match; -1 while it goes on. */
  matchWinner: number;
  /** The last turns of this game, oldest first. */
  log: readonly TawlaLogEntry[];
  /** Counts the accepted actions. */
  revision: number;
};

export const TAWLA_LOG_LIMIT = 40;
export const TAWLA_MATCH_TARGETS = [1, 3, 5, 7] as const;
const DEFAULT_TARGET = 3;

export const TAWLA_DEFAULT_RULES: Record<TawlaVariant, TawlaRules> = {
  frangi: { noBearOffWhilePinned: false, startPinWins: false, startPinPoints: 2 },
  mahbusa: { noBearOffWhilePinned: true, startPinWins: true, startPinPoints: 2 },
};

export const betweenTurns = {
  dice: [],
  remaining: [],
  turnStart: null,
  turnSteps: [],
  passed: false,
} satisfies Partial<TawlaState>;

export type TawlaOptions = {
  variant?: TawlaVariant;
  /** A number that is not a match target counts as 3. */
  matchTo?: number;
  rules?: Partial<TawlaRules>;
};

export function newTawla({ variant: asked, matchTo, rules }: TawlaOptions = {}): TawlaState {
  const variant = asked === 'mahbusa' ? asked : 'frangi';
  return {
    v: 1,
    variant,
    rules: { ...TAWLA_DEFAULT_RULES[variant], ...rules },
    ...startPosition(variant),
    turn: 0,
    phase: 'opening',
    ...betweenTurns,
    opening: null,
    score: [0, 0],
    matchTo: TAWLA_MATCH_TARGETS.find((target) => target === matchTo) ?? DEFAULT_TARGET,
    gameNo: 1,
    result: null,
    matchWinner: -1,
    log: [],
    revision: 0,
  };
}
