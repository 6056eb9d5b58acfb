import { progressOf } from './progress/progress';
import { hasContractsLeft } from './progress/turn';
import { isScored, type SheetRound } from './round';
import { MAX_ROUNDS, type Page, type ScoreSheet } from './sheet';

/** Larger than the number of redeals that a sheet can hold. */
const PAGE = 1000;

/**
 * Returns the place of the last round. A redeal gets a place between two rounds, so that it never
 * takes that of a round which was played.
 */
function placeOf({ rounds }: ScoreSheet): number {
  const redeals = rounds.length - 1 - rounds.findLastIndex(isScored);
  return rounds.filter(isScored).length * PAGE + redeals;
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
      ? [{ round, number: Math.floor(place / PAGE), hasNext: typed !== null }]
      : [],
  );
}

/**
 * Keeps the pile of a sheet that has changed. When a round is undone, put back or recorded, or the
 * game ends or goes on, the players find what they had typed at the place where they are now.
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
  const turned = {
    ...after,
    draft: (after.status === 'playing' && found?.typed) || null,
    nextKing: king && hasContractsLeft(progressOf(after), king.seat) ? king : after.nextKing,
    pile: pages.slice(0, MAX_ROUNDS),
  };
  if (pages.length > 0) return turned;
  const { pile: _, ...sheet } = turned;
  return sheet;
}
