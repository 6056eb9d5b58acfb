/*
 * Plays 60 seeded random games of 30 moves each and compares the score book with a simple model of
 * a paper sheet. Each move changes the model and asks the book for the same thing; some moves are
 * followed by a restart, after which the game is resumed from what was stored. Then `shown` reads
 * the book's sheet back as paper, so that the two can be compared. A round is recognised by its
 * points, which are the number of its move and so differ within a game.
 */
import { restoreEntry } from '@/scorebook/engine/entry/entry';
import { undoneRounds } from '@/scorebook/engine/pile';
import { seatTotals } from '@/scorebook/engine/progress/progress';
import { below, oneOf } from '@/scorebook/engine/test-rounds';
import { seededRandom } from '@/tools/jest/seeds';

import type { ScoreBook } from './score-book';
import { Phone, record, settle, sheetOf } from './test-phone';

// `settle` waits for `setImmediate`, which must therefore stay real: a faked one would not fire by
// itself, and the test would hang.
jest.useFakeTimers({ doNotFake: ['setImmediate', 'queueMicrotask', 'nextTick'] });

/**
 * What the players would have on paper. Each round stands for itself by the points of the first
 * player.
 */
type Paper = {
  rounds: number[];
  /** In the order of play. */
  struckOut: number[];
  /** By the index of the round that is not recorded yet. */
  halfTyped: Record<number, number>;
  isOver: boolean;
};

function shown(book: ScoreBook): Paper {
  const sheet = sheetOf(book);
  const points = ({ round }: { round: (typeof sheet.rounds)[number] }) =>
    round.kind === 'free' ? round.facts.points[0] : NaN;
  const entry = restoreEntry(sheet, sheet.draft);
  return {
    rounds: sheet.rounds.map((round) => points({ round })),
    struckOut: undoneRounds(sheet).map(points),
    halfTyped: entry?.kind === 'free' ? { [sheet.rounds.length]: entry.points[0]! } : {},
    isOver: sheet.status === 'ended',
  };
}

const enter = async (book: ScoreBook, value: number) => {
  book.roundEditor.openNext();
  book.roundEditor.act({ type: 'points', side: 0, value });
  book.roundEditor.leave(true);
  await settle();
};

type Move = (book: ScoreBook, paper: Paper, value: number) => Promise<unknown>;

const atPlay: Record<string, Move> = {
  record(book, { rounds, struckOut, halfTyped }, value) {
    // Comes before the push, since the half-typed points belong to the index that the new round is
    // about to take.
    delete halfTyped[rounds.length];
    rounds.push(value);
    struckOut.shift();
    return record(book, value, 0, 0, 0);
  },
  halfType(book, { rounds, halfTyped }, value) {
    halfTyped[rounds.length] = value;
    return enter(book, value);
  },
  putBack(book, { rounds, struckOut }) {
    rounds.push(...struckOut.splice(0, 1));
    return book.redo();
  },
  end(book, paper) {
    paper.isOver = paper.rounds.length > 0;
    return book.endEarly();
  },
};

const anytime: Record<string, Move> = {
  undo(book, paper) {
    // The round goes to the front to keep the order of play: after rounds 1, 2, 3, two undos leave
    // 3 and then 2, 3 struck out. With no rounds, nothing moves.
    paper.struckOut.unshift(...paper.rounds.splice(-1));
    paper.isOver = false;
    return book.undo();
  },
  playOn(book, paper) {
    paper.isOver = false;
    return book.reopen();
  },
};

test('whatever the players undo, put back, half type, end or leave, nothing they wrote is lost', async () => {
  for (let seed = 1; seed <= 60; seed += 1) {
    const random = seededRandom(seed);
    const phone = new Phone();
    let book = await phone.playing('other');
    const paper: Paper = { rounds: [], struckOut: [], halfTyped: {}, isOver: false };
    const moves: string[] = [];
    for (let value = 1; value <= 30; value += 1) {
      const possible = { ...anytime, ...(!paper.isOver && atPlay) };
      const move = oneOf(random, Object.keys(possible));
      moves.push(move);
      await possible[move](book, paper, value);
      if (below(random, 5) === 0) {
        moves.push('restart');
        const { id } = sheetOf(book);
        await phone.restart();
        book = await phone.open();
        book.resume(id);
      }
      const { rounds, struckOut, halfTyped, isOver } = paper;
      // Values start at 1, so a half-typed value is never 0 and a falsy `half` means that nothing
      // was typed for this round.
      const half = halfTyped[rounds.length];
      expect({ seed, moves, ...shown(book) }).toEqual({
        seed,
        moves,
        rounds,
        struckOut,
        halfTyped: half && !isOver ? { [rounds.length]: half } : {},
        isOver,
      });
      expect(seatTotals(sheetOf(book))[0]).toBe(rounds.reduce((sum, one) => sum + one, 0));
    }
  }
});
