import { progressOf } from './progress/progress';
import { hasContractsLeft } from './progress/turn';
import { isScored, type SheetRound } from './round';
import { MAX_ROUNDS, type Page, type ScoreSheet } from './sheet';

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
  /** For a redeal, which has no number, this is the number of rounds that were played before it. */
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
 * Returns what the players leave behind when a sheet changes: the round that they undo, and what they
 * had typed of the round after the last one.
 */
function pageLeft(before: ScoreSheet, after: ScoreSheet): Page {
  const { pile = [], rounds, draft, nextKing, status } = before;
  const [place, next] = [placeOf(before), placeOf(after)];
  // While a game is over, nothing can be typed: what had been typed before is already on the pile.
  const typed = status === 'playing' ? draft : pile.find((page) => page.place === place)?.typed;
  const last = after.rounds.at(-1);
  const isRecorded = next > place && !pile.some(({ round }) => round && round.id === last?.id);
  return {
    place,
    round: next < place ? rounds[rounds.length - 1] : null,
    // A round that is recorded, rather than put back, was made of what had been typed.
    typed: (!isRecorded && typed) || null,
    nextKing: after.nextKing ? null : nextKing,
  };
}

/** Returns the sheet with what the players had typed and chosen when they were at this page. */
function openPage(sheet: ScoreSheet, page: Page | undefined): ScoreSheet {
  const king = page?.nextKing;
  return {
    ...sheet,
    draft: (sheet.status === 'playing' && page?.typed) || null,
    nextKing: king && hasContractsLeft(progressOf(sheet), king.seat) ? king : sheet.nextKing,
  };
}

/**
 * Returns the changed sheet with its pile. Whenever its last round is another one, or the game ends
 * or goes on, the players leave one page behind on the pile, and open the one that they had left at
 * the new place, if there is one.
 */
export function turnPage(before: ScoreSheet, after: ScoreSheet): ScoreSheet {
  const [from, to] = [placeOf(before), placeOf(after)];
  if (from === to && before.status === after.status) return after;

  const { pile = [] } = before;
  const pages = [
    ...pile.filter(({ place }) => place < from).map((page) => ({ ...page, round: null })),
    pageLeft(before, after),
    // A round that is put back leaves the pile only with the next change, because the pile is stored
    // before the sheet.
    ...pile.filter(({ place }) => place > from),
  ].filter((page) => page.round || page.typed);
  return {
    ...openPage(
      after,
      pages.find(({ place }) => place === to),
    ),
    pile: pages.length > 0 ? pages.slice(0, MAX_ROUNDS) : undefined,
  };
}
