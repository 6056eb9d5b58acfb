/*
 * Tests the path from the events of a view to what players read and hear. Lines of text come
 * straight from single events, while moments and sounds also depend on the view: its number of
 * players, direction and pending draw. The helpers fill in a whole event or view, so a case names
 * just what matters to it.
 */
import type { ColorEvent } from '@/contracts/table/color-cards';

import { colorMoments, eventLines, newEvents } from './events';
import { colorSounds } from './sounds';
import { card, colorEvent, colorView } from './test-view';

/**
 * Spread into an event, this gives it a single draw. A count of 0 stands for a player who had to
 * draw while the pile was empty.
 */
const draws = (seat: number, count: number) => ({ draws: [{ seat, count }] });

// The kinds are compared in order, since the table tells them in that order. A catch or challenge
// gives one line that covers its penalty, so no `drew` follows, whereas a pass with a penalty
// gives both lines.
test.each<[string, Partial<ColorEvent>, string[]]>([
  [
    'a 7 played with the "One left!" call',
    { card: card('red 7'), declared: true, swap: { seat: 1, with: 0 } },
    ['played', 'declared', 'swap'],
  ],
  ['a 0 that moves all hands on', { card: card('red 0'), rotated: true }, ['played', 'rotated']],
  ['a pass with a penalty', { kind: 'pass', ...draws(1, 2) }, ['passed', 'drew']],
  ['a draw from an empty pile', { kind: 'draw', ...draws(1, 0) }, []],
  ['a catch', { kind: 'catch', ...draws(2, 2) }, ['caught']],
  ['a catch that cost nothing', { kind: 'catch' }, []],
  [
    'a +4 that was a bluff',
    { kind: 'challenge', challengeResult: 'guilty', ...draws(2, 4) },
    ['guilty'],
  ],
  [
    'a bluff that costs nothing, as the pile is empty',
    { kind: 'challenge', challengeResult: 'guilty' },
    [],
  ],
  ['a fair +4', { kind: 'challenge', challengeResult: 'clear', ...draws(1, 6) }, ['clear']],
])('the table tells the right things about %s', (_, event, kinds) => {
  expect(eventLines(colorEvent(event)).map(({ kind }) => kind)).toEqual(kinds);
});

// The view belongs to round `1:2`. A mark from `1:1` has to be ignored, or its revision 5 would
// hide events 4 and 5 of the new round.
test('only events after the mark are new, but in a new round all are', () => {
  const view = colorView({ events: [4, 5, 6].map((revision) => colorEvent({ revision })) });
  const revisions = (mark: Parameters<typeof newEvents>[1]) =>
    newEvents(view, mark).events.map(({ revision }) => revision);
  expect(revisions(null)).toEqual([4, 5, 6]);
  expect(revisions({ roundKey: '1:2', revision: 5 })).toEqual([6]);
  expect(revisions({ roundKey: '1:1', revision: 5 })).toEqual([4, 5, 6]);
});

/** Returns the moments and sounds of some moves in a row, at a table with these `changes`. */
function notice(changes: Parameters<typeof colorView>[0], ...events: Partial<ColorEvent>[]) {
  // Revisions count up from 40, which makes the keys below predictable. An event can still
  // override its own.
  const moves = events.map((event, at) => colorEvent({ revision: 40 + at, ...event }));
  const view = colorView({ matchNumber: 2, roundNumber: 3, ...changes, events: moves });
  // Without a mark all moves count as new, and the last one is judged by the view's current state.
  const moments = colorMoments(view, newEvents(view, null));
  return { moments, sounds: colorSounds(moments).map(({ event }) => event) };
}

/**
 * Play runs towards lower seats, so a wrong sign or a missing wrap at seat 0 shows up.
 */
const backwards = { round: { direction: -1 as const } };

// The second card gives two moments with the same revision and seat, so the kind is needed to tell
// their keys apart.
test('the key of a moment consists of its match, round, event, kind and seat', () => {
  const { moments } = notice({}, { card: card('red 1') }, { card: card('red skip') });
  expect(moments.map(({ key }) => key)).toEqual([
    '2:3:40:play:1',
    '2:3:41:play:1',
    '2:3:41:skip:1',
  ]);
  expect(colorSounds(moments.slice(0, 1))).toEqual([{ event: 'play', key: 'color:2:3:40:play:1' }]);
});

test('a skip hits the next player, and so does a reverse between two players', () => {
  const targets = (...args: Parameters<typeof notice>) =>
    notice(...args).moments.flatMap((moment) => (moment.kind === 'skip' ? [moment.target] : []));
  const skip = { card: card('red skip'), seat: 0 };
  // As the newest move, the skip follows the current direction: from seat 0 back to seat 3 of
  // four. In the next check a later card makes it an older move, which is taken to go forwards to
  // seat 1.
  expect(targets(backwards, skip)).toEqual([3]);
  expect(targets(backwards, skip, { card: card('red 1') })).toEqual([1]);

  const reverse = { card: card('red reverse'), seat: 1 };
  expect(targets({ playerCount: 2 }, reverse)).toEqual([0]);
  expect(notice({}, reverse).moments.map(({ kind }) => kind)).toEqual(['play', 'reverse']);
});

// The number in each case is the pending draw. The sounds are fewer than the moments: a skip is
// heard without the sound of the card being played, and a +2 with nothing pending sounds like an
// ordinary card.
test.each<[string, Partial<ColorEvent>[], number, string[]]>([
  ['a skip', [{ card: card('red skip') }], 0, ['trick']],
  ['a stacked +4', [{ card: card('wild-draw-four') }], 4, ['contract', 'double']],
  ['a +2 that nobody stacks', [{ card: card('red draw-two') }], 0, ['play']],
  [
    'a number card followed by a wild card',
    [{ card: card('red 1') }, { card: card('wild') }],
    0,
    ['play', 'contract'],
  ],
  ['a catch', [{ kind: 'catch', ...draws(2, 2) }], 0, ['double', 'deal']],
  [
    'five moves, of which only the last three are heard',
    [1, 2, 3, 4, 5].map((rank) => ({ card: card(`red ${rank}`) })),
    0,
    ['play', 'play', 'play'],
  ],
])('the right sounds play for %s', (_, events, pendingDraw, sounds) => {
  expect(notice({ round: { pendingDraw } }, ...events).sounds).toEqual(sounds);
});
