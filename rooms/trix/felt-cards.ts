/*
 * Turns the cards of one trick into what the felt draws: where each card lies, whether it won,
 * what it costs and the label that tells this. The cost follows from the contract in play and
 * `CARD_COSTS`. Doubled cards come from `shownDoubles`, which stays empty while players are still
 * deciding, so no tag appears before then.
 */
import type { Locale } from '@/contracts/locales';
import { signedNumber } from '@/packages/ui/numbers';
import { nameAt } from '@/rooms/intro/caption-of';
import { cardName } from '@/table/cards/names';
import { placeOf } from '@/table/geometry';
import type { TrickCard } from '@/table/trick/trick-motion';
import { trickOnTable } from '@/table/trick/trick-on-table';
import { trixCost } from '@/table/trick/trix-table';

import { trixCopy } from './copy';
import { CARD_COSTS } from './costs';
import { shownDoubles, type TrixRoom } from './trix-room';

/**
 * Returns the cards of the trick that is being played or, before its first card, of the last trick.
 * Empty while no tricks are played.
 */
export function feltCards(room: TrixRoom, lang: Locale): TrickCard[] {
  const { phase, played, lastTrick, contract, selfSeat } = room.trix;
  if (phase !== 'playing') return [];
  const { cards, winner } = trickOnTable(played, lastTrick);
  const doubles = shownDoubles(room);
  return cards.map(({ seat, card }) => {
    const cost = trixCost(contract, card, CARD_COSTS);
    // A card that costs nothing leaves a falsy entry here, which `filter(Boolean)` drops below, so
    // that its label doesn't end in a loose separator.
    const told = [
      cardName(lang, card.suit, card.rank),
      nameAt(room, seat),
      cost && signedNumber(cost),
    ];
    return {
      id: card.id,
      suit: card.suit,
      rank: card.rank,
      place: placeOf(seat, selfSeat),
      won: seat === winner,
      cost: cost ?? undefined,
      doubled: doubles.some(({ card: { id } }) => id === card.id)
        ? trixCopy[lang].doubleTag
        : undefined,
      label: told.filter(Boolean).join(' · '),
    };
  });
}
