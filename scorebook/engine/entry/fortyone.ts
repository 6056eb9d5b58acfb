/*
 * Collects the answers of a forty-one round in two separate entries: first the bids, then the
 * tricks once the sheet holds those bids as pending. Each phase asks a single question, and an
 * action that does not fit the phase or its limits gives back the same entry object. Tricks
 * without an answer are recorded as zeros, so the round should be taken only after its question is
 * answered.
 */
import { fortyone } from '@/cards/trick';
import { isSeat, isWhole } from '@/cards/trick/whole-numbers';
import { areLow } from '@/scorebook/engine/scoring/fortyone';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { addsUp, giveRest, setCount } from './counts';
import { type EntryForm, orZero, replaceAt, type SheetOf, UNANSWERED } from './form';
import type { FortyOneEntry, RoundEntryState } from './state';

const { bidTotalValue, FORTYONE_TRICKS } = fortyone;

export const fortyOneForm: EntryForm<FortyOneEntry, SheetOf<'fortyone'>> = {
  start: ({ pending }) => ({
    kind: 'fortyone',
    phase: pending ? 'taken' : 'bids',
    bids: pending?.bids ?? UNANSWERED,
    taken: UNANSWERED,
    auto: null,
  }),

  questions: (_, entry) => [
    entry.phase === 'bids'
      ? {
          step: 'bids',
          answered: !entry.bids.includes(null),
          cleared: { ...entry, bids: UNANSWERED },
        }
      : {
          step: 'taken',
          answered: addsUp(entry.taken, FORTYONE_TRICKS),
          cleared: { ...entry, taken: UNANSWERED, auto: null },
        },
  ],

  act({ rules }, entry, action) {
    if ((action.type !== 'count' && action.type !== 'rest') || !isSeat(action.seat)) return entry;
    const { phase, bids, taken, auto } = entry;
    const { seat } = action;
    // Only a count from the house minimum upwards fits here. "Rest" is refused because bids need
    // not add up to the number of tricks.
    if (phase === 'bids') {
      const isBid =
        action.type === 'count' && isWhole(action.value, rules.minimumBid, FORTYONE_TRICKS);
      return isBid ? { ...entry, bids: replaceAt(bids, seat, action.value) } : entry;
    }
    // Unlike a bid, which has a house minimum, a count of tricks may be 0.
    if (action.type === 'count' && !isWhole(action.value, 0, FORTYONE_TRICKS)) return entry;
    const next =
      action.type === 'count'
        ? setCount({ counts: taken, auto }, FORTYONE_TRICKS, seat, action.value)
        : giveRest(taken, FORTYONE_TRICKS, seat);
    // The counts and the automatic seat come from one result and are replaced together; otherwise
    // the marked seat would not match the numbers.
    return next ? { ...entry, taken: next.counts, auto: next.auto } : entry;
  },

  // Bids alone make no round: the sheet keeps them in `pending` until the tricks are known.
  input: (_, { phase, taken }) =>
    phase === 'taken' ? { kind: 'fortyone', facts: { taken: orZero(taken) } } : null,
};

/**
 * The four bids, their total value and whether it is too low to play. Null unless the bids are
 * being entered and all four are given.
 */
export function entryBids(
  { rules }: ScoreSheet,
  entry: RoundEntryState,
): { bids: number[]; value: number; low: boolean } | null {
  if (rules.game !== 'fortyone' || entry.kind !== 'fortyone') return null;
  if (entry.phase !== 'bids' || entry.bids.includes(null)) return null;
  // No null is left at this point, so `orZero` changes no bid and only narrows the type.
  const bids = orZero(entry.bids);
  return { bids, value: bidTotalValue(bids, rules), low: areLow(rules, bids) };
}
