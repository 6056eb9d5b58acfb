import { progressOf } from './progress/progress';
import { hasContractsLeft } from './progress/turn';
import { isScored, type SheetRound } from './round';
import type { Page, ScoreSheet } from './sheet';

/** More than the redeals that a sheet can hold, so that each has a place before the next round. */
const PLACES_PER_ROUND = 1000;

/**
 * Returns the place of the last round. A redeal gets a place between two rounds, so that it never
 * takes that of a round which was played.
 */
function placeOf({ rounds }: ScoreSheet): number {
  const redeals = rounds.length - 1 - rounds.findLastIndex(isScored);
  return rounds.filter(isScored).length * PLACES_PER_ROUND + redeals;
}

export type UndoneRound = {
  round: SheetRound;
  /** A redeal has the number of the round before it, or 0. */
  number: number;
};

/**
 * Returns the rounds that can be put back, in the order of play. An undone round can be put back
 * until another one is recorded in its place.
 */
export function undoneRounds(sheet: ScoreSheet): UndoneRound[] {
  const last = placeOf(sheet);
  return (sheet.pile ?? []).flatMap(({ place, round }) =>
    round && place > last ? [{ round, number: Math.floor(place / PLACES_PER_ROUND) }] : [],
  );
}

/**
 * Returns the changed sheet with its pile, which holds what the players have undone or left half
 * typed. If they undo round 3 while round 4 is half typed, both go onto the pile. Once round 3 is put
 * back or written anew, the half of round 4 is there again.
 */
export function turnPage(before: ScoreSheet, after: ScoreSheet): ScoreSheet {
  const [from, to] = [placeOf(before), placeOf(after)];
  if (from === to && before.status === after.status) return after;

  const { pile = [], rounds, nextKing, status } = before;
  // What was typed for a round that has just been recorded is no longer in `after`, so it does not go
  // onto the pile. While a game is over, what had been typed is there already.
  const typed =
    status === 'playing' ? after.draft : pile.find(({ place }) => place === from)?.typed;
  const left: Page = {
    place: from,
    round: to < from ? rounds[rounds.length - 1] : null,
    typed: typed ?? null,
    nextKing: after.nextKing ? null : nextKing,
  };
  const pages = [...pile.filter(({ place }) => place !== from), left]
    // An undone redeal is gone once the next round has been recorded without it.
    .map((page) => (page.place < from ? { ...page, round: null } : page))
    .filter((page) => page.round || page.typed)
    .sort((one, other) => one.place - other.place);

  // The opened page stays on the pile until the next change: the pile is stored before the sheet, and
  // the app may stop in between.
  const opened = pages.find(({ place }) => place === to);
  const king = opened?.nextKing;
  return {
    ...after,
    draft: (after.status === 'playing' && opened?.typed) || null,
    nextKing: king && hasContractsLeft(progressOf(after), king.seat) ? king : after.nextKing,
    pile: pages.length > 0 ? pages : undefined,
  };
}
