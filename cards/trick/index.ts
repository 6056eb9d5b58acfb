export { cardId, deal, fullDeck, RANKS, sameCard, SUITS } from './cards';
export { shuffled } from '@/random/shuffled';
export type { DealtCards, PlayingCard, Suit } from './cards';
export {
  handFinished,
  ledSuit,
  legalMoves,
  playable,
  playCard,
  sideTotals,
  startHand,
  trickWinner,
} from './hand';
export type { PlayedCard, TrickHand, TrickRecord, Trump } from './hand';
export * as tarneeb from './tarneeb';
export * as fortyone from './fortyone';
export * as trix from './trix';
export * as trixLadder from './trix/ladder';
export * as trixKingdom from './trix/kingdom';
