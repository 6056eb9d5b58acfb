import { checkNames } from '@/games/session/names';

/** A word chain on one phone, as plain data: `chainStep` returns a new record for each action. */
export type ChainState = {
  players: string[];
  /** For each seat, whether the player is still in the game. The last one left wins. */
  alive: boolean[];
  turn: number;
  /** The chain from its first word on, each word in the form that `chainWord` returns. */
  words: string[];
  phase: 'handoff' | 'recall' | 'paused' | 'judge' | 'finished';
  /** When the time to recite runs out. It has a meaning only while the clock is running. */
  deadline: number;
  /** The time left while the clock is stopped. */
  remaining: number;
};

/** `now` is the time on the caller's clock, in milliseconds. */
export type ChainAction =
  | { type: 'start' | 'tick' | 'pause' | 'resume' | 'recited'; now: number }
  | { type: 'wrong' }
  | { type: 'correct'; word: string };

export const CHAIN_RECALL_MS = 20_000;

/**
 * Returns a word in the form in which the chain keeps it: capital letters, Arabic vowel marks and
 * the different forms of some Arabic letters make no difference.
 */
export function chainWord(text: string): string {
  return text
    .normalize('NFC')
    .trim()
    .toLowerCase()
    .replace(/[\u064B-\u065F\u0670\u0640]/g, '')
    .replace(/[أإآ]/g, 'ا')
    .replace(/ى/g, 'ي');
}

/**
 * Returns the typed word in the form of `chainWord`, or null if it is not a single word of at most
 * 24 letters or is already in the chain.
 */
export function newChainWord(typed: string, words: readonly string[]): string | null {
  const word = chainWord(typed);
  return /^\p{L}{1,24}$/u.test(word) && !words.includes(word) ? word : null;
}

/** Starts a game, or fails with "players" if the names are not valid. */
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

/** Returns the new state, or the same object if the action changes nothing. */
export function chainStep(state: ChainState, action: ChainAction): ChainState {
  const { phase, deadline, remaining, words } = state;
  if ('now' in action) {
    if (!Number.isFinite(action.now)) return state;
    // The time to recite is over, whatever the player has tapped. Before the first word, there was
    // nothing to recite.
    if (phase === 'recall' && action.now >= deadline) {
      return words.length > 0 ? putOut(state) : { ...state, phase: 'judge' };
    }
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
      if (phase !== 'judge') return state;
      // Older apps at an online table offer this before the first word, too. No player is out then.
      return words.length > 0 ? putOut(state) : passOn(state);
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
