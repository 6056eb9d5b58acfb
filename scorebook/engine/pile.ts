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
  /** Whether something had been typed of the round after it. */
  hasNext: boolean;
};

/**
 * Returns the rounds that can be put back, in the order of play. An undone round can be put back
 * until another one is recorded in its place.
 */
export function undoneRounds(sheet: ScoreSheet): UndoneRound[] {
  const last = placeOf(sheet);
  return (sheet.pile ?? []).flatMap(({ place, round, typed }) =>
    round && place > last
      ? [{ round, number: Math.floor(place / PLACES_PER_ROUND), hasNext: typed !== null }]
      : [],
  );
}

/**
 * Returns a changed sheet with its pile. When the players undo, put back or record a round, or when
 * the game ends or goes on, what they had typed goes onto the pile with the undone round, and they find
 * again what they had typed after the round that is now the last.
 */
export function turnPage(before: ScoreSheet, after: ScoreSheet): ScoreSheet {
  const [from, to] = [placeOf(before), placeOf(after)];
  if (from === to && before.status === after.status) return after;

  const { pile = [], rounds, draft, nextKing, status } = before;
  const last = after.rounds.at(-1);
  const isRecorded = to > from && !pile.some(({ round }) => round && round.id === last?.id);
  const typed = status === 'playing' ? draft : pile.find(({ place }) => place === from)?.typed;
  const left: Page = {
    place: from,
    round: to < from ? rounds[rounds.length - 1] : null,
    typed: (!isRecorded && typed) || null,
    nextKing: after.nextKing ? null : nextKing,
  };
  const pages = [
    ...pile.filter(({ place }) => place < from).map((page) => ({ ...page, round: null })),
    left,
    // A round that is put back leaves the pile only with the next change, because the pile is stored
    // before the sheet.
    ...pile.filter(({ place }) => place > from),
  ].filter((page) => page.round || page.typed);

  const found = pages.find(({ place }) => place === to);
  const king = found?.nextKing;
  return {
    ...after,
    draft: (after.status === 'playing' && found?.typed) || null,
    nextKing: king && hasContractsLeft(progressOf(after), king.seat) ? king : after.nextKing,
    pile: pages.length > 0 ? pages.slice(0, MAX_ROUNDS) : undefined,
  };
}
