import type { Suit } from '@/cards/trick/cards';
import type { CardColor } from '@/contracts/table/color-cards';
import type { CardGame } from '@/contracts/table/games';
import type { TrixContract } from '@/contracts/table/trix';

export type SeatCard = { seat: number; suit: Suit; rank: number };

/** The last thing that happened at a colour-card table. */
export type ColorTalkEvent = {
  kind: 'play' | 'draw' | 'pass' | 'declare' | 'challenge' | 'catch';
  seat: number;
  card: 'number' | 'skip' | 'reverse' | 'draw-two' | 'wild' | 'wild-draw-four' | null;
  declared: boolean;
  /** The seats that drew cards because of this event, and how many each of them drew. */
  draws: { seat: number; count: number }[];
  color: CardColor | null;
  challengeResult: 'guilty' | 'clear' | null;
  pending?: number;
  direction?: 1 | -1;
  players?: number;
};

export type HandKind =
  'allPass' | 'kabout' | 'kaboutFailed' | 'sweep' | 'swept' | 'made' | 'missed';

/** What everyone at an online card table can see, as far as the computer players talk about it. */
export type PublicTalkState = {
  code: string;
  game?: CardGame;
  partners: boolean;
  phase: string;
  contract: TrixContract | null;
  king: number;
  turn: number;
  handCounts: number[];
  out: number[];
  boardKey: string;
  playedKey?: string;
  bidKey?: string;
  lastTrick: { winner: number; cards: SeatCard[] } | null;
  doubleOpen: boolean;
  doubled: SeatCard[];
  settled: number;
  lastPoints: number[] | null;
  lastContract?: TrixContract | null;
  lastCounts?: number[] | null;
  bidder?: number | null;
  lastBidMade?: boolean | null;
  scores?: number[];
  target?: number;
  remaining?: number;
  trump?: Suit | null;
  bids?: unknown[];
  bidTricks?: number | null;
  handKind?: HandKind | null;
  taken?: number[] | null;
  recent?: number[][];
  colorEvent?: ColorTalkEvent | null;
};

export type TalkSeat = { name: string; bot: boolean };

const trickKey = ({ winner, cards }: NonNullable<PublicTalkState['lastTrick']>) =>
  JSON.stringify([winner, cards.map(({ seat, suit, rank }) => ({ seat, suit, rank }))]);

export const lastTrickKey = ({ lastTrick }: PublicTalkState) =>
  lastTrick ? trickKey(lastTrick) : '';

/** Returns a key that is the same for two states of the same moment at the table. */
export function publicTalkKey(state: PublicTalkState): string {
  return JSON.stringify([
    state.code,
    state.game ?? 'trix',
    state.partners,
    state.phase,
    state.contract,
    state.king,
    state.turn,
    state.handCounts,
    state.out,
    state.boardKey,
    state.playedKey ?? '',
    lastTrickKey(state),
    state.doubleOpen,
    // Doubled cards count only once doubling is over: until then each player is still deciding.
    state.doubleOpen ? [] : state.doubled,
    state.settled,
    state.lastPoints,
    state.lastContract ?? null,
    state.lastCounts ?? null,
    state.bidder ?? null,
    state.bidKey ?? '',
    state.lastBidMade ?? null,
    state.scores ?? null,
    state.target ?? null,
    state.remaining ?? null,
    state.trump ?? null,
    state.bidTricks ?? null,
    state.handKind ?? null,
    state.taken ?? null,
  ]);
}

/** Tells which seats of a game play together. */
export function partnership({ game, partners }: Pick<PublicTalkState, 'game' | 'partners'>) {
  const paired = game === 'tarneeb' || partners;
  const sideOf = (seat: number) => (paired ? seat % 2 : seat);
  return {
    paired,
    sideOf,
    friends: (one: number, other: number) => sideOf(one) === sideOf(other),
  };
}

export const partnerOf = (seat: number) => (seat + 2) % 4;
