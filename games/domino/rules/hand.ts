import { itemAt } from '@/cards/item-at';
import { checkNames } from '@/games/session/names';
import { isSameList } from '@/games/session/same-list';
import { shuffled } from '@/random/shuffled';

import {
  type ChainEnd,
  type DominoMode,
  dominoSides,
  type DominoState,
  type LevantineState,
  lightestSide,
  nextSeat,
  seatsOfSide,
} from './state';
import { dominoSet, type DominoTileData, handTotal, openingTile } from './tiles';

export type DominoAction =
  | { type: 'open' }
  | { type: 'draw' }
  | { type: 'pass' }
  | { type: 'play'; tile: number; end: ChainEnd };

export type DominoTerms = {
  rules?: 'levantine';
  mode?: DominoMode;
  order?: readonly number[];
  /** The seat that leads, with any tile. When null, the opening tile decides who leads. */
  leader?: number | null;
};

export function isSeatOrder(order: readonly number[], players: number): boolean {
  const seats = Array.from({ length: players }, (_, seat) => seat);
  return isSameList([...order].sort(), seats);
}

export function handSize(state: { rules?: 'levantine'; players: readonly string[] }): number {
  return state.rules || state.players.length === 2 ? 7 : 5;
}

/** Deals a hand. Throws an error when the names or the terms are not valid. */
export function newDomino(
  names: readonly string[],
  random: () => number = Math.random,
  { rules, mode = 'solo', order, leader = null }: DominoTerms = {},
): DominoState {
  const players = checkNames(names, 2, 4);
  const seats = players.map((_, seat) => seat);
  if (rules) {
    if (mode !== 'solo' && mode !== 'teams') throw new Error('mode');
    if (mode === 'teams' && players.length !== 4) throw new Error('teams');
    if (order && !isSeatOrder(order, players.length)) throw new Error('order');
    if (leader !== null && !seats.includes(leader)) throw new Error('leader');
  }

  const size = handSize({ rules, players });
  const pile = shuffled(dominoSet, random);
  const hands = seats.map((seat) => pile.slice(seat * size, (seat + 1) * size));
  const opening = openingTile(hands);
  const hand = {
    players,
    hands,
    boneyard: pile.slice(players.length * size),
    board: [],
    turn: hands.findIndex((tiles) => tiles.includes(opening)),
    phase: 'handoff' as const,
    opening: opening.id,
    passes: 0,
    winners: [],
  };
  if (!rules) return hand;
  return {
    ...hand,
    ...(leader !== null && { turn: leader, opening: null }),
    rules,
    mode,
    order: [...(order ?? seats)],
    recent: [],
    drawn: 0,
    blocked: false,
    last: null,
  };
}

type Chain = Pick<DominoState, 'board' | 'opening'>;

export function tileFits({ board, opening }: Chain, tile: DominoTileData, end: ChainEnd): boolean {
  const open = end === 'left' ? board[0]?.a : board.at(-1)?.b;
  if (open === undefined) return opening === null || tile.id === opening;
  return tile.a === open || tile.b === open;
}

export function canPlay(chain: Chain, hand: readonly DominoTileData[]): boolean {
  return hand.some((tile) => tileFits(chain, tile, 'left') || tileFits(chain, tile, 'right'));
}

const handOnTurn = ({ hands, turn }: DominoState): DominoTileData[] => itemAt(hands, turn);

/** Returns the tiles that the seat to move can play, once for each end where they fit. */
export function dominoMoves(state: DominoState): { tile: number; end: ChainEnd }[] {
  return handOnTurn(state).flatMap((tile) =>
    (['left', 'right'] as const)
      .filter((end) => tileFits(state, tile, end))
      .map((end) => ({ tile: tile.id, end })),
  );
}

/** Whether the hand is blocked: no tile in any hand fits, and none is left to draw. */
export function chainClosed(state: DominoState): boolean {
  const { board, boneyard, hands } = state;
  return board.length > 0 && boneyard.length === 0 && !hands.some((hand) => canPlay(state, hand));
}

/**
 * Returns the winners of a blocked hand: the seats of the side with the fewest pips, or none after
 * a tie.
 */
export function blockedWinners(state: DominoState): number[] {
  const side = lightestSide(state, state.hands.map(handTotal));
  return side === null ? [] : seatsOfSide(state, side);
}

/**
 * Returns the two open ends as they were after the entry `index` of `recent`, or before the first
 * entry for -1. Null when the board was still empty.
 */
