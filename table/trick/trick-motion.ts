import type { Suit } from '@/cards/trick/cards';
import type { CardSize, Point, SeatBox, Spot, TableSide } from '@/table/geometry';

/** A card on the felt. Its id stays the same from the hand to the trick. */
export type TrickCard = {
  id: string;
  /** The seat that played it. */
  place: TableSide;
  suit: Suit;
  rank: number;
  /** Whether this card has taken the trick. */
  won?: boolean;
  /** The points that the card costs the player who takes it. */
  cost?: number | null;
  /** The label of a doubled card; missing for all others. */
  doubled?: string;
  label?: string;
};

export const CARD_ENTER_MS = 140;
export const CARD_COLLECT_MS = 200;

/** Which cards lay on the felt at one moment, and which of them had won. */
export type TrickMoment = { ids: string[]; winnerId: string | null };

export const cardMoment = (cards: readonly TrickCard[]): TrickMoment => ({
  ids: cards.map(({ id }) => id),
  winnerId: cards.find(({ won }) => won)?.id ?? null,
});

/** The card that flies in, if there is one, and whether the trick flies to its winner. */
export type TrickTransition = { enteringId: string | null; collect: boolean };

const STILL: TrickTransition = { enteringId: null, collect: false };

/**
 * Returns what moves now. If several cards are new at once, because moments were missed, they
 * appear without moving.
 */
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
 * Returns what moves in the trick of one table. While the cards stay the same it returns `last`
 * itself, so that drawing the table again starts no motion twice.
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

/** Returns about how far down the middle of a seat's face is. */
export const approximateFaceY = ({ top, width }: SeatBox): number => top + (width >= 120 ? 48 : 38);

/** Returns the way from a card's place on the felt to the face of a seat. */
export function seatFlightOffset(
  seat: SeatBox,
  spot: Spot,
  size: CardSize,
  faceY = approximateFaceY(seat),
): Point {
  return {
    // Adding 0 makes a plain 0 of -0.
    x: Math.round(seat.left + seat.width / 2 - spot.left - size.w / 2) + 0,
    y: Math.round(faceY - spot.top - size.h / 2) + 0,
  };
}
