/*
 * Collects four independent answers about a tarneeb round: clearing one leaves the others as they
 * are. The bidder is set through the question's own `seat` function, while the bid, the trump and
 * the tricks go through `act`, which returns the same entry for a value it refuses. A round comes
 * out only when all four are known.
 */
import { SUITS, tarneeb } from '@/cards/trick';
import { isWhole } from '@/cards/trick/whole-numbers';

import type { EntryForm, SheetOf } from './form';
import type { TarneebEntry } from './state';

const { TARNEEB_TRICKS, validTarneebBid } = tarneeb;

export const tarneebForm: EntryForm<TarneebEntry, SheetOf<'tarneeb'>> = {
  start: () => ({ kind: 'tarneeb', bidder: null, bid: null, trump: null, tricks: null }),

  questions: (_, entry) => [
    {
      step: 'bidder',
      answered: entry.bidder !== null,
      cleared: { ...entry, bidder: null },
      seat: (seat) => ({ ...entry, bidder: seat }),
    },
    { step: 'bid', answered: entry.bid !== null, cleared: { ...entry, bid: null } },
    { step: 'trump', answered: entry.trump !== null, cleared: { ...entry, trump: null } },
    { step: 'tricks', answered: entry.tricks !== null, cleared: { ...entry, tricks: null } },
  ],

  act({ rules }, entry, action) {
    switch (action.type) {
      case 'bid':
        return validTarneebBid(action.value) ? { ...entry, bid: action.value } : entry;
      case 'trump': {
        const { suit } = action;
        const isKnown = suit === 'none' ? rules.allowNoTrump : SUITS.includes(suit);
        return isKnown ? { ...entry, trump: suit } : entry;
      }
      case 'tricks': {
        const { value } = action;
        // The tricks are not compared with the bid: 7 tricks after a bid of 9 are a valid answer,
        // for a bid that failed.
        return isWhole(value, 0, TARNEEB_TRICKS) ? { ...entry, tricks: value } : entry;
      }
      default:
        return entry;
    }
  },

  input(_, { bidder, bid, trump, tricks }) {
    // Compares with null because 0 is a real answer, both as a seat and as a number of tricks.
    if (bidder === null || bid === null || trump === null || tricks === null) return null;
    return { kind: 'tarneeb', facts: { bidder, bid, trump, bidderTeamTricks: tricks } };
  },
};

/**
 * The tricks that are left for the other team; null until those of the bidder's team are entered.
 */
export const otherTeamTricks = ({ tricks }: TarneebEntry): number | null =>
  tricks === null ? null : TARNEEB_TRICKS - tricks;