export function endsAt(
  { board, recent = [] }: DominoState,
  index: number,
): [number, number] | null {
  const later = recent.slice(index + 1).filter((entry) => entry.kind === 'play');
  const left = later.filter(({ end }) => end === 'left').length;
  const then = board.slice(left, board.length - (later.length - left));
  const [first] = then;
  const last = then.at(-1);
  return first && last ? [first.a, last.b] : null;
}

/** Returns the hand after an action, or `state` itself when the action is not allowed. */
export function dominoStep(state: DominoState, action: DominoAction): DominoState {
  const { phase, boneyard } = state;
  if (action.type === 'open') return phase === 'handoff' ? { ...state, phase: 'play' } : state;
  if (phase !== 'play') return state;
  if (action.type === 'play') return play(state, action.tile, action.end);
  if (canPlay(state, handOnTurn(state))) return state;
  if (action.type === 'pass') return boneyard.length === 0 ? pass(state) : state;
  return boneyard.length > 0 ? draw(state) : state;
}

function draw(state: DominoState): DominoState {
  const [tile, ...boneyard] = state.boneyard;
  if (!tile) return state;
  const hands = withHand(state, [...handOnTurn(state), tile]);
  const next = { ...state, hands, boneyard };
  return next.rules ? { ...next, drawn: next.drawn + 1 } : next;
}

function play(state: DominoState, id: number, end: ChainEnd): DominoState {
  const { turn, board } = state;
  const held = handOnTurn(state);
  const tile = held.find((one) => one.id === id);
  if (!tile || !tileFits(state, tile, end)) return state;

  const hand = held.filter((one) => one !== tile);
  const played = {
    ...state,
    hands: withHand(state, hand),
    board:
      end === 'left'
        ? [turnToFit(tile, 'b', board[0]?.a), ...board]
        : [...board, turnToFit(tile, 'a', board.at(-1)?.b)],
    passes: 0,
  };
  const next = played.rules
    ? noteMove({ ...played, last: { tile: id, end } }, { seat: turn, kind: 'play', tile: id, end })
    : played;
  if (hand.length > 0) return passOn(next);
  return {
    ...next,
    phase: 'finished',
    winners: seatsOfSide(state, itemAt(dominoSides(state), turn)),
  };
}

function withHand({ hands, turn }: DominoState, hand: DominoTileData[]): DominoTileData[][] {
  return hands.map((tiles, seat) => (seat === turn ? hand : tiles));
}

/** Turns the tile so that its face `touching` matches the open end of the chain. */
function turnToFit(tile: DominoTileData, touching: 'a' | 'b', open: number | undefined) {
  return open === undefined || tile[touching] === open
    ? tile
    : { id: tile.id, a: tile.b, b: tile.a };
}

type Move =
  { seat: number; kind: 'knock' } | { seat: number; kind: 'play'; tile: number; end: ChainEnd };

/** Adds a move to `recent`, which keeps the last move of every seat except the next one to move. */
function noteMove(state: LevantineState, move: Move): LevantineState {
  const recent = [...state.recent, { ...move, drew: state.drawn }];
  return { ...state, recent: recent.slice(1 - state.players.length), drawn: 0 };
}

const knocked = (state: LevantineState, seat: number) =>
  noteMove({ ...state, passes: state.passes + 1 }, { seat, kind: 'knock' });

function pass(state: DominoState): DominoState {
  if (state.rules) return passOn(knocked(state, state.turn));
  const passes = state.passes + 1;
  if (passes < state.players.length) return passOn({ ...state, passes });
  return { ...state, passes, phase: 'finished', winners: lightestSeats(state) };
}

/** Returns the seats with the fewest pips, which all win a blocked hand by the classic rules. */
export function lightestSeats({ hands }: DominoState): number[] {
  const totals = hands.map(handTotal);
  const lowest = Math.min(...totals);
  return totals.flatMap((total, seat) => (total === lowest ? [seat] : []));
}

function passOn(state: DominoState): DominoState {
  let turn = nextSeat(state, state.turn);
  if (!state.rules) return { ...state, turn, phase: 'handoff' };
  if (chainClosed(state)) {
    return { ...state, phase: 'finished', blocked: true, winners: blockedWinners(state) };
  }

  // With nothing left to draw, a seat without a fitting tile has no choice, so it knocks
  // automatically.
  let next = state;
  while (state.boneyard.length === 0 && !canPlay(state, itemAt(state.hands, turn))) {
    next = knocked(next, turn);
    turn = nextSeat(state, turn);
  }
  return { ...next, turn, phase: 'handoff' };
}
