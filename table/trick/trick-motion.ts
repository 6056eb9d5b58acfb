import type { Suit } from '@/cards/trick/cards';
import type { CardSize, Point, SeatBox, Side, Spot } from '@/table/geometry';

/** A card on the felt. Its id stays the same from the hand to the trick. */
export type TrickCard = {
  id: string;
  /** The seat that played it. */
  place: Side;
  suit: Suit;
  rank: number;
  /** It has taken the trick. */
  won?: boolean;
  /** Points that it costs its taker. */
  cost?: number | null;
  /** The word for a doubled card. */
  doubled?: string;
  label?: string;
};

export const CARD_ENTER_MS = 140;
export const CARD_COLLECT_MS = 200;

/** What lay on the table at one moment. */
export type TrickMoment = { ids: string[]; winnerId: string | null };

export const cardMoment = (cards: readonly TrickCard[]): TrickMoment => ({
  ids: cards.map(({ id }) => id),
  winnerId: cards.find(({ won }) => won)?.id ?? null,
});

/** The one card that flies in, and whether the trick goes to its winner. */
export type TrickTransition = { enteringId: string | null; collect: boolean };

const STILL: TrickTransition = { enteringId: null, collect: false };

/** What moves. After a gap, when several cards are new at once, they simply lie there. */
export function cardTransition(
  previous: TrickMoment | null,
  cards: readonly TrickCard[],
): TrickTransition {
  if (!previous) return STILL;
  const { ids, winnerId } = cardMoment(cards);
  const added = ids.filter((id) => !previous.ids.includes(id));
  const kept = previous.ids.every((id) => ids.includes(id));
  const oneMore = kept && added.length === 1 && ids.length === previous.ids.length + 1;
  const newTrick = previous.winnerId !== null && ids.length === 1 && added.length === 1;
  return {
    enteringId: oneMore || newTrick ? added[0] : null,
    collect:
      winnerId !== null &&
      winnerId !== previous.winnerId &&
      ids.length === 4 &&
      kept &&
      previous.ids.length >= 3,
  };
}

export type WatchedTrick = TrickTransition & { scope: string; moment: TrickMoment };

/**
 * Follows the trick of one table. It gives back `last` itself while the same cards lie there, so
 * that drawing the table again starts nothing twice.
 */
export function watchTrick(
  last: WatchedTrick | null,
  scope: string,
  cards: readonly TrickCard[],
): WatchedTrick {
  const moment = cardMoment(cards);
  const before = last?.scope === scope ? last.moment : null;
  if (last && before && sameMoment(before, moment)) return last;
  return { scope, moment, ...cardTransition(before, cards) };
}

const sameMoment = (one: TrickMoment, other: TrickMoment) =>
  one.winnerId === other.winnerId && one.ids.join() === other.ids.join();

/** The height of a seat's face where the table knows no better. */
export const faceHeight = ({ top, width }: SeatBox): number => top + (width >= 120 ? 48 : 38);

/** From a card's place on the felt to the face of a seat. */
export function seatFlightOffset(
  seat: SeatBox,
  spot: Spot,
  size: CardSize,
  faceY = faceHeight(seat),
): Point {
  return {
    // Adding 0 makes a plain 0 of -0.
    x: Math.round(seat.left + seat.width / 2 - spot.left - size.w / 2) + 0,
    y: Math.round(faceY - spot.top - size.h / 2) + 0,
  };
}
