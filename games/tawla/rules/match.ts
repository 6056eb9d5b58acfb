/*
 * Applies one action to a match and returns a new record, or the same object when the action is
 * refused. `tawlaStep` lets `afterAction` check the phase and the input, then counts the change in
 * `revision`. Within a turn, `roll` sets the dice and a snapshot for undo, `play` uses up one die
 * per step, and `endTurn` logs the turn and passes it on. A win or a deadlock leads to the phase
 * "over", which `nextGame` leaves while the match has no winner. Existing records are not
 * modified, which the snapshot and the comparison by identity rely on.
 */
import { isWhole } from '@/cards/trick/whole-numbers';

import { startPosition, TAWLA_CHECKERS, opponent, type TawlaPair } from './board';
import { tawlaSteps, tawlaTurnDone } from './legal-steps';
import { applyRaw, isStartPin, stepsForDie } from './single-steps';
import { betweenTurns, TAWLA_LOG_LIMIT, type TawlaState, type TawlaStep } from './state';

/** A step as a player asks for it. The rules add whether it hits or traps a checker. */
export type TawlaMove = Pick<TawlaStep, 'from' | 'to' | 'die'>;

export type TawlaAction =
  /** One die for each seat: the seat with the higher one begins. */
  | { type: 'opening'; dice: readonly number[] }
  | { type: 'roll'; dice: readonly number[] }
  | { type: 'step'; step: TawlaMove }
  /** Takes back all steps of the current turn. */
  | { type: 'undo' }
  | { type: 'end' }
  | { type: 'next-game' };

/** Returns the match after an action, or `state` itself when the action is not allowed. */
export function tawlaStep(state: TawlaState, action: TawlaAction): TawlaState {
  const next = afterAction(state, action);
  // Identity is the sign of refusal, so a branch that returned an unchanged copy would count as an
  // accepted action.
  return next === state ? state : { ...next, revision: state.revision + 1 };
}

function afterAction(state: TawlaState, action: TawlaAction): TawlaState {
  const { phase } = state;
  switch (action.type) {
    case 'opening':
      return phase === 'opening' && isRoll(action.dice) ? open(state, action.dice) : state;
    case 'roll':
      return phase === 'roll' && isRoll(action.dice) ? roll(state, action.dice) : state;
    case 'step': {
      const asked = action.step;
      // The step found in the list is played, not the one asked for, so `hit` and `pin` come from
      // the rules. If the step is missing, the first comparison is already false and `asked.to` is
      // not read.
      const step = tawlaSteps(state).find(
        ({ from, to, die }) => from === asked?.from && to === asked.to && die === asked.die,
      );
      return step ? play(state, step) : state;
    }
    case 'undo':
      // The snapshot restores the position and the dice still to play. A win clears it, so a
      // finished game cannot be taken back.
      return state.turnStart && state.turnSteps.length > 0
        ? { ...state, ...state.turnStart, turnSteps: [] }
        : state;
    case 'end':
      return tawlaTurnDone(state) ? endTurn(state) : state;
    case 'next-game':
      return phase === 'over' && state.matchWinner === -1 ? nextGame(state) : state;
    default:
      return state;
  }
}

function isRoll(dice?: readonly number[]): dice is TawlaPair {
  return dice?.length === 2 && dice.every((die) => isWhole(die, 1, 6));
}

function open(state: TawlaState, [first, second]: TawlaPair): TawlaState {
  const opened: TawlaState = { ...state, opening: [first, second] };
  // After a tie the phase stays "opening", and the next opening roll replaces these dice. The
  // opening dice are not played: the seat that begins rolls anew.
  return first === second ? opened : { ...opened, turn: first > second ? 0 : 1, phase: 'roll' };
}

function roll(state: TawlaState, [first, second]: TawlaPair): TawlaState {
  const { points, bar, off } = state;
  const remaining = first === second ? [first, first, first, first] : [first, second];
  const rolled: TawlaState = {
    ...state,
    phase: 'move',
    dice: [first, second],
    remaining,
    turnStart: { points, bar, off, remaining },
  };
  // Before any step is made, a turn that is already done means that the roll allows none. The
  // check needs the new phase and dice, so it runs on the finished record.
  return { ...rolled, passed: tawlaTurnDone(rolled) };
}

function play(state: TawlaState, step: TawlaStep): TawlaState {
  const next = { ...state, ...applyRaw(state, step), turnSteps: [...state.turnSteps, step] };
  const { off, turn } = next;
  // Bearing off the last checker is worth 2 points if the opponent has borne off none, otherwise
  // 1.
  if (off[turn] === TAWLA_CHECKERS) {
    return off[opponent(turn)] === 0 ? win(next, 'mars', 2) : win(next, 'single', 1);
  }
  return isStartPin(next, step) ? win(next, 'start-pin', next.rules.startPinPoints) : next;
}

function win(state: TawlaState, kind: 'single' | 'mars' | 'start-pin', points: number): TawlaState {
  const { turn, matchTo } = state;
  const [first, second] = state.score;
  // `turn` is the winner here. With a target of 3, a score of [2, 0] and a mars for seat 0 give
  // [4, 0], which wins the match.
  const score: TawlaPair = turn === 0 ? [first + points, second] : [first, second + points];
  return {
    ...logTurn(state),
    phase: 'over',
    score,
    result: { winner: turn, kind, points },
    matchWinner: score[turn] >= matchTo ? turn : -1,
  };
}

function endTurn(state: TawlaState): TawlaState {
  const next: TawlaState = { ...logTurn(state), turn: opponent(state.turn), phase: 'roll' };
  // `passed` is read from `state` because `logTurn` has cleared it in `next`. A deadlock that a
  // step brings about is therefore found at the next pass.
  return state.passed && deadlocked(state)
    ? {
        ...next,
        phase: 'over',
        result: { winner: -1, kind: 'draw', points: 0, reason: 'deadlock' },
      }
    : next;
}

function logTurn(state: TawlaState): TawlaState {
  const { turn: seat, dice, turnSteps: steps, log } = state;
  return {
    ...state,
    ...betweenTurns,
    log: [...log, { seat, dice, steps }].slice(-TAWLA_LOG_LIMIT),
  };
}

/** Whether neither seat can ever move again, whatever it rolls. */
function deadlocked(state: TawlaState): boolean {
  // One die at a time is enough: if none of the six values moves a checker of either seat, the
  // position can no longer change.
  return [0, 1].every((turn) =>
    [1, 2, 3, 4, 5, 6].every((die) => stepsForDie({ ...state, turn }, die).length === 0),
  );
}

function nextGame(state: TawlaState): TawlaState {
  const { variant, gameNo, result } = state;
  // A won game leaves `turn` at the winner, who begins the next one. A draw has no winner, so the
  // opening roll decides again.
  const drawn = result?.kind === 'draw';
  return {
    ...state,
    ...startPosition(variant),
    turn: drawn ? 0 : state.turn,
    phase: drawn ? 'opening' : 'roll',
    opening: null,
    gameNo: gameNo + 1,
    result: null,
    log: [],
  };
}
