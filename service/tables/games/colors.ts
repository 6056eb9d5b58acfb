import {
  applyColorMatchAction,
  CARD_COLORS,
  COLOR_DEFAULT_RULES,
  type ColorAction,
  type ColorEvent,
  type ColorMatchState,
  colorSideOf,
  colorTimeoutAction,
  createColorMatch,
  decideColorBot,
  type PlayerCount,
  projectColorMatch,
  projectColorRound,
  startNextColorRound,
} from '@/cards/colors';
import { CardCoreError, type CardCoreErrorCode } from '@/cards/kernel';
import type { RoomAction } from '@/contracts/table/action';
import type { ColorTable } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';
import { Refusal } from '@/service/refusal';
import type { ComputerAction, Moment, OnlineGame } from '@/service/tables/game';

import { anyOtherSeat, LAST_CARDS_MS } from './last-cards';
import { newSeed } from './seed';

const NEXT_ROUND_MS = 20_000;
/**
 * How much longer the computer waits before it catches a player who has not called the last card:
 * they may still do so, and need a moment to notice.
 */
const CATCH_DELAY_MS = 2000;
const SHOWN_EVENTS = 16;

type State = {
  code: string;
  table: ColorTable;
  /** The number of the present match at this table, counted from 1. */
  number: number;
  match: ColorMatchState;
  /**
   * The match after the end of a round. It is held back for a moment, while players look at the
   * last cards.
   */
  result?: ColorMatchState | null;
  events: ColorEvent[];
  nextAt: number | null;
};

const DEFAULT_TABLE: ColorTable = { rules: COLOR_DEFAULT_RULES, partners: false, bots: 'normal' };

export const colorGame: OnlineGame<State> = {
  start({ code, first, players, options }, moment) {
    const table = options.colorTable ?? DEFAULT_TABLE;
    const playerCount = players.length as PlayerCount;
    return opened({ code, table, number: 1 }, playerCount, first ?? 0, moment);
  },

  act(state, { player, host, action }, moment) {
    const { match, events } = state;
    if (action.type === 'color-next') {
      if (match.phase === 'between-rounds') return nextRound(state);
      if (match.phase !== 'finished') throw new Refusal('wrong_phase');
      if (!host) throw new Refusal('host_only');
      const dealer = (match.round.dealer + 1) % match.playerCount;
      return opened({ ...state, number: state.number + 1 }, match.playerCount, dealer, moment);
    }
    const move = moveOf(action);
    if (!move || match.phase !== 'playing') throw new Refusal('wrong_phase');
    try {
      const next = applyColorMatchAction(match, player, move);
      const told = { ...state, events: [...events, next.event].slice(-SHOWN_EVENTS) };
      if (!next.record) return { ...told, match: next.match };
      const lying = { ...match, round: { ...next.match.round, outcome: null } };
      return { ...told, match: lying, result: next.match, nextAt: moment.now + LAST_CARDS_MS };
    } catch (error) {
      if (!(error instanceof CardCoreError)) throw error;
      throw new Refusal(REFUSALS[error.code] ?? 'invalid_choice');
    }
  },

  dueAt: ({ nextAt }) => nextAt,
  runDue(state, { now }) {
    const { result } = state;
    if (!result) return nextRound(state);
    const nextAt = result.phase === 'between-rounds' ? now + NEXT_ROUND_MS : null;
    return { ...state, match: result, result: null, nextAt };
  },
  restartClock: (state, { now }) => ({
    ...state,
    nextAt: state.nextAt && now + (state.result ? LAST_CARDS_MS : NEXT_ROUND_MS),
  }),
  dealNumber: ({ number, match }) => number * 1000 + match.roundNumber,

  turn({ match, result }) {
    if (match.phase !== 'playing' || result) return null;
    const { turn } = match.round;
    const { hand, canChallenge, catchableSeat } = projectColorRound(match.round, turn);
    const chooses = canChallenge || catchableSeat !== null || hand.some(({ legal }) => legal);
    const delayMs = catchableSeat === null ? 0 : CATCH_DELAY_MS;
    return { players: [turn], kind: 'card', forced: !chooses, delayMs };
  },

  choose({ match, table }, player) {
    return actionOf(decideColorBot(projectColorMatch(match, player).round, table.bots));
  },
  chooseOnTimeout: ({ match }, player) =>
    actionOf(colorTimeoutAction(projectColorMatch(match, player).round)),

  outcome({ match, result, number }) {
    const last = result ?? match;
    if (last.phase !== 'finished') return null;
    return { match: number, scores: perSeat(last, last.totals), winners: winnersOf(last) };
  },

  view({ match, result, number, events }, player) {
    const { round, ...whole } = projectColorMatch(match, player);
    const turn = result ? anyOtherSeat(round.turn, player, match.playerCount) : round.turn;
    return {
      phase: match.phase === 'finished' ? 'finished' : 'voting',
      scores: perSeat(match, match.totals),
      colorCards: {
        ...whole,
        matchNumber: number,
        round: { ...round, selfSeat: player, turn },
        events,
      } as RoomView['colorCards'],
      ...(match.phase === 'finished' && {
        colorOutcome: {
          match: number,
          winners: winnersOf(match),
          places: placesOf(match),
          rounds: match.roundNumber,
        },
      }),
    };
  },
};

