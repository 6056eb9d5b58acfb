import type { CardGame } from '@/contracts/table/games';
import { TABLE_INTRO_MS } from '@/contracts/table/speeds';
import type { TrixContract } from '@/contracts/table/trix';

export type IntroStepKind = 'seats' | 'deal' | 'seven' | 'dealer' | 'open' | 'lead' | 'hand';
export type IntroStep = { kind: IntroStepKind; ms: number };

/** After this many intros, a phone shows shorter ones. */
const INTRO_SHORT_AFTER = 3;
/** The extra time that the service gives the first player because of the intro. */
export const INTRO_LIMIT_MS = TABLE_INTRO_MS;

const STEP_MS: Record<IntroStepKind, { long: number; short: number; reduced?: number }> = {
  seats: { long: 1500, short: 1100 },
  deal: { long: 1400, short: 1000, reduced: 400 },
  seven: { long: 1900, short: 1500 },
  dealer: { long: 1300, short: 1100 },
  open: { long: 1400, short: 1100 },
  lead: { long: 1500, short: 1200 },
  hand: { long: 700, short: 500, reduced: 250 },
};
const KINDS = Object.keys(STEP_MS) as IntroStepKind[];

const TRIX: IntroStepKind[] = ['seats', 'deal', 'seven', 'lead', 'hand'];
const COLORS: IntroStepKind[] = ['seats', 'deal', 'open', 'lead', 'hand'];
const TARNEEB: IntroStepKind[] = ['seats', 'dealer', 'deal', 'lead', 'hand'];

/** `seen` is how many intros this phone has shown before. */
export function introSteps(game: string, seen: number, reduced = false): IntroStep[] {
  const kinds = game === 'trix' ? TRIX : game === 'color-cards' ? COLORS : TARNEEB;
  return kinds.map((kind) => {
    const { long, short, reduced: still } = STEP_MS[kind];
    const ms = seen < INTRO_SHORT_AFTER ? long : short;
    return { kind, ms: reduced ? (still ?? ms) : ms };
  });
}

export const introLength = (steps: readonly IntroStep[]): number =>
  steps.reduce((sum, { ms }) => sum + ms, 0);

export type IntroStarts = Record<IntroStepKind, number | null>;

/** When each step starts; null for one that this intro does not have. */
export function introStarts(steps: readonly IntroStep[]): IntroStarts {
  const startOf = (kind: IntroStepKind) => {
    const index = steps.findIndex((step) => step.kind === kind);
    return index < 0 ? null : introLength(steps.slice(0, index));
  };
  return Object.fromEntries(KINDS.map((kind) => [kind, startOf(kind)])) as IntroStarts;
}

/**
 * Returns the step that plays at `time`, with the share `t` of it that has passed; null after the
 * end. No screen uses it.
 */
export function introAt(steps: readonly IntroStep[], time: number) {
  let start = 0;
  for (const [index, { kind, ms }] of steps.entries()) {
    if (start + ms > time) return { index, kind, start, t: Math.max(0, (time - start) / ms) };
    start += ms;
  }
  return null;
}

/** What the intro and the notes between deals know of a table. */
export type IntroRoom = {
  code: string;
  game: CardGame;
  phase: string;
  /** The seat of the king in trix, or of the dealer in other games. */
  owner: number;
  contract: string | null;
  /** How many contracts, hands or rounds are over, at least. */
  settled: number;
  trickDone: boolean;
  lastResult: { contract: TrixContract; points: readonly number[] } | null;
};

const OPENING_PHASES: Record<CardGame, string[]> = {
  trix: ['calling', 'playing'],
  tarneeb: ['bidding', 'trump', 'playing'],
  'color-cards': ['playing'],
};

/** Whether the game has only just begun, so that the table may open with an intro. */
export function introStartable(room: IntroRoom | null): boolean {
  if (!room || room.settled > 0 || room.trickDone) return false;
  return OPENING_PHASES[room.game].includes(room.phase);
}
