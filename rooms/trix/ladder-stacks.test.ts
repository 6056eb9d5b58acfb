/*
 * Checks the ladder in two steps: which entries a suit's column shows for a run and the ranks that
 * could be laid, and how large the board becomes in boxes of different sizes.
 */
import { SUITS } from '@/cards/trick/cards';

import { ladderColumn, ladderWithSpeech } from './ladder-stacks';

const rowsOf = (run: Parameters<typeof ladderColumn>[0], ranks: number[]) =>
  ladderColumn(run, ranks).map((entry) => {
    if (entry.kind === 'empty') return `${entry.row} empty`;
    return entry.kind === 'more'
      ? `${entry.row} ${entry.count}: ${entry.low}-${entry.high}`
      : `${entry.row} ${entry.kind} ${entry.rank}`;
  });

// The run from 7 to 13 hides 13 − 11 − 1 = 1 card above the jack and 11 − 7 − 1 = 3 below it. Its
// target 14 needs the row `up`, as the card 13 takes `high`; beside a lone jack, `high` is free
// for the target 12.
test.each([
  [null, [], ['jack empty']],
  [null, [11], ['jack target 11']],
  [{ low: 11, high: 11 }, [10, 12], ['high target 12', 'jack card 11', 'low target 10']],
  [{ low: 10, high: 12 }, [], ['high card 12', 'jack card 11', 'low card 10']],
  [
    { low: 7, high: 13 },
    [14],
    [
      'up target 14',
      'high card 13',
      'moreAbove 1: 12-12',
      'jack card 11',
      'moreBelow 3: 8-10',
      'low card 7',
    ],
  ],
])('a column of %j, where the ranks %j could be laid, shows %j', (run, ranks, rows) => {
  expect(rowsOf(run, ranks)).toEqual(rows);
});

/**
 * With these targets the board uses each row but `down`. In the first size below, the length is
 * three steps of 39, two markers of 18 and a card of 70, so 223.
 */
const board = {
  spades: { low: 7, high: 13 },
  hearts: { low: 11, high: 11 },
  diamonds: null,
  clubs: { low: 9, high: 12 },
};
const targets = [
  { suit: 'spades', rank: 14 },
  { suit: 'hearts', rank: 10 },
  { suit: 'diamonds', rank: 11 },
] as const;

test.each([
  [320, 400, 0, 56, 0, 50, 70, 39, 223, 96],
  [320, 260, 30, 56, 30, 30, 42, 32, 174, 82],
  [320, 200, 30, 0, 30, 30, 42, 30, 168, 78],
  [400, 600, 0, 56, 0, 72, 101, 48, 281, 114],
  [300, 150, 0, 0, 0, 30, 42, 24, 150, 66],
])(
  'the size of the ladder in a box of %i × %i with a note of height %i',
  (width, height, note, ...expected) => {
    const { speechSpace, noteSpace, layout } = ladderWithSpeech(
      board,
      targets,
      SUITS,
      { width, height },
      note,
    );
    const { card, step, length, jackY } = layout;
    expect([speechSpace, noteSpace, card.w, card.h, step, length, jackY]).toEqual(expected);
  },
);
