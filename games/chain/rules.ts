import { checkNames } from '@/games/session/names';

/** A word chain on one phone: plain data, each step returns a new record. */
export type ChainState = {
  players: string[];
  /** By seat; the last one left wins. */
  alive: boolean[];
  turn: number;
  /** The chain from its first word on, each in the form of `chainWord`. */
  words: string[];
  phase: 'handoff' | 'recall' | 'paused' | 'judge' | 'finished';
  /** When the time to recite runs out. Read only while it runs. */
  deadline: number;
  /** The time left while the clock stands. */
  remaining: number;
};

/** Times are in milliseconds, on the caller's clock. */
export type ChainAction =
  | { type: 'start' | 'tick' | 'pause' | 'resume' | 'recited'; now: number }
  | { type: 'wrong' }
  | { type: 'correct'; word: string };

export const CHAIN_RECALL_MS = 20_000;

/** A word as the chain keeps it: what people write in several ways is one word. */
export function chainWord(text: string): string {
  return text
    .normalize('NFC')
    .trim()
    .toLowerCase()
    .replace(/[\u064B-\u065F\u0670\u0640]/g, '')
    .replace(/[أإآ]/g, 'ا')
    .replace(/ى/g, 'ي');
}

/** The typed word in the chain's form, or null when it is no single word or stands there already. */
export function newChainWord(typed: string, words: readonly string[]): string | null {
  const word = chainWord(typed);
  return /^\p{L}{1,24}$/u.test(word) && !words.includes(word) ? word : null;
}

/** Names that cannot play together fail with "players". */
export function startChain(names: readonly string[]): ChainState {
  const players = checkNames(names, 2, 8);
  return {
    players,
    alive: players.map(() => true),
    turn: 0,
    words: [],
    phase: 'handoff',
    deadline: 0,
    remaining: CHAIN_RECALL_MS,
  };
}

/** The next record, or the very same one when the action does not fit. */
export function chainStep(state: ChainState, action: ChainAction): ChainState {
  const { phase, deadline, remaining, words } = state;
  if ('now' in action) {
    if (!Number.isFinite(action.now)) return state;
    // Whatever was tapped, it came too late.
    if (phase === 'recall' && action.now >= deadline) return putOut(state);
  }
  switch (action.type) {
    case 'start':
      return phase === 'handoff'
        ? { ...state, phase: 'recall', deadline: action.now + CHAIN_RECALL_MS }
        : state;
    case 'pause':
      return phase === 'recall'
        ? { ...state, phase: 'paused', remaining: deadline - action.now }
        : state;
    case 'resume':
      return phase === 'paused'
        ? { ...state, phase: 'recall', deadline: action.now + remaining }
        : state;
    case 'recited':
      return phase === 'recall' ? { ...state, phase: 'judge' } : state;
    case 'wrong':
      return phase === 'judge' ? putOut(state) : state;
    case 'correct': {
      const word = phase === 'judge' ? newChainWord(action.word, words) : null;
      return word === null ? state : passOn({ ...state, words: [...words, word] });
    }
    case 'tick':
      return state;
  }
}

function putOut(state: ChainState): ChainState {
  const alive = state.alive.map((isIn, seat) => isIn && seat !== state.turn);
  return alive.filter(Boolean).length === 1
    ? { ...state, alive, phase: 'finished', deadline: 0 }
    : passOn({ ...state, alive });
}

function passOn(state: ChainState): ChainState {
  const { alive, turn } = state;
  const after = alive.indexOf(true, turn + 1);
  return {
    ...state,
    turn: after === -1 ? alive.indexOf(true) : after,
    phase: 'handoff',
    deadline: 0,
    remaining: CHAIN_RECALL_MS,
  };
}
