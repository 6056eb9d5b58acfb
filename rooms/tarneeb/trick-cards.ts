/*
 * Turns the trick on the table into cards to draw, each placed as seen from the player's seat and
 * labelled with who played it.
 */
import { cardName } from '@/table/cards/names';
import { placeOf } from '@/table/geometry';
import type { TrickCard } from '@/table/trick/trick-motion';
import { trickOnTable } from '@/table/trick/trick-on-table';

import type { TarneebTable } from './table';

export function tarneebTrickCards({ view, auction, names, lang }: TarneebTable): TrickCard[] {
  // The view can still hold an earlier trick during the auction.
  if (auction) return [];
  const { cards, winner } = trickOnTable(view.played, view.lastTrick);
  return cards.map(({ seat, card: { id, suit, rank } }) => ({
    id,
    suit,
    rank,
    place: placeOf(seat, view.selfSeat),
    won: seat === winner,
    label: `${cardName(lang, suit, rank)} · ${names[seat]}`,
  }));
}
