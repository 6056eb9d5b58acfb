/*
 * Tests how the last moves and the outcome of a domino hand are put into words. Hands are built by
 * laying a finished chain and a list of recent moves over a freshly dealt game, so the texts must
 * be worked out backwards from the final board. The English copy supplies the expected texts, and
 * a last test holds the other languages to its placeholders.
 */
import { LOCALES } from '@/contracts/locales';

import { dominoCopy, type DominoWords } from './copy';
import { newDomino } from './rules/hand';
import type { DominoRecentEntry, DominoState } from './rules/state';
import { handSummary, recentLines } from './words';

const names = ['Rima', 'Sami', 'Lina', 'Omar'];
const dealt = newDomino(names, () => 0.4, { rules: 'levantine' });

/** Returns a hand with the chain 5|3 3|6 6|6 6|1, to which the given last moves have led. */
function after(recent: DominoRecentEntry[]): DominoState {
  // Moves refer to tiles by `id`, so the ids in `recent` must occur here. In each tile `a` is the
  // left face and `b` the right one, as they lie in the chain.
  const board = [
    { id: 20, a: 5, b: 3 },
    { id: 21, a: 3, b: 6 },
    { id: 27, a: 6, b: 6 },
    { id: 12, a: 6, b: 1 },
  ];
  return { ...dealt, board, recent } as DominoState;
}

const play = (seat: number, tile: number, end: 'left' | 'right', drew = 0) =>
  ({ seat, kind: 'play', tile, end, drew }) as const;
/**
 * The invisible marks that keep a tile reading from left to right are removed, so that the
 * expected texts can be typed plainly.
 */
const textsOf = (game: DominoState) =>
  recentLines(game, dominoCopy.en).map(({ text }) => text.replace(/[\u2066\u2069]/g, ''));

test('the last moves are described in order, with the open ends as they were at the time', () => {
  // Taking the moves back from 5|3 3|6 6|6 6|1 leaves 6|6 at first. So 6|1 went on a 6, then 3|6
  // on the left 6, then 5|3 on the left 3.
  expect(
    textsOf(after([play(1, 12, 'right'), play(2, 21, 'left', 2), play(3, 20, 'left')])),
  ).toEqual(['6|1 on the 6', '2 from the pile · 3|6 on the 6', '5|3 on the 3']);
  // The knock came before 5|3 was laid, when the chain was 3|6 6|6 6|1 with 3 and 1 open.
  const knock = { seat: 2, kind: 'knock', drew: 0 } as const;
  expect(textsOf(after([play(1, 21, 'left'), knock, play(3, 20, 'left')]))[1]).toBe(
    'knock · ends 3 and 1',
  );
});

test('the first tile is described as the opening, and a new hand has no moves to describe', () => {
  const board = [{ id: 27, a: 6, b: 6 }];
  const opened = { ...dealt, board, recent: [play(0, 27, 'left')] } as DominoState;
  expect(textsOf(opened)).toEqual(['6|6 to open']);
  expect(textsOf(dealt)).toEqual([]);
  expect(textsOf(newDomino(names, () => 0.4))).toEqual([]);
});

test('the summary of a hand tells how it ended, who takes the points and who leads the next one', () => {
  const teams = ['Team Mint', 'Team Fire'];
  const summary = (game: DominoState, out: number | null, side: number | null) =>
    Object.values(
      handSummary(
        game,
        { end: out === null ? 'blocked' : 'out', out, pips: [5, 0, 9, 4], side, points: 18 },
        dominoCopy.en,
        teams,
      ),
    );
  // Seat 1 is Sami, while side 1 is a team here and so takes its name from `teams`.
  expect(summary({ ...dealt, mode: 'teams' } as DominoState, 1, 1)).toEqual([
    "\u2068Sami\u2069's hand is empty",
    'Points to \u2068Team Fire\u2069',
    '\u2068Sami\u2069 leads the next hand with any tile',
  ]);
  expect(summary(dealt, null, null)).toEqual([
    'Blocked',
    'Level at the lowest count: no points',
    'The highest double opens the next hand',
  ]);
});

test.each(LOCALES)('every text in %s has the same placeholders as in English', (lang) => {
  // The placeholders are sorted because a translation may need them in another order.
  const places = (words: DominoWords) =>
    Object.entries(words).map(([key, text]) => [key, text.match(/\{\w+\}/g)?.sort()]);
  expect(Object.fromEntries(places(dominoCopy[lang]))).toEqual(
    Object.fromEntries(places(dominoCopy.en)),
  );
});