/** The errors that phones can tell apart; every other one becomes `invalid_choice`. */
const REFUSALS: Partial<Record<CardCoreErrorCode, Refusal['code']>> = {
  out_of_turn: 'not_your_turn',
  invalid_phase: 'wrong_phase',
};

function opened(
  { code, table, number }: Pick<State, 'code' | 'table' | 'number'>,
  playerCount: PlayerCount,
  dealer: number,
  moment: Moment,
): State {
  const match = createColorMatch({
    matchId: `${code}:${number}`,
    mode: table.partners ? 'pairs' : 'individual',
    playerCount,
    dealer,
    seedHex: newSeed(moment),
    rules: table.rules,
  });
  return { code, table, number, match, events: [], nextAt: null };
}

function nextRound(state: State): State {
  return { ...state, match: startNextColorRound(state.match), events: [], nextAt: null };
}

const SIMPLE = { draw: 'color-draw', pass: 'color-pass', challenge: 'color-challenge' } as const;

function moveOf({ type, cardId, choice, seat, declareOne }: RoomAction): ColorAction | null {
  switch (type) {
    case 'color-play':
      return {
        type: 'play',
        cardId: cardId ?? '',
        ...(choice !== undefined && { color: CARD_COLORS[choice] }),
        ...(seat !== undefined && { swapWith: seat }),
        ...(declareOne !== undefined && { declareOne }),
      };
    case 'color-catch':
      return { type: 'catch', target: seat ?? -1 };
    case 'color-draw':
      return { type: 'draw' };
    case 'color-pass':
      return { type: 'pass' };
    case 'color-declare':
      return { type: 'declare' };
    case 'color-challenge':
      return { type: 'challenge' };
    default:
      return null;
  }
}

function actionOf(move: ColorAction): ComputerAction {
  if (move.type === 'catch') return { type: 'color-catch', seat: move.target };
  if (move.type === 'declare') return { type: 'color-declare' };
  if (move.type !== 'play') return { type: SIMPLE[move.type] };
  const { cardId, color, swapWith, declareOne } = move;
  return {
    type: 'color-play',
    cardId,
    ...(color && { choice: CARD_COLORS.indexOf(color) }),
    ...(swapWith !== undefined && { seat: swapWith }),
    ...(declareOne !== undefined && { declareOne }),
  };
}

const seatsOf = ({ playerCount }: ColorMatchState): number[] =>
  Array.from({ length: playerCount }, (_, seat) => seat);

const perSeat = (match: ColorMatchState, bySide: readonly number[]): number[] =>
  seatsOf(match).map((seat) => bySide[colorSideOf(seat, match.mode)]!);

const winnersOf = (match: ColorMatchState): number[] =>
  seatsOf(match).filter((seat) => match.winnerSides?.includes(colorSideOf(seat, match.mode)));

function placesOf(match: ColorMatchState): number[] {
  const { totals, winnerSides, rules } = match;
  // The winners come first, whatever their points: a single round is won by the first player
  // without cards.
  const strength = totals.map((total, side) => {
    if (winnerSides?.includes(side)) return Infinity;
    return rules.scoring === 'award' ? total : -total;
  });
  const places = strength.map((own) => 1 + strength.filter((other) => other > own).length);
  return perSeat(match, places);
}
